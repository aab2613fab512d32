/*
 * Drives Quintaro2WebClient against a scripted server and checks what becomes of requests that are
 * answered, refused or met with silence. The fixture opens a session and stands in the lobby; a
 * test lines up answers with server.Will, sends requests with Ask, and lets time pass with Settle
 * or StaySilent. Handlers append to told, so its order is the order in which they ran. The rest is
 * read from what the player sees, from the popup count, and from the state that ControllerManager
 * has in reserve.
 */
#include "app/global/PhoneDialogs.h"
#include "app/requests/Indicator.h"
#include "app/scenes/ControllerManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/PopupBase.h"
#include "model/account/UserData.h"
#include "model/match/GameManager.h"
#include "protocol/club/ClubRecords.h"
#include "protocol/player/BattleConnectMessages.h"
#include "tables/SysMessageTable.h"
#include "tests/net/SessionTest.h"
#include "ui/title/QuintaroDialogController.h"

using namespace ZezGame;
using Quintaro2WebClient::IsIndicator;
using testing::UnorderedElementsAre;
using Zez::Result;

namespace {

// A component that asks in its own name, so that a test can destroy it between the request and the
// answer.
class Shop : public Component {
 public:
  void Ask() {
    auto request = New<GraphicsOptionGetReq>();
    request->DeviceModel = "mine";
    Quintaro2WebClient::Request(request, true, {this, &Shop::OnAnswer});
  }

  // Belongs to the test and outlives the component. It must be set before an answer comes, because
  // OnAnswer writes through it unchecked.
  std::vector<std::string>* told = nullptr;

 private:
  void OnAnswer(Ref<GraphicsOptionGetReq> request, Ref<GraphicsOptionGetRes> answer) {
    told->push_back(request->DeviceModel + " " + ToText(answer->Level));
  }
};

class Requests : public SessionTest {
 protected:
  Requests() {
    OpenSession();
    BeIn(GameState::Lobby);
  }

  static ControllerManager& States() { return *ControllerManager::Instance(); }
  // Sets both states by hand without loading a scene. A test that later finds another reserveState
  // knows that the client asked for the change.
  static void BeIn(GameState state) { States().currentState = States().reserveState = state; }

  // Adds the bare name to told on success and the name with " failed" otherwise. Nobody owns the
  // handlers, so no object's end can take them away.
  template <class Req = AccessRewardReq>
  void Ask(std::string name) {
    Quintaro2WebClient::Request(New<Req>(), true, {Nobody, [this, name] { told.push_back(name); }},
                                {Nobody, [this, name] { told.push_back(name + " failed"); }});
  }

  // The answer is lined up before the request goes out. The request is named "a", so a refusal
  // leaves "a failed" in told.
  void Refuse(Ref<ProtocolRes> answer) {
    server.Will(answer);
    Ask("a");
    Settle();
  }

  // Long enough for the client to give up: one unanswered Ask has by then reached the server four
  // times.
  void StaySilent() { RunSeconds(33); }
  bool Sees(SysMessageType text) { return player.Sees(TextOf(text)); }
  void TapOk() {
    player.Tap("OKBtn");
    RunFrames(2);
  }
};

TEST_F(Requests, AHandlerRunsEvenAfterItsScreenHasClosed) {
  Ref<Shop> shop = SceneObject::Make()->Add<Shop>();
  shop->told = &told;
  shop->Ask();
  // Both the object and the last reference held here are gone before the answer comes. The handler
  // must still run and find its own request, whose DeviceModel makes up the first half of "mine
  // Low".
  shop->object->Destroy();
  shop = {};
  Settle();
  EXPECT_TRUE(IsIndicator());
  auto answer = New<GraphicsOptionGetRes>();
  answer->Level = Zez::GraphicsOption::Low;
  server.Answer(0, answer);
  Settle();
  EXPECT_THAT(told, ElementsAre("mine Low"));
  EXPECT_FALSE(IsIndicator());
}

TEST_F(Requests, OneHandlerWaitsForEachKind) {
  server.Will(New<AccessRewardRes>(), New<AccessRewardRes>());
  Ask("first");
  Ask("second");
  // The second request of a kind takes the place of the first handler, but even that failure is
  // not told from within Ask.
  EXPECT_THAT(told, IsEmpty());
  Settle();
  EXPECT_THAT(told, ElementsAre("first failed", "second"));
  EXPECT_EQ(server.asked.size(), 2u);
}

TEST_F(Requests, AHandlerMayAskForItsOwnKindAgainOrFail) {
  ExpectError("OnProcess Exception==> ");
  server.Will(New<AccessRewardRes>(), New<AccessRewardRes>());
  auto askAgain = [this](Ref<AccessRewardRes>) {
    // Asks for the same kind while its handler is still running. The client must have let go of
    // the old handler by then, or the new one would be lost with it. The slip that follows is
    // logged and must not keep the second answer from "again".
    Ask("again");
    Fail("a slip");
  };
  Quintaro2WebClient::Request(New<AccessRewardReq>(), true, {Nobody, askAgain});
  Settle();
  EXPECT_THAT(told, ElementsAre("again"));
}

TEST_F(Requests, TheIndicatorHidesBeforeTheLastHandlerKeyCountsAside) {
  server.Will(New<AccessRewardRes>(), New<GraphicsOptionGetRes>());
  auto look = [this] { Teller("indicator")(IsIndicator()); };
  Quintaro2WebClient::Request(New<AccessRewardReq>(), true, {Nobody, look});
  Quintaro2WebClient::Request(New<GraphicsOptionGetReq>(), false, {Nobody, look});
  // Has no answer lined up, so it is still waiting when the second answer comes. The first look
  // finds the indicator up, and the second finds it down although this request is open.
  Quintaro2WebClient::Request(New<KeyCountReq>(), false, {Nobody, look});
  Settle();
  EXPECT_THAT(told, ElementsAre("indicator True", "indicator False"));
}

TEST_F(Requests, TheIndicatorSwallowsTouchesAndTheBackKeyWhileATokenLives) {
  // A Ref tests false once its object is destroyed, which is how the checks below tell whether the
  // back key closed the box.
  Ref<SceneObject> box = CreateDefaultPopup({.text = "Hello"})->object;
  Settle();
  {
    // Holds the indicator up by itself. The request below is answered within this block, and its
    // end must not hide the indicator while the token lives.
    Indicator::Token waiting;
    EXPECT_FALSE(player.CanTap("OKBtn")) << "from the first frame";
    server.Will(New<AccessRewardRes>());
    Ask("a");
    Settle();
    EXPECT_FALSE(player.CanTap("OKBtn"));
    player.Back();
    EXPECT_TRUE(box);
  }
  EXPECT_TRUE(player.CanTap("OKBtn"));
  player.Back();
  EXPECT_FALSE(box);
}

TEST_F(Requests, ARefusalShowsItsBoxAndDropsEveryHandler) {
  // A refusal comes either as the request's own kind of answer with a failing result or as a
  // general ErrorRes. Both must end the same way.
  for (Ref<ProtocolRes> refusal :
       {Ref<ProtocolRes>(AnswerWith<AccessRewardRes>(Result(-98765))), {New<ErrorRes>(Result(-98765))}}) {
    // Lives through the whole round, so the tap on OK also proves that the indicator does not
    // cover the error box.
    Indicator::Token waiting;
    server.Will(refusal, New<GraphicsOptionGetRes>());
    Ask("a");
    Ask<GraphicsOptionGetReq>("b");
    Settle();
    // "b" fails too, although a good answer was lined up for it. The order of the two is left
    // open, and the exchange empties told for the next round.
    EXPECT_THAT(std::exchange(told, {}), UnorderedElementsAre("a failed", "b failed"));
    EXPECT_TRUE(Sees(SysMessageType::Network_Fail));
    EXPECT_TRUE(player.Sees("Error -98765"));
    TapOk();
    EXPECT_EQ(UI().GetPopupCount(), 0);
  }
}

TEST_F(Requests, ClubRefusalsCorrectWhatIsKnownOfTheClub) {
  // A reference to the field itself, so the check further down sees the client clear it.
  Ref<Zez::ClubInfoBasic>& club = UserData::Instance()->myClub;
  club = New<Zez::ClubInfoBasic>();
  club->MemberMaxCount = 20;
  Refuse(New<ErrorRes>(Result::ClubMemberLimit));
  // The refusal says that the club is full, so the count is raised to the known maximum of 20.
  EXPECT_EQ(club->MemberCount, 20);
  EXPECT_TRUE(Sees(SysMessageType::ErrorMessage_ClubMemberLimit));
  TapOk();

  // Without this the reserved state would already be Lobby, and the last check would prove
  // nothing.
  BeIn(GameState::InGame);
  CreateDefaultPopup({.text = "A club screen"});
  Refuse(New<ErrorRes>(Result::ClubNotExists));
  EXPECT_FALSE(club);
  // The one popup left is the error box, so the club screen has been closed.
  EXPECT_EQ(UI().GetPopupCount(), 1);
  EXPECT_TRUE(Sees(SysMessageType::ErrorMessage_ClubNotExists));
  EXPECT_FALSE(player.Sees("Error -"));
  TapOk();
  EXPECT_EQ(States().reserveState, GameState::Lobby);
}

TEST_F(Requests, AnEndedSessionOrMaintenanceLeavesOnlyQuitting) {
  const std::pair<Result, SysMessageType> cases[] = {
      {Result::UserBlocked, SysMessageType::Opertation_ExitPopup},
      {Result::MaintenanceNow, SysMessageType::Network_ServerUpdateNotice},
      {Result::AuthenticationExpired, SysMessageType::Network_OverlapAccess},
  };
  for (auto [result, text] : cases) {
    Refuse(New<ErrorRes>(result));
    // From the second round on, the box of the round before is still there when the refusal comes,
    // and the new one must replace it.
    EXPECT_EQ(UI().GetPopupCount(), 1);
    EXPECT_TRUE(Sees(text));
    player.Back();
    RunFrames(2);
    // The exchange resets the flag, so that the back key and the OK button are each seen to ask
    // for quitting on their own.
    EXPECT_TRUE(std::exchange(app.quitRequested, false));
    TapOk();
    EXPECT_TRUE(std::exchange(app.quitRequested, false));
  }
}

// A box that leads to the title would sign in again there, and take the account back from the other phone.
TEST_F(Requests, NothingThatIsOpenOrOpensLaterLiesOverTheEndOfASession) {
  auto askForMore = [this] {
    // Each of these would tell its name if its closed callback ran. At the end told holds just "a
    // failed", so they are put away without it.
    for (std::string name : {"one", "two"}) CreateDefaultPopup({.text = name, .closed = {Nobody, Teller(name)}});
    PhoneDialogs::Current().dialogController->OpenSelectDialog(Vastel::Account::DialogType::VastelIdVerifyCodeInput, {},
                                                               "", "ada@example.org", {}, {});
    RunSeconds(1);
  };
  // These are open before the session ends; the second call opens the same ones after it. The last
  // box has to win both times.
  askForMore();
  Refuse(New<ErrorRes>(Result::AuthenticationExpired));
  player.Back();
  EXPECT_TRUE(std::exchange(app.quitRequested, false));

  askForMore();
  // A general clearing of popups must spare the last box.
  UI().ClearPopup();
  EXPECT_TRUE(Sees(SysMessageType::Network_OverlapAccess));
  EXPECT_FALSE(player.CanTap("InputField"));
  TapOk();
  EXPECT_TRUE(app.quitRequested);
  EXPECT_THAT(told, ElementsAre("a failed"));
}

TEST_F(Requests, MaintenanceIsToldOnceAndTheKeepAliveFallsSilent) {
  server.always[ProtocolId::Alive] = New<ErrorRes>(Result::MaintenanceNow);
  Web().StartSendAlive();
  Settle();
  const Ref<SceneObject> box = UI().GetCurrentPopup();
  ASSERT_TRUE(box);
  RunSeconds(100);
  // After these two no more are sent for the rest of the 100 seconds, so the same box stays and is
  // not opened anew.
  EXPECT_EQ(server.All<AliveReq>().size(), 2u) << "the new interval sends one at once";
  EXPECT_EQ(UI().GetCurrentPopup(), box);
}

// Every keep-alive is refused for the same reason.
TEST_F(Requests, TheEndOfASessionStaysOpenUntilThereIsAnotherLastWord) {
  server.always[ProtocolId::Alive] = New<ErrorRes>(Result::AuthenticationExpired);
  Web().StartSendAlive();
  Settle();
  const Ref<SceneObject> box = UI().GetCurrentPopup();
  ASSERT_TRUE(box);
  CreateDefaultPopup({.text = "The terms"});
  RunSeconds(100);
  // Unlike under maintenance, the keep-alive goes on here. Each refusal must leave the same box in
  // front, and "The terms" must not stay.
  EXPECT_GT(server.All<AliveReq>().size(), 2u);
  EXPECT_EQ(UI().GetCurrentPopup(), box);
  EXPECT_EQ(UI().GetPopupCount(), 1);

  Refuse(New<ErrorRes>(Result::UserBlocked));
  EXPECT_FALSE(box);
  EXPECT_TRUE(Sees(SysMessageType::Opertation_ExitPopup));
}

// It would wait for ever for an answer, and keep the box from being pressed.
TEST_F(Requests, MaintenanceIsToldAgainOverAPopupThatHasOpenedSince) {
  Refuse(New<ErrorRes>(Result::MaintenanceNow));
  CreateDefaultPopup({.text = "The terms"});
  Refuse(New<ErrorRes>(Result::MaintenanceNow));
  // The popup has an OK button of its own. The quit request below shows that the tap reached the
  // maintenance box instead.
  TapOk();
  EXPECT_TRUE(app.quitRequested);
}

// A countdown may ask for something while the box is open.
TEST_F(Requests, ALaterRequestLeavesNoIndicatorOverTheMaintenanceBox) {
  Refuse(New<ErrorRes>(Result::MaintenanceNow));
  server.Will(New<GraphicsOptionGetRes>());
  Ask<GraphicsOptionGetReq>("b");
  Settle();
  EXPECT_THAT(told, ElementsAre("a failed", "b"));
  TapOk();
  EXPECT_TRUE(app.quitRequested);
}

TEST_F(Requests, SilenceInTheLobbyBarsRequestsAndLeadsToTheTitle) {
  Ask("a");
  StaySilent();
  EXPECT_EQ(server.asked.size(), 4u);
  EXPECT_TRUE(Sees(SysMessageType::Network_FailNRetry));
  Ref<SceneObject> box = UI().GetCurrentPopup();

  // Both are asked while the box is open. The caller still hears of the failure, but the box must
  // be neither doubled nor replaced.
  Ask("barred");
  Web().RequestAlive();
  StaySilent();
  EXPECT_THAT(told, ElementsAre("a failed", "barred failed"));
  EXPECT_EQ(UI().GetCurrentPopup(), box) << "the second failure opens nothing";
  TapOk();
  EXPECT_EQ(States().reserveState, GameState::Title);
}

TEST_F(Requests, AnAnswerThatCannotBeUsedCountsAsNone) {
  // An answer of the wrong kind for a keep-alive. The same mistake further down does open a box,
  // because there a handler is waiting.
  server.Will(New<KeyCountRes>());
  Web().RequestAlive();
  Settle();
  EXPECT_EQ(UI().GetPopupCount(), 0) << "nobody waits for a keep-alive";

  Refuse(New<GraphicsOptionGetRes>());
  EXPECT_THAT(told, ElementsAre("a failed"));
  // Settle was enough to get here: the client does not wait out the silence once a wrong answer
  // has come.
  EXPECT_TRUE(Sees(SysMessageType::Network_FailNRetry));
  EXPECT_FALSE(IsIndicator());
}

TEST_F(Requests, SilenceLeavesALiveMatchAlone) {
  BeIn(GameState::InGame);
  GameManager::Instance()->GameMode = GameMode::PVP;
  Ask("a");
  StaySilent();
  EXPECT_THAT(told, ElementsAre("a failed"));
  EXPECT_EQ(UI().GetPopupCount(), 0);
  // In the lobby the same silence bars further requests. A match between players must be able to
  // go on asking.
  EXPECT_TRUE(Quintaro2WebClient::IsRequestAble());
}

TEST_F(Requests, AFailureIsShownAgainAfterOneOfTheBattleServersAddress) {
  Ask<BattleConnectReq>("connect");
  StaySilent();
  EXPECT_TRUE(Sees(SysMessageType::Network_FailGameLobby));
  // Takes away what the box would set off when it goes, so that nothing but the box itself is left
  // of the first failure.
  UI().GetCurrentPopup()->Get<PopupBase>()->SetDestroyCallback({});

  // The failure has barred requests, and while they are barred the next one would fail without
  // waiting for the server.
  Quintaro2WebClient::SetRequestAble(true);
  Ask("a");
  StaySilent();
  EXPECT_TRUE(Sees(SysMessageType::Network_FailNRetry));
}

TEST_F(Requests, ABoxThatAMatchSweptAwayComesBack) {
  Ask("a");
  StaySilent();
  States().reserveState = GameState::InGame;
  // Sweeps the box away unanswered, so requests stay barred and nothing has led to the title yet.
  UI().Clear();
  BeIn(GameState::InGame);
  Ask("result of the match");
  // Too short for silence to count as a failure. The request fails at once because of the bar, and
  // that brings the box back.
  Settle();
  TapOk();
  EXPECT_EQ(States().reserveState, GameState::Title);
}

TEST_F(Requests, AnotherAddressIsHeardToo) {
  ScriptedServer second(7002);
  Ask("to the first");
  Quintaro2WebClient::SetUrl(second.url);
  // Setting the same address again must not make its answers count twice.
  Quintaro2WebClient::SetUrl(second.url);
  second.Will(AnswerWith<TermsListAllRes>(Result::UnknownError));
  Ask<TermsListAllReq>("to the second");
  StaySilent();
  // The refusal from the second address drops the handlers of both, and the silence of the first
  // adds no box of its own.
  EXPECT_THAT(told, ElementsAre("to the first failed", "to the second failed"));
  EXPECT_EQ(UI().GetPopupCount(), 1);
  EXPECT_TRUE(Sees(SysMessageType::ErrorMessage_UnknownError));
}

}  // namespace
