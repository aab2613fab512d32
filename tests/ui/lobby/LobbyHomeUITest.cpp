/*
 * Checks the middle of the home page: the captain's model, the stadium picture with its
 * decorations, and the offers that return each day. The tests change the account and notify the
 * lobby, then look at the widgets. References to a model or picture are kept across an update, to
 * tell whether it was replaced.
 */
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "match/character/CharacterManager.h"
#include "model/cards/UserPlayerData.h"
#include "model/progress/Attendance.h"
#include "model/progress/UserAdRewardData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "model/team/UserDeckInfo.h"
#include "model/team/UserTeamData.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"
#include "tests/ui/lobby/HomeTest.h"

namespace {

class LobbyHomeUITest : public HomeTest {
 protected:
  LobbyHomeUITest() { WinALeagueGame(); }

  // Looks the model up on each call, so the result changes when the captain is replaced.
  Ref<CharacterManager> Captain() const { return player.Find("modelStage")->GetBelow<CharacterManager>(); }
};

TEST_F(LobbyHomeUITest, TheCaptainTurnsShowsOffAndGivesWayOnlyToAnother) {
  const Ref<CharacterManager> first = Captain();
  // Dragging 180 to the left turns the model by 90 degrees, half a degree for each unit and with
  // the opposite sign.
  player.Drag("charEvent", {-180, 0});
  EXPECT_NEAR(first->object->rotation.ToEuler().y, 90, 1);
  player.Tap("charEvent");
  player.Tap("charEvent");
  EXPECT_TRUE(first->anim->IsIn("ConceptMotion"));

  Lobby().playerCardUpdate.Notify();
  // The cards were updated but the captain is the same player, so the same model stays.
  EXPECT_EQ(Captain(), first);
  UserDeckInfo& deck = *User().team->GetCurrentDeck();
  deck.CaptainPlayerBasicID = deck.pitcherOrderID[0];
  Lobby().deckUpdate.Notify();
  // A reference turns false once its object is destroyed, so this shows that the old model is gone
  // and not merely hidden.
  EXPECT_FALSE(first);
  EXPECT_EQ(Captain()->player->basicId, deck.pitcherOrderID[0]);

  const Ref<CharacterManager> second = Captain();
  // A new uniform needs a new model, even for the same player.
  Lobby().uniformChange.Notify();
  EXPECT_FALSE(second);
  Home()->object->Hide();
  EXPECT_FALSE(IsShown("modelStage"));
}

TEST_F(LobbyHomeUITest, EachStadiumHasItsOwnPictureAndEachEventItsDecoration) {
  std::vector<Ref<Picture>> seen;
  for (const auto& stadium : Tables().stadiumBasicTable.All()) {
    User().HomeBasicStadiumID = stadium->StadiumBasicId;
    Lobby().homeStadiumUpdate.Notify();
    const Ref<Picture> picture = player.Find<Texture>("stadiumTexture")->picture;
    // Compared with all the earlier pictures, so two stadiums sharing one would fail.
    EXPECT_THAT(seen, Not(Contains(picture)));
    seen.push_back(picture);
    player.Inspect();
  }

  EXPECT_TRUE(IsShown("DefaultHomeDeco"));
  User().rewardBoxesData->rewardEvent = {New<Zez::RewardEventData>(Zez::RewardEventData{.Resource = "Event_Gem"})};
  Lobby().homeRewardEventUpdate.Notify();
  EXPECT_TRUE(IsShown("Event_Gem"));
  EXPECT_FALSE(IsShown("Event_Gold"));
  EXPECT_FALSE(IsShown("DefaultHomeDeco"));
}

TEST_F(LobbyHomeUITest, UsedOffersCountDownAndComeBackWithTheNewDayEvenIfTheServerFirstRefuses) {
  User().userAttendance->AttendanceData->IsDailyPickAble = false;
  // One past the last number means that all of the day's rewards are used up.
  User().userADReward->AdReward->AdNumber = User().userADReward->GetLastAdNum() + 1;
  Lobby().attendanceUpdate.Notify();
  Lobby().adRewardUpdate.Notify();
  EXPECT_THAT(TextIn("btn_DailyPick/Label"), ContainsRegex("[0-9]"));
  EXPECT_THAT(TextIn("btn_Ad/Label"), ContainsRegex("[0-9]"));
  EXPECT_FALSE(IsShown("btn_Ad/sp_new"));
  player.Tap("btn_DailyPick");
  player.Tap("btn_Ad");
  EXPECT_EQ(UI().GetPopupCount(), 0);

  // The first request of the new day is refused for both offers. Forty seconds leave time for the
  // second, hence the counts of two.
  Refuse(Id::AttendanceCheck);
  Refuse(Id::AdCheck);
  app.clock.utc = app.clock.utc + TimeSpan::FromDays(1);
  EXPECT_THAT(ClosePopups(40), Contains("AttendancePopupUI"));
  EXPECT_EQ(TimesHeard(Id::AttendanceCheck), 2);
  EXPECT_EQ(TimesHeard(Id::AdCheck), 2);
  EXPECT_EQ(TextIn("btn_DailyPick/Label"), "Daily Pick");
  EXPECT_EQ(TextIn("btn_Ad/Label"), "Free Reward");
  EXPECT_TRUE(IsShown("btn_Ad/sp_new"));

  // The daily pick is opened twice, because closing it without picking must leave it on offer.
  for (const auto& [button, popup] : {std::pair("btn_DailyPick", "DailyPickPopupUI"),
                                      {"btn_LongtermAttendance", "LongTimeAttendancePopupUI"},
                                      {"btn_DailyPick", "DailyPickPopupUI"}}) {
    player.Tap(button);
    EXPECT_THAT(ClosePopups(0.5f), ElementsAre(popup));
  }
}

}  // namespace
