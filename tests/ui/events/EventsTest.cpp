// The day's adverts, the week's missions, the timed gift and the announcements, played against the local server.
#include "app/global/LobbyHandover.h"
#include "core/ui/Open.h"
#include "engine/device/Phone.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Sprite.h"
#include "localserver/features/economy/Attendance.h"
#include "localserver/features/modes/SpringCamp.h"
#include "localserver/rules/Deeds.h"
#include "model/account/MoneyManage.h"
#include "model/progress/UserAdRewardData.h"
#include "model/progress/UserEventPopupData.h"
#include "model/progress/UserStorageData.h"
#include "model/progress/UserSuperSevenData.h"
#include "model/progress/UserTimeGiftData.h"
#include "tables/modes/SuperSevenTables.h"
#include "tests/support/LobbyTest.h"
#include "ui/events/AdRewardListPop.h"
#include "ui/events/EventPopupUI.h"
#include "ui/events/SuperSevenPop.h"
#include "ui/events/TimeGiftPopupUI.h"
#include "ui/events/WelcomEventPop.h"

namespace {

// Plays the lobby's events by touch and checks both what the phone shows and what the account
// holds. Where a test needs progress that would take days, it writes this on the server with
// OnServer or moves the clock, and the phone learns of it by a fetch or a restart. RestartGame
// also serves as proof that a change was kept by the server and not just on the phone. CloseAll
// clears the popups, so that the lobby's buttons can be reached again.
class EventsTest : public LobbyTest {
 protected:
  static int64_t Gold() { return User().money->GetTotalGold(); }

  void CloseAll() {
    UI().ClearPopup();
    RunFrames(2);
  }
};

TEST_F(EventsTest, EachAdvertOfTheDayPaysOnceAndInItsTurn) {
  const int64_t gold = Gold();
  Tap("btn_Ad");
  const auto steps = player.Find("ADRewardPopup/grid")->Children();
  ASSERT_EQ(steps.size(), 5u);
  Tap(steps[0]->FindBelow("btn_Receive"));
  EXPECT_EQ(Gold(), gold + 150);
  EXPECT_EQ(Phone::Asked("Reports.Attribution").back().back(), "af_ad_place=free_gold_1");
  Tap("btn_OK");
  // With the first step taken the second is next, so the third can't be claimed yet.
  EXPECT_FALSE(player.CanTap(steps[2]->FindBelow("btn_Receive")));

  // A phone that missed a step is set right, and paid nothing.
  User().userADReward->AdReward->AdNumber = 1;
  // The phone's number was changed behind the popup's back. The notice makes the popup draw itself
  // again, so the first button can be tapped once more, while the server still stands at 2 and
  // answers with that.
  Lobby().adRewardUpdate.Notify();
  Tap(steps[0]->FindBelow("btn_Receive"));
  EXPECT_EQ(Gold(), gold + 150);
  EXPECT_EQ(User().userADReward->AdReward->AdNumber, 2);

  RestartGame();
  EXPECT_EQ(User().userADReward->AdReward->AdNumber, 2);
  LetPass(TimeSpan::FromDays(1));
  // A new day starts again at 1, so AdNumber is the step to take next and not the number of steps
  // taken.
  EXPECT_EQ(User().userADReward->AdReward->AdNumber, 1);
}

TEST_F(EventsTest, AWeeksMissionsAreTakenStepByStepUpToTheirPrize) {
  auto fetch = [&] {
    Lobby().RequsetSuperSevenGet();
    Settle();
  };
  Tap("btn_Mission");
  EXPECT_FALSE(player.CanTap("btn_Receive"));
  CloseAll();
  const Zez::MissionType kind = User().userSuperSeven->missionList[0].mission->MissionType;
  // This reaches only the server's account. The phone shows the progress after fetch.
  OnServer([&](LocalServer::Call& call) { Report(call, kind, 100); });
  fetch();
  Tap("btn_Mission");
  const int64_t gold = Gold();
  Tap("btn_Receive");
  EXPECT_EQ(Gold(), gold + 100);
  Tap("btn_OK");
  // The next step arrives some time after the reward, hence the wait of up to 3 s. It starts from
  // 0: the 100 already reported don't carry over.
  EXPECT_TRUE(RunUntil([] { return User().userSuperSeven->missionList[0].mission->Step == 2; }, 3));
  EXPECT_EQ(User().userSuperSeven->missionList[0].mission->CurrentValue, 0);
  CloseAll();

  for (const auto& one : User().userSuperSeven->missionList) {
    OnServer([&](LocalServer::Call& call) {
      for (int step = 1; step <= 7; ++step) {
        Report(call, one.mission->MissionType, 500);
        ZezGame::SuperSevenRewardReq claim;
        claim.MissionType = one.mission->MissionType;
        // Steps already taken must not be claimed again. The first mission is at step 2, so its
        // first pass claims nothing and six claims follow; a mission at step 1 claims seven times.
        if (step > one.mission->Step - 1) call.Ask(claim);
      }
    });
  }
  // The claims went past the phone, so it has to load the account afresh to know that the week is
  // cleared.
  RestartGame();
  ASSERT_TRUE(User().userSuperSeven->IsCleared);
  Tap("btn_Mission");
  Tap("btn_Clear");
  CloseAll();
  RestartGame();
  EXPECT_TRUE(User().userSuperSeven->IsRewarded);
  EXPECT_THAT(User().userStorageData->MailItems, testing::IsEmpty()) << "packs are opened as they are taken";
  LetPass(TimeSpan::FromDays(7));
  fetch();
  EXPECT_FALSE(User().userSuperSeven->IsCleared);
}

TEST_F(EventsTest, AMissionsPiecesLightUpToItsStepAndGoOutWithTheLast) {
  const auto& missions = User().userSuperSeven->missionList;
  // Written on the phone before the popup opens, which draws from these numbers. Step 3 lights
  // three pieces and step 7 all seven. Step 0 stands for a mission whose last step is taken: its
  // pieces stay lit but their glow is out.
  for (const int row : {0, 1, 2}) missions[row].mission->Step = std::array{3, 7, 0}[row];
  Tap("btn_Mission");
  // Writes a row's sprites of one name as a string, x for lit and a dot for dark. A sprite that is
  // enabled but fully transparent counts as dark.
  const auto lights = [&](int row, std::string_view part) {
    std::string shown;
    for (const auto& sprite : Nth("rows", row)->GetAllBelow<Sprite>()) {
      if (sprite->object->name == part) shown += sprite->IsEnabled() && sprite->alpha > 0 ? 'x' : '.';
    }
    return shown;
  };
  EXPECT_EQ(lights(0, "pieces"), "xxx....");
  EXPECT_EQ(lights(1, "pieces"), "xxxxxxx");
  EXPECT_EQ(lights(2, "pieces"), "xxxxxxx");
  EXPECT_EQ(lights(0, "Eff"), "xxxxxxx");
  EXPECT_EQ(lights(2, "Eff"), ".......");
}

TEST_F(EventsTest, MissionsThatAreNotKnownYetAreFetchedBeforeTheyAreShown) {
  // Fresh data without missions stands for a phone that has not asked yet. The popup has to fetch
  // them by itself, and until then its tooltip can't be tapped.
  User().userSuperSeven = New<UserSuperSevenData>();
  Open<SuperSevenPop>();
  RunFrames(1);
  EXPECT_FALSE(player.CanTap("tooltip"));
  RunSeconds(2);
  Settle();
  EXPECT_TRUE(player.CanTap("tooltip"));
}

TEST_F(EventsTest, TheTimedGiftIsDrawnOnceAlsoIfItsShowIsCutShort) {
  User().timeGiftData->info->Items[0]->GiftNameIconResource = "";
  Tap("btn_TimeGift");
  EXPECT_FALSE(player.CanTap("rewardBtn"));
  EXPECT_FALSE(Nth("iconTexture", 0)->IsShown());
  // An item without a picture has its name moved to this place. The second item keeps its picture,
  // so its name must stand elsewhere.
  EXPECT_EQ(Nth("itemName", 0)->position, Vec3(0, -163, 0));
  EXPECT_NE(Nth("itemName", 1)->position, Vec3(0, -163, 0));
  // An hour makes the gift due, and the 2 s that follow let the lobby notice it.
  app.clock.utc += TimeSpan::FromHours(1);
  RunSeconds(2);
  Tap("rewardBtn");
  EXPECT_EQ(UI().GetPopupCount(), 1);
  // Back cuts the show short. The draw has already been made, so the popup that is left must show
  // its result.
  player.Back();
  Settle();
  EXPECT_EQ(UI().GetPopupCount(), 1) << "what was drawn";
  CloseAll();
  EXPECT_FALSE(player.Find("btn_TimeGift")->IsShown());
  RestartGame();
  // After a restart the server offers no gift any more, so it can't be drawn twice.
  EXPECT_FALSE(User().timeGiftData->info);
}

TEST_F(EventsTest, TheTimedGiftsButtonGoesThoughItsPopupIsClosedBeforeTheAnswer) {
  app.clock.utc += TimeSpan::FromHours(1);
  RunSeconds(2);
  Tap("btn_TimeGift");
  // player.Tap doesn't wait for the server, so the popup is gone before the answer comes. The
  // answer must still clear the gift and hide the button.
  player.Tap("rewardBtn");
  UI().ClearPopup();
  Settle();
  EXPECT_FALSE(User().timeGiftData->info);
  EXPECT_FALSE(player.Find("btn_TimeGift")->IsShown());
}

TEST_F(EventsTest, TheWelcomePrizeWaitsForAllThreeTasks) {
  Tap("btn_Welcome");
  EXPECT_FALSE(player.Find<Button>("btn_Reward")->interactable);
  CloseAll();
  // Seven check-ins and seven camp rewards fulfil two of the tasks on the server. The third is met
  // by letting the timed gift's days run out.
  OnServer([](LocalServer::Call& call) {
    call.account->Kept<LocalServer::CheckIns>()->Count = 7;
    for (int id = 1; id <= 7; ++id) call.account->Kept<LocalServer::CampProgress>()->Rewarded.Add(id);
  });
  app.clock.utc += TimeSpan::FromDays(5);  // The gift has gone.
  RestartGame();
  const int64_t gems = User().money->GetTotalGem();
  Tap("btn_Welcome");
  Tap("btn_Reward");
  EXPECT_EQ(User().money->GetTotalGem(), gems + 50);
  CloseAll();
  EXPECT_FALSE(player.Find("btn_Welcome")->IsShown());
  RestartGame();
  EXPECT_FALSE(player.Find("btn_Welcome")->IsShown());
}

TEST_F(EventsTest, AnnouncementsFollowEachOtherUntilOneIsFollowed) {
  using enum Zez::LinkType;
  auto& events = LobbyHandover::Current().eventPopupDatas;
  // Two announcements share id 1. Disabling the first silences both, so Back leads straight to 2.
  // That one has a link, and following it opens the adverts and ends the row: 3 is not shown,
  // which leaves a single popup.
  for (const auto& [id, link] : {std::pair(1, None), {1, None}, {2, ShopAdFreeReward}, {3, None}})
    events.push_back(New<UserEventPopupData>(ZezGame::EventPopupData{.Id = id, .LinkType = link}));
  const Ref<UserEventPopupData> first = events[0];
  EventPopupUI::ShowNext();
  Settle();
  EXPECT_FALSE(player.CanTap("btnGo"));
  player.Tap("btnDisable");
  player.Back();
  Settle();
  EXPECT_FALSE(first->Viewable()) << "nor is the other with its id";
  Tap("btnGo");
  EXPECT_TRUE(player.Find("ADRewardPopup"));
  EXPECT_EQ(UI().GetPopupCount(), 1);
}

}  // namespace
