// The screens between a league match's end and the lobby, each by itself.
#include "app/common/Emblems.h"
#include "core/ui/Open.h"
#include "engine/widgets/Arrangement.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Texture.h"
#include "model/cards/UserPlayerData.h"
#include "model/team/UserTeamData.h"
#include "protocol/economy/DoubleGoldMessages.h"
#include "samples/pairing/SampleMatch.h"
#include "tables/match/StadiumTables.h"
#include "tables/modes/ClassTables.h"
#include "tests/support/LobbyTest.h"
#include "ui/cards/CardUI.h"
#include "ui/ending/ClassPromoteUI.h"
#include "ui/ending/DoubleGoldPopupUI.h"
#include "ui/ending/GameEndPlayerXpEffect.h"

namespace {

using testing::ElementsAre;
using testing::ElementsAreArray;
using Zez::ItemType;

// Opens a reward screen by itself on a hand-made answer or on changed user data, lets time pass,
// and reads back what the screen shows. End() gives a screen a callback that counts its calls in a
// shared integer, so a test sees whether the screen has let go, and how often. XpScreenTest adds
// the cards and expectations of the XP screen, while the gold and promotion tests work on the base
// fixture. Tests that go through a row of cases call CloseTop before the next opens, since widgets
// are looked up by name and a popup left open would answer for its successor.
class RewardStepsTest : public LobbyTest {
 protected:
  // The callback holds its own share of the counter, so it stays valid even if a screen keeps it
  // longer than the fixture lives.
  Action<> End() {
    return {Nobody, [ends = ends] { ++*ends; }};
  }
  void CloseTop() {
    UI().GetCurrentPopup()->Destroy();
    RunFrames();
  }

  const std::shared_ptr<int> ends = std::make_shared<int>();
};

// XP. These cards are Normal, with bars of 100 that fill in 0.75 s.

class XpScreenTest : public RewardStepsTest {
 protected:
  // Idler is in no list of gains and must stay at one copy and 0 XP.
  static constexpr int Batter = 100002, Reliever = 200005, Idler = 100004;

  void OpenWith(const std::vector<Zez::PlayerXp>& gains) {
    ZezGame::DoubleGoldCheckRes answer;
    for (const Zez::PlayerXp& gain : gains) answer.PlayerXps.Add(New<Zez::PlayerXp>(gain));
    Open<GameEndPlayerXpEffect>()->Setting(answer, End());
  }
  // In a gain, the second number is the XP left on the card, the third its copies and the last the
  // XP won. The reliever starts with one copy and 0 XP: 230 fills two bars of 100, which makes two
  // more copies, and leaves 30.
  void OpenWithGains() { OpenWith({{Batter, 40, 1, 40}, {Reliever, 30, 3, 230}}); }

  Ref<CardUI> Card(int basicId) const {
    const auto cards = player.Find("XpAcheivePopUpUI")->GetAllBelow<CardUI>();
    const auto idOf = [](const Ref<CardUI>& card) { return card->playerData->basicId; };
    // For a card that is not shown, find gives the end and the index equals the size, so at()
    // throws instead of reading past the list.
    return cards.at(std::ranges::find(cards, basicId, idOf) - cards.begin());
  }
  static std::pair<int, int> CopiesAndXp(const Ref<UserPlayerData>& card) { return {card->count, card->xp}; }
  void ExpectTheGainsShown() const {
    EXPECT_EQ(CopiesAndXp(Card(Batter)->playerData), std::pair(1, 40));
    EXPECT_EQ(CopiesAndXp(Card(Reliever)->playerData), std::pair(3, 30));
    EXPECT_EQ(CopiesAndXp(Card(Idler)->playerData), std::pair(1, 0));
    // 40 XP of 100 is a bar at 0.4.
    EXPECT_NEAR(Card(Batter)->object->Parent()->FindBelow("bar")->Get<ProgressBar>()->Value(), 0.4, 0.01);
    EXPECT_TRUE(player.Sees("+230XP"));
    EXPECT_TRUE(player.Sees("DH"));
    EXPECT_TRUE(player.Sees("Tap to continue"));
  }
};

TEST_F(XpScreenTest, TheAccountHasTheGainAtOnceAndTheBarsFollow) {
  OpenWithGains();
  EXPECT_EQ(CopiesAndXp(User().team->GetPlayerData(Reliever)), std::pair(3, 30));
  // The card on the screen counts up on data of its own. If it shared the account's, it would
  // already stand at 3 and 30 here.
  EXPECT_EQ(CopiesAndXp(Card(Reliever)->playerData), std::pair(1, 0));

  // 3 s falls just short of the longest bar's end and 3.6 s just past it, so the prompt is shown
  // to wait for the slowest card.
  RunSeconds(3);
  EXPECT_FALSE(player.Sees("Tap to continue")) << "the reliever's bar, twice full, takes 3.2 s";
  RunSeconds(0.6f);
  ExpectTheGainsShown();
  EXPECT_EQ(std::ranges::count(heard, "Effect_XPGet_CardGenerate"), 2);
  // The bars have run to their end and must not have added the gain to the account a second time.
  EXPECT_EQ(CopiesAndXp(User().team->GetPlayerData(Reliever)), std::pair(3, 30));

  player.Tap("tap");
  EXPECT_EQ(*ends, 1);
}

TEST_F(XpScreenTest, TheFirstTapSkipsAndTheSecondCloses) {
  OpenWithGains();
  // At 0.7 s even the first bar is not full. The second that follows ends at 1.7 s, well before
  // the 3.2 s the bars need, so only the skip can have brought the full result.
  RunSeconds(0.7f);
  player.Tap("tap");
  RunSeconds(1);
  ExpectTheGainsShown();
  EXPECT_EQ(*ends, 0);
  player.Tap("tap");
  EXPECT_EQ(*ends, 1);
  EXPECT_EQ(UI().GetPopupCount(), 0);
}

TEST_F(XpScreenTest, WithNothingToFillItStartsFinishedAndAnyClosingGoesOn) {
  // The batter wins nothing, and the 10 XP of 999 must not hold up the screen either, so the
  // prompt is there after two frames.
  OpenWith({{Batter, 0, 1, 0}, {999, 10, 1, 10}});
  RunFrames(2);
  EXPECT_TRUE(player.Sees("Tap to continue"));
  // The back key must call the callback as a tap does, or the screens that follow would never
  // come.
  player.Back();
  EXPECT_EQ(*ends, 1);
}

// Gold.

TEST_F(RewardStepsTest, TheGoldAddsUpAndOnlyTheWinsShareDoubles) {
  SetSampleResult({.PreClassId = Zez::UserClass(3)});
  User().LeagueGrade = Zez::LeagueGrade::None;
  // The plain sum is the win's 1000, the defeat's 20, the event's gold and the pass's gold: 1000 +
  // 20 + 30 + 50 = 1,100 in the second case. Doubling adds only the win's 1000 again, which makes
  // 2,100. Gems stay out of both sums, and an event that gives gems lists these in place of its
  // gold, as the third case shows with 1 instead of 40.
  const struct {
    int hotGold, hotGems;
    Zez::Item pass;
    int tickets;
    const char *plain, *doubled;
    std::vector<std::string> extras;
  } cases[] = {
      {0, 0, {ItemType::Gold, 0, 0}, 0, "1,020", "2,020", {}},
      {30, 0, {ItemType::Gold, 0, 50}, 0, "1,100", "2,100", {"Season Pass", "50", "Event Reward", "30"}},
      {40, 1, {ItemType::Gem, 0, 5}, 0, "1,060", "2,060", {"Season Pass", "5", "Event Reward", "1"}},
      {0, 0, {ItemType::Gem, 0, 0}, 1, "1,020", "2,020", {"Express Ticket", "x1", "Daily limit: 2"}},
  };
  for (const auto& one : cases) {
    ZezGame::DoubleGoldCheckRes gold;
    gold.WinGold = 1000;
    gold.DefeatGold = 20;
    gold.HotTimeAddGold = one.hotGold;
    gold.HotTimeAddGem = one.hotGems;
    gold.SuperPassItem = New<Zez::Item>(one.pass);
    // The ticket item is there in all cases, but with a count of 0 it must not get a row.
    gold.QuickDeliveryItem = New<Zez::Item>(ItemType::QuickDeliveryTicket, 0, one.tickets);
    Open<DoubleGoldPopupUI>()->Setting(gold, End());
    Settle();
    EXPECT_THAT(player.Texts("totalGoldOrigin"), ElementsAre(one.plain));
    EXPECT_THAT(player.Texts("totalGoldCf"), ElementsAre(one.doubled));
    EXPECT_THAT(player.Texts("itemGrid"), ElementsAreArray(one.extras));
    EXPECT_EQ(player.Find<Sprite>("hotTimeObj/itemType")->image, one.hotGems ? "Money_Dia" : "Money_Gold");
    EXPECT_EQ(player.Find<Texture>("classTex")->picture, Common::GetClassEmblem(*Tables().classTable.Get(3)));
    EXPECT_FALSE(player.Find("leagueTex")->IsShown()) << "without a grade nothing is added";
    CloseTop();
  }
}

// Promotion.

TEST_F(RewardStepsTest, APromotionLetsGoOnlyAfterThreeSecondsAndOnlyByATap) {
  // The account already has the new class when the screen opens, so the emblem of the class before
  // is that of 3 - 1 = 2.
  User().ClassId = 3;
  Open<ClassPromoteUI>()->Setting(End());
  EXPECT_EQ(player.Find<Texture>("classTexture_before")->picture, Common::GetClassEmblem(*Tables().classTable.Get(2)));
  // The tap comes at 2.8 s, too early. The back key comes at 3.1 s, when a tap would count, and
  // must still do nothing.
  RunSeconds(2.8f);
  player.Tap("ClassUp/touch");
  RunSeconds(0.3f);
  player.Back();
  EXPECT_EQ(*ends, 0);
  EXPECT_TRUE(player.Sees("New players in Schoolyard!"));
  player.Tap("ClassUp/touch");
  EXPECT_EQ(*ends, 1);
}

TEST_F(RewardStepsTest, APromotionRevealsWhatTheClassOpensOneAfterAnother) {
  // Stadium 1 has two rows and must be shown once. Class 4 opens stadiums 2, 3 and 4, of which the
  // screen shows the first two.
  GivenTable("StadiumBasic", R"(StadiumBasicId,ClassIdStadiumOpen,StadiumIcon,Enable
1,3,Thu_Stadium01,true
1,3,Thu_Stadium09,true
2,4,Thu_Stadium02,true
3,4,Thu_Stadium03,true
4,4,Thu_Stadium04,true)");
  // The disabled league of class 3 must not keep the enabled one from being shown. Leagues 2 and 3
  // share a name, so one text serves to look for both.
  GivenTable("WorldLeagueBasic", R"(WorldLeagueBasicId,WorldLeagueNameId,WorldLeagueResource,OpenClassId,Enable
1,WorldLeague_01,League05,3,false
2,WorldLeague_02,League07,3,true
3,WorldLeague_02,League07,5,true)");
  const struct {
    int classId;
    std::vector<std::string> blocks;
    std::vector<int> stadiums;
  } cases[] = {{2, {"playerAni"}, {}},
               {3, {"playerAni", "stadiumAni", "worldLeagueAni"}, {1}},
               {4, {"playerAni", "stadiumAni"}, {2, 3}},
               {5, {"playerAni", "worldLeagueAni"}, {}}};
  for (const auto& one : cases) {
    SCOPED_TRACE(one.classId);
    User().ClassId = one.classId;
    // No callback is needed, as these screens are destroyed and not tapped away.
    Open<ClassPromoteUI>()->Setting({});
    EXPECT_EQ(player.Find<Arrangement>("ClassUp/grid")->Cells().size(), one.blocks.size());
    // A block is still empty when its turn begins and filled half a second later: the first
    // between 1.2 and 1.7 s, the second by 2.2 s, the third by 2.7 s. A block that came early
    // would fail the first check of its turn.
    RunSeconds(1.2f);
    for (const std::string& block : one.blocks) {
      EXPECT_TRUE(player.Texts(block).empty()) << block;
      RunSeconds(0.5f);
      EXPECT_FALSE(player.Texts(block).empty()) << block;
    }

    std::vector<Ref<Picture>> shown, wanted;
    for (const auto& frame : player.Find("stadiumAni")->GetAllBelow<Texture>()) {
      // Frames without a stadium are hidden, not removed, so only the visible ones count.
      if (frame->object->IsShown()) shown.push_back(frame->picture);
    }
    for (int id : one.stadiums)
      wanted.push_back(Common::GetStadiumIcon(*Tables().stadiumBasicTable.GetDataFromBasicID(id)));
    EXPECT_EQ(shown, wanted);
    EXPECT_EQ(player.Sees("Brisa Coast Circuit"), one.blocks.back() == "worldLeagueAni");
    CloseTop();
  }
}

}  // namespace
