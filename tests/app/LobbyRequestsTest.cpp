// The requests that the lobby's screens share, and the reminders that come of their answers.
#include "app/global/ProgressReports.h"
#include "engine/base/Records.h"
#include "engine/device/phone/Notifications.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserRankingData.h"
#include "model/progress/UserMailData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "model/progress/UserStorageData.h"
#include "model/progress/UserTimeGiftData.h"
#include "model/shop/ShopData.h"
#include "model/team/UserTeamData.h"
#include "model/team/WorldLeagueData.h"
#include "protocol/economy/MailMessages.h"
#include "protocol/economy/ShopMessages.h"
#include "protocol/league/RankingMessages.h"
#include "protocol/player/LineUpMessages.h"
#include "protocol/player/UserSettingMessages.h"
#include "tables/SysMessageType.h"
#include "tests/support/LobbyTest.h"

namespace {

// The requests take one action for success and one for failure. The tests give each a word to
// write down, so the notes tell which of them ran and in what order.
class LobbyRequestsTest : public RichLobbyTest {
 protected:
  // The word is copied into the action, which may run long after the caller's text is gone.
  Action<> Note(std::string word) {
    return {Nobody, [this, word] { notes.push_back(word); }};
  }
  static UserDeckInfo& Deck() { return *User().team->GetCurrentDeck(); }

  // Answers as a server that takes every proposal, or none.
  template <class Req>
  void Agree(bool success) {
    // The captain is sent back as the request proposed, so whatever the client then shows was its
    // own choice. A later call for the same request takes the place of the earlier answer.
    server->Instead<Req>([success](auto&, const Req& request, auto& answer) {
      answer.Success = success;
      answer.CaptainBasicId = request.CaptainBasicId;
    });
  }

  std::vector<std::string> notes;
};

TEST_F(LobbyRequestsTest, TheEntryBringsWhatTheServerHas) {
  EXPECT_EQ(User().userMailData->mailDatas.size(), 12);
  EXPECT_EQ(User().ResetTicket(), 6);
  EXPECT_TRUE(User().rankingInfo->MyLeagueRankData);
  // Compared with the server's own account, so the check holds whatever amounts the account was
  // given.
  EXPECT_THAT(*User().money->currentMoney, SameAs(*server->accounts.BySuid(User().Suid)->Wallet));
}

TEST_F(LobbyRequestsTest, WhatFollowsARequestStaysWithIt) {
  Lobby().RequestLongTermAttendanceCheck({Note("attendance"), Note("no attendance")});
  Lobby().RequestMyLeagueRankGet({Note("league"), Note("no league")});
  Lobby().RequestGlobalRankGet({Note("world"), Note("no world")});
  // Set after the requests are made but before they are settled. It is tied to one kind, so the
  // two others succeed and their notes are not disturbed.
  server->faults.Add({.trouble = Trouble::BadResult, .kind = ZezGame::ProtocolId::GlobalRankGet});
  Settle();
  EXPECT_THAT(notes, ElementsAre("attendance", "league", "no world"));

  // The answer arrives, but with an empty entry in its list. That has to count as a failure of
  // this request, and the other action runs.
  server->Instead<ZezGame::MailBoxListGetReq>([](auto&, const auto&, auto& answer) { answer.Mails = {nullptr}; });
  ExpectError("absent");
  Lobby().RequestMailBoxListGet({Note("mail"), Note("no mail")});
  Settle();
  EXPECT_EQ(notes.back(), "no mail");
}

TEST_F(LobbyRequestsTest, TheTutorialsStepIsWhatTheServerSays) {
  // Answers 5 when 4 is asked, so that a client that kept its own number would be found out.
  server->Instead<ZezGame::TutorialStepChangeReq>(
      [](auto&, const auto& asked, auto& answer) { answer.Step = asked.Step + 1; });
  ProgressReports::RequestTutorialStepChange(4);
  Settle();
  EXPECT_EQ(User().TutorialStep, 5);
}

TEST_F(LobbyRequestsTest, ACaptainWhoLeavesTheLineUpHandsOverToTheBestWhoStay) {
  const auto relievers = Deck().pitcherRelayID;
  auto starters = Deck().pitcherOrderID;
  // Nothing differs from the deck, so no request is on its way and the note is not written, as the
  // last line of the test confirms.
  Lobby().RequestPitcherLineUpChange(starters, relievers, Note("unchanged"));
  EXPECT_FALSE(Quintaro2WebClient::IsIndicator());

  // The captain is made the first starter and then replaced in the copy. The deck itself still has
  // him until the server agrees.
  Deck().CaptainPlayerBasicID = starters[0];
  starters[0] = User().GetChangeAblePlayers(*User().team->GetPlayerData(starters[0]), Deck(), true).back()->basicId;
  // On a refusal the deck stays as it was and the action is not run.
  Agree<ZezGame::PitcherLineUpChangeReq>(false);
  Lobby().RequestPitcherLineUpChange(starters, relievers, Note("declined"));
  Settle();
  EXPECT_NE(Deck().pitcherOrderID, starters);

  Agree<ZezGame::PitcherLineUpChangeReq>(true);
  Lobby().RequestPitcherLineUpChange(starters, relievers, Note("changed"));
  Settle();
  EXPECT_EQ(Deck().pitcherOrderID, starters);
  // Looked up after the change, among the pitchers who are in the deck by then. The one who left
  // cannot be found, and the new one may be.
  const auto best = User().team->GetBestOvr(Deck().Pitchers());
  EXPECT_EQ(Deck().CaptainPlayerBasicID, best->basicId);
  EXPECT_TRUE(player.Sees(best->name()));
  EXPECT_THAT(notes, ElementsAre("changed"));
}

TEST_F(LobbyRequestsTest, BattersMustBeTheFieldersAndLeaveAPitchingCaptainAlone) {
  Agree<ZezGame::BatterLineUpChangeReq>(true);
  // The captain is a pitcher, so changing the batters gives no reason to choose another or to tell
  // the player about one.
  const int captain = Deck().CaptainPlayerBasicID = Deck().pitcherOrderID[0];
  auto order = Deck().battingOrder;
  std::ranges::reverse(order);

  ExpectError("덱 불일치");
  // The batters have no fielders to match, so this is refused with the error expected above and
  // its note stays away.
  Lobby().RequestBatterLineUpChange(order, {}, Note("nobody fields"));
  // The same list serves as batting order and as fielders. Fielders are listed by position, so its
  // first takes C and its last DH.
  Lobby().RequestBatterLineUpChange(order, order, Note("changed"));
  Settle();
  EXPECT_THAT(notes, ElementsAre("changed"));
  EXPECT_EQ(Deck().battingOrder, order);
  EXPECT_EQ(Deck().GetHitterIDFromDefence(DefencePosition::C), order.front());
  EXPECT_EQ(Deck().GetHitterIDFromDefence(DefencePosition::DH), order.back());
  EXPECT_EQ(Deck().CaptainPlayerBasicID, captain);
  EXPECT_EQ(UI().GetPopupCount(), 0);
}

TEST_F(LobbyRequestsTest, GoodsThatAreGoneAreNotBoughtAndTheListIsFetchedAnew) {
  server->Instead<ZezGame::ShopBuyPreCheckReq>(
      [](auto&, const auto& request, auto& answer) { answer.Buyable = request.ProductId == 1; });
  BoxGoodsData box;
  box.goods = New<Zez::BoxGoods>();
  // One object serves both rounds, so each is settled before the id is changed for the next.
  for (int id : {1, 2}) {
    box.goods->ProductId = id;
    Lobby().ShopPreCheckReq(box, {Note("buy"), Note("gone")});
    Settle();
  }
  // The observer is added before the notice is closed, because it is that tap which has the list
  // fetched.
  Lobby().shopUpdate.AddObserver(Note("new list"));
  player.Tap("OKBtn");
  Settle();
  EXPECT_THAT(notes, ElementsAre("buy", "gone", "new list"));
}

TEST_F(LobbyRequestsTest, RemindersNameWhatEndsFirst) {
  using enum Zez::RewardBoxState;
  // A locked box gets 0 seconds and must bring no reminder of its own; otherwise 0 would win over
  // the 700 of the box in progress.
  auto box = [](Zez::RewardBoxState state, int seconds) {
    return New<UserRewardBox>(
        New<Zez::RewardBox>(Zez::RewardBox{.State = state, .RemainTime = TimeSpan::FromSeconds(seconds)}));
  };
  User().rewardBoxesData->NormalBoxes = {box(Locked, 0)};
  User().rewardBoxesData->AttendanceBoxes = {box(Locked, 0), box(Processing, 700)};
  for (int index : {0, 1}) {
    User().worldLeagueList.at(index)->info->State = Zez::WorldLeagueState::Dispatching;
    // The two expeditions end after 900 and 800 seconds, and the reminder takes the earlier, 800,
    // though it is second in the list.
    User().worldLeagueList.at(index)->remainTime = New<RemainTime>(TimeSpan::FromSeconds(900 - 100 * index));
  }
  User().rankingInfo->MyLeagueRemainTime = New<RemainTime>(TimeSpan::FromSeconds(5000));
  User().timeGiftData =
      New<UserTimeGiftData>(New<Zez::TimeGiftData>(Zez::TimeGiftData{.WaitingRemainTime = TimeSpan::FromSeconds(60),
                                                                     .PushTitle = +SysMessageType::MailBox_TimeGift,
                                                                     .PushDesc = +SysMessageType::Common_Receivenow}));
  // Reminders are laid out when the app is paused, so all the times must be set before this.
  app.SetPaused(true);

  const auto& waiting = Phone::Notifications::Current().waiting;
  for (auto [id, seconds] : {std::pair(0, 700), {50, 180}, {30, 800}, {20, 5000}, {51, 60}}) {
    // The times are counted from the app's clock, so the test does not depend on the real time of
    // day.
    EXPECT_EQ(waiting.at(id).due - app.clock.utc, TimeSpan::FromSeconds(seconds)) << id;
  }
  EXPECT_EQ(waiting.at(51).title, "Timed Gift");
}

}  // namespace
