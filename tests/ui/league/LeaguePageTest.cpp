/*
 * Plays the league page by touch and checks what it shows of the player's class, trophies, ranks,
 * events and captain. Where a test needs a certain state, it writes that state into the client's
 * own data or onto the local server first. Client data shows only once the page is filled anew, so
 * OpenThePage goes home and comes back. It also marks the help as seen, which is why the tests
 * about the help reach the page by other ways.
 */
#include "engine/base/Format.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "localserver/features/league/Rankings.h"
#include "match/character/CharacterManager.h"
#include "model/account/UserRankingData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "protocol/league/RankingMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/ClassTables.h"
#include "tests/ui/league/LeagueTest.h"
#include "ui/cards/UIModelView.h"

namespace {

using LeaguePageTest = LeagueTest;

TEST_F(LeaguePageTest, ANewcomerGetsTheHelpOnceAndBeginsInTheBackyard) {
  UserData::openingMissionPopupOpen.Set(true);
  Tap("btn_Crestmark");
  EXPECT_TRUE(player.Sees("How the League Works"));
  Tap("CrestmarkHelp/btn_OK");
  // A newcomer has no trophies, and the next class begins at 101, the same bound that the class
  // list shows for the Amateur group.
  EXPECT_THAT(player.Texts("btnClassInfo"), IsSupersetOf({"Backyard", "0/101", "+40", "100"}));
  // A dash holds the place of the rank while there is none to show.
  EXPECT_THAT(player.Texts("GlobalRankObj"), Contains("-"));

  Tap("btn_Buff");
  EXPECT_TRUE(player.Sees("free through Canyon"));
  player.Back();
  Tap("btnInfo");
  Tap("CrestmarkHelp/Close");
  Tap("btnPlayball");
  EXPECT_EQ(TimesHeard(Id::BattleConnect), 1);
  player.Back();
  // Giving up the search takes a while, so the test waits until the button can be tapped again
  // before it leaves the page.
  EXPECT_TRUE(RunUntil([&] { return player.CanTap("btnPlayball"); }));
  Tap("LobbyCrestmark/btn_Back");
  EXPECT_EQ(Lobby().currentPage, Page::Home);

  RestartGame();
  // The page is entered by its button and not with OpenThePage, which would set the mark of the
  // help itself and so prove nothing about its being kept over a restart.
  Tap("btn_Crestmark");
  EXPECT_EQ(Lobby().currentPage, Page::Crestmark);
  EXPECT_EQ(UI().GetPopupCount(), 0);
}

TEST_F(LeaguePageTest, WhoHasPlayedGetsNoHelpAndNeedsNoRankingsOrGrade) {
  // A single draw counts as having played. Nothing here marks the help as seen, so the record
  // alone must keep it away.
  User().record->Data->Draw = 1;
  // Fresh ranking data carries no ranks, and together with the missing grade it checks that the
  // page opens without them and leaves the icon empty.
  User().rankingInfo = New<UserRankingData>();
  User().LeagueGrade = Zez::LeagueGrade::None;
  TurnTo(Page::Crestmark);
  EXPECT_EQ(UI().GetPopupCount(), 0);
  EXPECT_FALSE(player.Find<Texture>("SuperRankingIcon")->picture);
  EXPECT_TRUE(player.Sees("+10%"));
}

TEST_F(LeaguePageTest, TheGaugeRunsFromTheClassToTheNextAndEndsAtTheCap) {
  struct Case {
    int classId, trophies;
    const char* text;
    float gauge;
    bool zoneSight;
  };
  // The gauge measures the way inside the class, not from zero: 251 of 401 reads 0.25 because
  // class 3 begins at 201, and (251 - 201) / (401 - 201) is a quarter. At 401 class 4 has just
  // begun, so its gauge is empty. One trophy below the cap still shows numbers, and only 9700
  // itself turns into MAX.
  for (const Case& one : {Case{3, 251, "251/401", 0.25f, true}, Case{4, 401, "401/601", 0, true},
                          Case{21, 9699, "9,699/9700", 1, false}, Case{21, 9700, "MAX", 1, false}}) {
    SCOPED_TRACE(one.text);
    User().ClassId = one.classId;
    User().SetTrophy(one.trophies, one.trophies, true);
    OpenThePage();
    EXPECT_EQ(TextIn("trophyGauge/trophy"), one.text);
    EXPECT_EQ(TextIn("defeatTrophy"), Format("-{0}", User().Class()->DefeatTrophy));
    EXPECT_NEAR(player.Find<ProgressBar>("trophyGauge")->Value(), one.gauge, 0.01f);
    EXPECT_EQ(IsShown("maxObject"), one.trophies == 9700);
    EXPECT_EQ(IsShown("btn_Buff"), one.zoneSight);
    // The test never writes this value, so it is opening the page that stores the class.
    EXPECT_EQ(UserData::SaveBestClass.Get(), one.classId);
    player.Inspect();
  }
}

TEST_F(LeaguePageTest, ARankButtonFetchesAllThreeAlsoAfterARefusal) {
  OpenThePage();
  EXPECT_FALSE(IsShown("PromotionZone"));
  EXPECT_TRUE(player.Find<Texture>("GlobalRankIcon")->IsLive());
  // The wins change the rankings on the server only. The client keeps showing no rank until a
  // button makes it ask.
  OnServer([](LocalServer::Call& call) {
    for (int win = 0; win < 30; ++win) CountInRankings(call, Zez::WinLoseType::Win, 200);
  });

  // The refusal holds for one request, so the first tap fails and the second, on the other button,
  // has to start the whole fetch again.
  Refuse(Id::MyLeagueRankGet);
  Tap("NationRankObj");
  player.Back();
  Tap("GlobalRankObj");
  Settle();
  EXPECT_TRUE(IsShown("Ranking/globalRankUI"));
  // One request over both taps shows that the first fetch broke off at the refusal, before it came
  // to the national ranks.
  EXPECT_EQ(TimesHeard(Id::NationalRankGet), 1);
  EXPECT_TRUE(IsShown("SuperRanking/Rank1"));
  EXPECT_TRUE(IsShown("PromotionZone"));
  EXPECT_TRUE(IsShown("GlobalRanking/Rank1"));
  EXPECT_FALSE(player.Find<Texture>("GlobalRankIcon")->IsLive());
  EXPECT_THAT(player.Texts("NationRankObj"), Not(Contains("-")));
}

TEST_F(LeaguePageTest, AMedalStandsInForTheEmblemOfTheFirstThree) {
  // 0 and 4 lie just outside the ranks that earn a medal, 1 and 3 are the ends of that range.
  for (int rank : {0, 1, 3, 4}) {
    SCOPED_TRACE(rank);
    User().rankingInfo->GlobalRankData->MyRank = rank;
    User().rankingInfo->GlobalRankData->MyRanks = {New<Zez::GlobalRankInfo>(Zez::GlobalRankInfo{.Rank = rank})};
    OpenThePage();
    const bool hasMedal = rank == 1 || rank == 3;
    EXPECT_EQ(player.Find<Texture>("GlobalRankIcon")->IsLive(), !hasMedal);
    if (hasMedal) EXPECT_TRUE(IsShown(Format("GlobalRanking/Rank{0}", rank)));
  }
}

TEST_F(LeaguePageTest, ARewardEventShowsWhatIsLeftUntilItIsOver) {
  const auto event = New<Zez::RewardEventData>(Zez::RewardEventData{
      .RemainTime = TimeSpan::FromSeconds(20), .Resource = "Event_Gem", .StrikeCount = 1, .BallCount = 2});
  User().rewardBoxesData->rewardEvent = {event, New<RemainTime>(*event->RemainTime)};
  OpenThePage();
  EXPECT_EQ(TextIn("rewardEventRemainCount"), TextOf(SysMessageType::Event_HotTime_Processing));
  const auto lit = [&](const char* lamp) {
    // The lamps of one kind share a name, so they are counted among the children instead of being
    // looked up one by one.
    return std::ranges::count_if(player.Find("btnPlayball/ballCountUI")->Children(),
                                 [&](const auto& child) { return child->name == lamp && child->IsShown(); });
  };
  EXPECT_EQ(lit("BallCount"), 2);
  EXPECT_EQ(lit("StrikeCount"), 1);

  // The user's data holds this same event object, so the reopened page finds the number and shows
  // it in place of the general text.
  event->RemainValue = 3;
  OpenThePage();
  EXPECT_TRUE(player.Sees("Remaining : 3"));
  // Each opening of the page has already run two seconds, so with these 18 at least 22 have passed
  // and the event's 20 are over.
  RunSeconds(18);
  EXPECT_FALSE(IsShown("rewardEvent"));
  EXPECT_EQ(lit("BallCount"), 0);
}

TEST_F(LeaguePageTest, TheCaptainTurnsShowsOffAndLeavesWithThePage) {
  OpenThePage();
  const auto view = player.Find<UIModelView>("LobbyCrestmark/modelView");
  // This reference does not keep the character alive. It turns false when the page is left and the
  // character is destroyed, which is checked below.
  const Ref<CharacterManager> captain = view->GetCharacterManager();
  player.Drag("LobbyCrestmark/charEvent", {-180, 0});
  EXPECT_NEAR(captain->object->rotation.ToEuler().y, 90, 1);
  player.Tap("LobbyCrestmark/charEvent");
  player.Tap("LobbyCrestmark/charEvent");
  EXPECT_TRUE(captain->anim->IsIn("ConceptMotion"));

  TurnTo(Page::Home);
  EXPECT_FALSE(captain);
  EXPECT_FALSE(view->GetModelViewTrans()->IsShown());
  TurnTo(Page::Crestmark);
  EXPECT_TRUE(view->GetModelObj()->IsShown());
}

TEST_F(LeaguePageTest, TheClassListHasEveryGroupLightsTheOwnClassAndLocksWhatWasNeverReached) {
  // The two classes differ on purpose: the mark YOU and the lit step follow the present class 5,
  // while the locks follow the best class 7. The group of class 7 is therefore open although the
  // player has fallen back below it.
  User().ClassId = 5;
  User().BestClassId = 7;
  OpenThePage();
  Tap("btnClassInfo");
  for (const auto& row : Tables().classTable.All())
    EXPECT_THAT(player.Texts(), Contains(TextOf(row->ClassGroupNameId)));

  EXPECT_THAT(player.Texts("Class4"), ElementsAre("Pro", "401", "4", "5", "6", "YOU"));
  EXPECT_THAT(player.Texts("Class2"), ElementsAre("Amateur", "101", "2", "3"));
  EXPECT_THAT(player.Texts("Class10"), ElementsAre("World", "2101"));
  EXPECT_EQ(player.Texts(player.Find("ClassListPopupUI/StepOn")->Parent()), std::vector<std::string>{"5"});
  EXPECT_FALSE(IsShown("Class7/Locked"));
  EXPECT_TRUE(IsShown("Class10/Locked"));
  EXPECT_FALSE(IsShown(Format("Class{0}/CommingSoon", User().MaxClassId)));
  EXPECT_TRUE(IsShown(Format("Class{0}/CommingSoon", User().MaxClassId + 1)));
}

}  // namespace
