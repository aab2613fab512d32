// What the global state does for a running game: the ways back to the title, reminders, and its small services.
#include "app/ads/AdMediationClient.h"
#include "app/global/Global.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingManager.h"
#include "core/settings/SaveData.h"
#include "core/settings/Settings.h"
#include "core/ui/DefaultPopupUI.h"
#include "engine/device/Device.h"
#include "engine/device/Display.h"
#include "engine/device/phone/Links.h"
#include "engine/device/phone/Notifications.h"
#include "engine/paint/Picture.h"
#include "engine/widgets/Texture.h"
#include "model/account/LocalPushOnOff.h"
#include "model/account/UserData.h"
#include "model/progress/UserTimeGiftData.h"
#include "protocol/account/SessionMessages.h"
#include "protocol/club/ClubRecords.h"
#include "services/links/Coupon.h"
#include "tables/match/ShiftPositionTables.h"
#include "tests/support/Launch.h"

using testing::Pair;

namespace {

// Every test begins signed in and in the lobby. Most then disturb the running game, by an absence,
// a link or a lost connection, and look at the state that follows.
class InTheLobby : public testing::Test {
 protected:
  void SetUp() override {
    ASSERT_TRUE(game.PlayIn());
    global.lobbyDataLoad = true;
    EnterLobby();
  }

  void EnterLobby() {
    game.Run(2);
    ASSERT_EQ(State(), GameState::Lobby);
  }

  // Only the clock moves while the game is paused, and no frame runs, so it learns of the absence
  // when it returns. The time after that lets it react. A negative number turns the clock back.
  void BeAway(int seconds) {
    game.app.SetPaused(true);
    game.app.clock.utc += TimeSpan::FromSeconds(seconds);
    game.app.SetPaused(false);
    game.Run(1.5f);
  }

  static GameState State() { return ControllerManager::Instance()->currentState; }
  static void TapCouponLink() {
    Phone::Links::Current().TapUrl(Settings::Get("urlScheme") + "open?coupon_id=PLAY-BALL");
  }

  Launch game;
  // Bound once, after the game is built, and used across changes of scene, so the global state has
  // to be one object for the whole launch.
  Global& global = *Global::Instance();
};

TEST_F(InTheLobby, ALongAbsenceLeadsBackThroughTheTitle) {
  const int64_t suid = UserData::Instance()->Suid;
  // The limit lies between 299 and 301 seconds. A clock that was turned back by an hour counts as
  // a long absence too.
  for (auto [seconds, returns] : {std::pair{0, false}, {299, false}, {301, true}, {-3600, true}}) {
    Phone::Notifications::Current().badge = 3;
    BeAway(seconds);
    EXPECT_EQ(State(), returns ? GameState::Title : GameState::Lobby) << seconds;
    // The badge is cleared on every return, also after one too short to lead to the title.
    EXPECT_EQ(Phone::Notifications::Current().badge, 0);
    if (!returns) continue;
    // The way back must end in the same account, and in the lobby, where the next case starts.
    ASSERT_TRUE(game.PlayIn());
    EXPECT_EQ(UserData::Instance()->Suid, suid);
    EnterLobby();
  }
}

TEST_F(InTheLobby, WhatClosesOnTheWayToTheTitleStillKnowsItsAccount) {
  const int64_t suid = UserData::Instance()->Suid;
  int64_t told = 0;
  // The popup is closed by the return to the title, and its callback reads the account. That works
  // only if popups close before the account's data is cleared; if it were never called, 0 would
  // remain.
  CreateDefaultPopup({.text = "Anything", .closed = {Nobody, [&] { told = UserData::Instance()->Suid; }}});
  BeAway(1000);
  EXPECT_EQ(State(), GameState::Title);
  EXPECT_EQ(told, suid);
}

TEST_F(InTheLobby, AnAbsenceInTheMiddleOfSomethingIsForgiven) {
  // Each flag is raised for its own absence only, so the two causes are tried one at a time.
  for (bool* busy : {&global.isLoginProcess, &AdMediationClient::Instance()->adShowing}) {
    *busy = true;
    BeAway(1000);
    *busy = false;
    EXPECT_EQ(State(), GameState::Lobby);
  }
  // Comes last because the indicator is left on.
  Quintaro2WebClient::SetIndiCator(true);
  BeAway(1000);
  EXPECT_EQ(State(), GameState::Lobby);
}

TEST_F(InTheLobby, ALinkLeadsThroughTheTitleToItsCoupon) {
  TapCouponLink();
  ASSERT_TRUE(game.PlayUntilOffered("OKBtn"));
  EXPECT_EQ(State(), GameState::Title);
  EXPECT_TRUE(game.player.Sees("Coupon Redeemed"));
}

TEST_F(InTheLobby, ALinkDoesNotBreakALoadingScreen) {
  ControllerManager::Instance()->ChangeState(GameState::Lobby, true);
  ASSERT_TRUE(game.RunUntil([] { return LoadingManager::Instance()->IsLoading(); }));
  TapCouponLink();
  // The link arrives while the screen is loading, so the lobby must be reached first. Its
  // parameter is kept meanwhile, and only then does the way to the title begin.
  ASSERT_TRUE(game.RunUntil([] { return !LoadingManager::Instance()->IsLoading(); }));
  EXPECT_EQ(State(), GameState::Lobby);
  EXPECT_EQ(global.dynamicLinkParameters["coupon_id"], "PLAY-BALL");
  EXPECT_TRUE(game.RunUntil([] { return State() == GameState::Title; }));
}

TEST_F(InTheLobby, ALostConnectionLeadsToTheTitleEvenWhileTimeStandsStill) {
  // The popup and the way to the title must not wait on scaled time, which would never pass here.
  game.app.clock.timeScale = 0;
  global.NetworkErrPopup();
  ASSERT_TRUE(game.PlayUntilOffered("OKBtn"));
  game.player.Tap("OKBtn");
  EXPECT_TRUE(game.PlayIn());
}

TEST_F(InTheLobby, SigningInAnotherWayLeadsThroughTheTitle) {
  Open({.path = "UI/Prefabs/LoginPopupUI"});
  game.Run(1);
  // A player already signed in is not offered to go on as a guest, and may close the popup
  // instead.
  EXPECT_FALSE(game.Offered("btnGuestLogin"));
  EXPECT_TRUE(game.Offered("btnClose"));
  game.player.Tap("btnVastelIdLogin");
  game.Enter("fan@home.org");
  game.Enter(game.mailedCode);
  ASSERT_TRUE(game.PlayUntilOffered("OKBtn"));
  game.player.TapText("Yes");
  ASSERT_TRUE(game.PlayIn());
  // Both the server and the game must mean the same account, found here by the address just
  // entered.
  EXPECT_EQ(game.server->accounts.ByEmail("fan@home.org")->Suid, UserData::Instance()->Suid);
}

TEST_F(InTheLobby, ClubRemindersWaitOnThePhoneWhileThePlayerIsAway) {
  auto in = [](int seconds) { return New<RemainTime>(TimeSpan::FromSeconds(seconds)); };
  global.ClubRosterBuildStart = in(600);
  // The first round starts now, so it gets no reminder. The roster has number 60 and a round 60
  // plus its own number, so 62 and 63 remain.
  global.ClubScheduleStart = {in(0), in(7200), in(9000)};
  // A reference, so each check below sees what is waiting at that moment.
  const auto& waiting = Phone::Notifications::Current().waiting;
  UserData::Instance()->timeGiftData->info = {};  // It has a reminder too.

  game.app.SetPaused(true);
  ASSERT_THAT(waiting, ElementsAre(Pair(60, testing::_), Pair(62, testing::_), Pair(63, testing::_)));
  EXPECT_EQ(waiting.at(62).due - game.app.clock.utc, TimeSpan::FromSeconds(7200));
  EXPECT_THAT(waiting.at(62).title + waiting.at(62).text, testing::HasSubstr("2"));
  EXPECT_THAT(waiting.at(63).title + waiting.at(63).text, testing::HasSubstr("3"));
  game.Run(1);
  game.app.SetPaused(false);
  // Coming back takes away the roster's reminder, which the lobby can show by itself.
  EXPECT_THAT(waiting, ElementsAre(Pair(62, testing::_), Pair(63, testing::_))) << "the rounds stay";

  global.localPushOnOff->onoff[+Global::LocalNotificationType::Club] = false;
  // Saved and loaded again, so that the choice is shown to outlast the object in memory.
  global.localPushOnOff->Save();
  global.localPushOnOff->Load();
  game.app.SetPaused(true);
  // Only the roster's is looked for, since the rounds were still waiting from the first absence.
  EXPECT_FALSE(waiting.contains(60));
}

TEST_F(InTheLobby, AKeyIsCountedOnceForEachAccount) {
  // Forgets what was sent while signing in. The numbers below add up: the first call sends two
  // requests, a repeated one sends none, and another account sends two more.
  game.heard.clear();
  auto count = [&] {
    global.RequestKeyCount("team_uniform");
    game.Run(1);
    return game.Heard<ZezGame::KeyCountReq>().size();
  };
  EXPECT_EQ(count(), 2);
  EXPECT_EQ(count(), 2);
  Vastel::Account::SetAccountId("another account", Vastel::Account::VastelAccountType::Guest);
  EXPECT_EQ(count(), 4);
}

TEST_F(InTheLobby, RestartingTheHeartbeatLeavesOneRunning) {
  int beats = 0;
  Action<> beat{Nobody, [&] { ++beats; }};
  global.StartAlive(beat);
  game.Run(1);
  global.StopAlive();
  global.StartAlive(beat);
  game.Run(4.5f);
  global.StopAlive();
  game.Run(5);
  // A first heartbeat that survived its stop would add beats of its own, and so would the second
  // if it ran on through the last five seconds.
  EXPECT_EQ(beats, 4);
}

TEST_F(InTheLobby, APictureThatCannotBeHadLeavesSomethingToShow) {
  // Two letters, which can be fetched but not read as a picture.
  game.server->files["text"] = {'n', 'o'};
  Ref<Texture> photo = SceneObject::Make()->Add<Texture>();
  std::vector<std::string> shown;
  for (const std::string& url :
       {game.server->FilesUrl() + "missing", game.server->FilesUrl() + "text", std::string()}) {
    // Put back before each case, so that a picture that was kept can be told from one that was
    // replaced. A missing file keeps it; a file that is no picture, or no address at all, brings
    // the default.
    photo->Load("Icon_Ball");
    global.RequsetWebImage({}, url, photo, {Nobody, [&](Ref<Picture> picture) { shown.push_back(picture->name); }});
    game.Run(1);
  }
  // Three names for three requests also show that each one called back once.
  EXPECT_THAT(shown, ElementsAre("Icon_Ball", testing::EndsWith("char_default"), testing::EndsWith("char_default")));
}

TEST_F(InTheLobby, EachFielderStandsWhereHisColumnsSay) {
  using enum DefencePosition;
  auto check = [](const auto& shift) {
    // From the third column on, each fielder from B1 to RF has an angle in degrees and a distance:
    // x is distance times cosine, z distance times sine. For LF, 120 and 10 give x = -5 and z =
    // 8.66. P and C stand at fixed spots, and DH stays at the origin.
    const std::pair<DefencePosition, Vec3> spots[] = {
        {P, {0, 0, 18}},  {C, {0, 0, -2}},      {B1, {1, 0, 0}},       {B2, {0, 0, 2}},       {B3, {-3, 0, 0}},
        {SS, {0, 0, -4}}, {LF, {-5, 0, 8.66f}}, {CF, {10, 0, 17.32f}}, {RF, {25.98f, 0, 15}}, {DH, {}}};
    for (auto [position, spot] : spots) {
      Vec3 found = Global::GetFormationPos(position, shift);
      EXPECT_TRUE(std::abs(found.x - spot.x) < 0.01f && found.y == 0 && std::abs(found.z - spot.z) < 0.01f)
          << ToText(position) << " at " << found.x << ", " << found.z;
    }
  };
  // Two different tables with the same numbers, which must give the same places.
  check(QuintaroTable::ShiftStadium{1, 1, 0, 1, 90, 2, 180, 3, 270, 4, 120, 10, 60, 20, 30, 30});
  check(QuintaroTable::ShiftPosition{1, 1, 0, 1, 90, 2, 180, 3, 270, 4, 120, 10, 60, 20, 30, 30});
}

TEST_F(InTheLobby, ANoticeIsNewUntilItHasBeenSeen) {
  global.noticeTime = game.app.clock.utc;
  EXPECT_FALSE(global.CheckNoticeUpdated()) << "without a page";
  global.noticeUrl = game.server->FilesUrl() + "notice";
  EXPECT_TRUE(global.CheckNoticeUpdated());
  global.SaveNoticeTime();
  // The time saved is the notice's own, so an equal time is old and one a second later is new
  // again.
  EXPECT_FALSE(global.CheckNoticeUpdated());
  global.noticeTime += TimeSpan::FromSeconds(1);
  EXPECT_TRUE(global.CheckNoticeUpdated());
}

TEST_F(InTheLobby, CarriersHaveShortNames) {
  // A known name may be only a part of the whole, as in "U+ LG net". An unknown or empty one is
  // passed on unchanged.
  for (auto [name, brief] : {std::pair{"SKTelecom", "SK"},
                             {"olleh", "KT"},
                             {"KT", "KT"},
                             {"U+ LG net", "LG"},
                             {"Harbor", "Harbor"},
                             {"", ""}}) {
    Device::Current().operatorName = name;
    EXPECT_EQ(Global::GetNetworkOper(), brief);
  }
}

TEST_F(InTheLobby, TheResolutionIsRestoredByWayOfTheMediumOne) {
  SaveData::Instance()->SetGraphic(GraphicsOption::Low);
  global.Start(Global::RestoreResolution());
  for (float height : {720, 540}) {
    // Each height gets one second, in this order. A jump straight to 540 would fail at the first
    // wait.
    EXPECT_TRUE(game.RunUntil([&] { return Display::Current().SceneSize().y == height; }, 1))
        << Display::Current().SceneSize().y;
  }
}

TEST_F(InTheLobby, ACouponResultWithoutABoxStillCallsBack) {
  bool called = false;
  // A code that has no popup of its own. The callback must come all the same, or whoever waits for
  // it would wait on.
  global.OnRedeemResult(Vastel::Coupon::RedeemResultCode(77), {Nobody, [&] { called = true; }});
  EXPECT_TRUE(called);
  EXPECT_FALSE(game.TopPopup());
}

}  // namespace
