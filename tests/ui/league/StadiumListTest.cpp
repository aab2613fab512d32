/*
 * Checks the row of stadium cards on the league page: the gauge that pays a reward for every ten
 * games, the place where the row opens, and the choice of the home stadium. Games and class are
 * set on the server and reach the client by a restart. Each card repeats the same part names, so
 * the tests reach into one card through its stadium id.
 */
#include "core/UIUtil.h"
#include "engine/widgets/Texture.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/rules/Belongings.h"
#include "tests/ui/league/LeagueTest.h"

namespace {

class StadiumListTest : public LeagueTest {
 protected:
  // Of the card of a stadium, by its id.
  Ref<SceneObject> PartOf(int stadium, std::string_view name) const {
    // The cards stand in the order of their ids, which begin at 1, so stadium 4 is child 3.
    return UIUtil::FindChild(player.Find("stadiums/grid")->Child(stadium - 1), name);
  }
  // Games are given as pairs of stadium and count. Stadiums that are not named keep what they had.
  void OpenWith(Zez::UserClass reached, std::vector<std::pair<int, int>> gamesByStadium) {
    OpenThePageAfter([&](LocalServer::Call& call) {
      call.account->Kept<LocalServer::Career>()->Class = reached;
      for (const auto& [stadium, games] : gamesByStadium)
        call.account->Kept<LocalServer::LeagueStanding>()->GamesByStadium.Set(stadium, games);
    });
    RunSeconds(1);
  }
};

TEST_F(StadiumListTest, AFullGaugePaysOnceAndKeepsTheGamesBeyondIt) {
  // Stadium 1 is one game short, stadium 2 has two too many, and stadium 4 is full although class
  // 1 has not opened it.
  OpenWith(Zez::UserClass(1), {{1, 9}, {2, 12}, {4, 10}});
  const int64_t gold = OwnGold();
  Tap(PartOf(1, "btnReward"));
  EXPECT_THAT(player.Texts(), Contains("Gold"));
  EXPECT_EQ(TimesHeard(Id::StadiumRewardGet), 0);
  player.TapAt({5, 450});
  Tap(PartOf(1, "Slider"));
  EXPECT_TRUE(player.Sees("to earn its reward"));  // Wholly, although the gauge is at the edge.
  player.TapAt({5, 450});

  Refuse(Id::StadiumRewardGet);
  Tap(PartOf(2, "btnReward"));
  player.Back();
  EXPECT_THAT(player.Texts(PartOf(2, "Gauge")), Contains("12/10"));
  Tap(PartOf(2, "btnReward"));
  // A reward takes ten games off the gauge and leaves the rest: 12 becomes 2.
  EXPECT_THAT(player.Texts(PartOf(2, "Gauge")), Contains("2/10"));
  EXPECT_EQ(OwnGold(), gold + 300);

  // Won as the guest of a higher class.
  Tap(PartOf(4, "btnReward"));
  // The 600 of stadium 4 come on top of the 300 of stadium 2.
  EXPECT_EQ(OwnGold(), gold + 900);
  EXPECT_THAT(player.Texts(PartOf(4, "Locked")), ElementsAre("101"));
  EXPECT_FALSE(PartOf(4, "Gauge")->IsShown());
  Tap(PartOf(2, "btnReward"));
  // The refused request and the two paid ones make three. The last tap, at 2/10, sends nothing.
  EXPECT_EQ(TimesHeard(Id::StadiumRewardGet), 3);

  RestartGame();
  OpenThePage();
  EXPECT_THAT(player.Texts(PartOf(2, "Gauge")), Contains("2/10"));
  EXPECT_EQ(OwnGold(), gold + 900);
}

TEST_F(StadiumListTest, ItOpensAtAWaitingPrizeOrElseAtTheOwnClassAndAnArrowLeadsBack) {
  // With no reward waiting, the row opens where the player's class belongs, here at stadium 10,
  // and stadium 7 is out of reach.
  OpenWith(Zez::UserClass(13), {});
  EXPECT_TRUE(player.CanTap(PartOf(10, "btnStadiumInfo")));
  EXPECT_FALSE(player.CanTap(PartOf(7, "btnStadiumInfo")));

  OpenWith(Zez::UserClass(13), {{7, 10}});
  // The row is dragged away to either side in turn, and the arrow that then appears must bring
  // back the card with the waiting reward.
  for (const auto& [arrow, drag] : {std::pair{"LeftArrow", -750.0f}, {"RightArrow", 750.0f}}) {
    EXPECT_FALSE(IsShown(arrow));
    player.Drag(PartOf(7, "btnStadiumInfo"), {drag, 0});
    RunSeconds(1);
    Tap(arrow);
    RunSeconds(1);
    EXPECT_TRUE(player.CanTap(PartOf(7, "btnReward")));
  }
}

TEST_F(StadiumListTest, ANewHomeShowsAtOnceAndStays) {
  OpenThePage();
  const int before = User().HomeBasicStadiumID;
  const Ref<Picture> logo = player.Find<Texture>("HomeBuffStadiumLogo")->picture;
  Tap(PartOf(3, "btnStadiumInfo"));
  EXPECT_TRUE(player.Sees("A harbor park"));
  EXPECT_FALSE(IsShown("StadiumInfoPopupUI/homeBuff"));
  player.Back();

  Tap("btnHomeBuff");
  EXPECT_TRUE(IsShown("StadiumInfoPopupUI/homeBuff"));
  Tap("btnHomeSetting");
  // The third entry of the list is stadium 3.
  Tap(player.Find("listParentGrid")->Child(2));
  Tap("btn_Apply");
  EXPECT_EQ(UI().GetPopupCount(), 0);
  EXPECT_TRUE(PartOf(3, "homeBuff")->IsShown());
  EXPECT_FALSE(PartOf(before, "homeBuff")->IsShown());
  EXPECT_NE(player.Find<Texture>("HomeBuffStadiumLogo")->picture, logo);

  TurnTo(Page::Home);
  // Changes the client alone. The page follows it at once, while the restart brings back 3, the
  // choice the server has stored.
  User().HomeBasicStadiumID = 1;
  TurnTo(Page::Crestmark);
  EXPECT_FALSE(PartOf(3, "homeBuff")->IsShown());
  RestartGame();
  EXPECT_EQ(User().HomeBasicStadiumID, 3);
}

}  // namespace
