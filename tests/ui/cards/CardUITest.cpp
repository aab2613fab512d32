/*
 * Checks what a card widget shows for owned, unowned, offered and item cards, how its XP gain
 * runs, and how a stat bar is drawn. Most tests build a sample card, pass it to the one widget
 * made by the fixture and read the texts, sizes and images that result. The same widget is often
 * set several times in a row, so anything left from the previous card shows up as a failure. XP
 * gains run as tasks of the UI and report through gained when they end.
 */
#include "core/widgets/numbers/NumberUI.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/team/ConfrontationTeamManager.h"
#include "model/team/WorldLeagueData.h"
#include "samples/cards/SampleCard.h"
#include "tables/SysMessageTableHelper.h"
#include "tests/support/ClientTest.h"
#include "ui/cards/CardUI.h"
#include "ui/cards/StatBarUI.h"

namespace {

using testing::ElementsAre;

class CardUITest : public ClientTest {
 protected:
  static constexpr int Josie = 100009;  // A Normal catcher, whose bar holds 100 XP.

  Ref<Sprite> Bar() const { return player.Find<Sprite>("cardBarSet/sp_Bar"); }
  bool Shows(const char* part) const { return player.Find(part)->IsShown(); }

  // Count and xp are the totals to arrive at, not amounts to add. The task is started on the UI
  // and not on the card, and the callback notes the AddXp it arrives with.
  Running Gain(int count, int xp, float delay = 0) {
    const auto gain = New<Zez::PlayerXp>(Zez::PlayerXp{.CurrentXp = xp, .Count = count});
    const Action<Ref<Zez::PlayerXp>> end{Nobody, [this](Ref<Zez::PlayerXp> done) { gained.push_back(done->AddXp); }};
    return UI().Start(card->PlayXpAni(gain, end, 1, delay));
  }

  Ref<CardUI> card = CardUI::Create(UI().defaultTrans);
  std::vector<int> gained;
};

TEST_F(CardUITest, OneWidgetShowsCardAfterCard) {
  const Ref<UserPlayerData> unowned = SampleCard(200039, {.level = 0});
  const std::string itsClass = SysMessageTableHelper::GetClass(unowned->getClass);
  card->Setting(unowned);
  // A card at level 0 shows no level, count or rating, so its class and position are all the text
  // there is.
  EXPECT_THAT(player.Texts(), ElementsAre(itsClass, "RP", itsClass));

  const Ref<UserPlayerData> owned = SampleCard(100002, {.level = 7, .count = 0, .upgrade = 1, .star = 2, .xp = 25});
  card->Setting(owned);
  EXPECT_THAT(player.Texts(), ElementsAre("1B", Format("0 / {0}", owned->NextLevelUpNeedCard()), "7"));
  EXPECT_EQ(player.Find<NumberUI>("ovr")->value, owned->OVR());
  EXPECT_EQ(player.Find<Sprite>("sp_LvIcon")->image, "Card_LvBar_B");
  // 25 XP in a bar of 100. The slider takes the share, not the amount.
  EXPECT_EQ(player.Find<ProgressBar>("xpSlider")->Value(), 0.25f);
  EXPECT_EQ(player.Find("starGrade")->GetAllBelow<Sprite>(SceneObject::Hidden::Skip).size(), 2u);
  EXPECT_EQ(player.Find<Texture>("tx_Thumnail")->mask, Picture::Named("Texture/ThumbnailEtc/CardMask_Normal"));
}

TEST_F(CardUITest, TheGaugeFillsTowardTheNextLevel) {
  const Ref<UserPlayerData> josie = SampleCard(Josie, {.level = 9});
  const int need = josie->NextLevelUpNeedCard();
  auto show = [&](int count) {
    josie->count = count;
    card->Setting(josie);
  };

  show(0);
  // With no copies the bar is switched off altogether, instead of standing at its smallest width
  // of 20.
  EXPECT_FALSE(Bar()->IsLive());
  show(need - 1);
  EXPECT_TRUE(Bar()->IsLive());
  // The bar runs from 20 to 146 wide in whole numbers. If 10 copies were needed, 9 would give 20 +
  // 9 * 126 / 10 = 133, as the division drops the fraction.
  EXPECT_EQ(Bar()->size.x, 20 + (need - 1) * 126 / need);
  EXPECT_FALSE(Shows("sp_UpAble"));
  // Copies beyond the need must not stretch the bar past its frame.
  for (int count : {need, need * 9}) {
    show(count);
    EXPECT_EQ(Bar()->size.x, 146);
    EXPECT_TRUE(Shows("sp_UpAble"));
  }

  while (!josie->IsMaxLv()) josie->SetLevel(josie->level + 1);
  show(37);
  // At the highest level nothing is left to fill, so the count stands alone without a "/ need".
  EXPECT_THAT(player.Texts(), ElementsAre("C", "37", ToText(josie->level)));
}

TEST_F(CardUITest, AnItemShowsNothingButItsFace) {
  card->SetItem(Zez::Item(Zez::ItemType::Pitcher, 200036, 5));
  // Gold has no card face, so this second call must leave the pitcher's face as it was.
  card->SetItem(Zez::Item(Zez::ItemType::Gold, 0, 5));
  EXPECT_THAT(player.Texts(), ElementsAre("SP"));
  EXPECT_EQ(player.Find<Texture>("tx_GradeBG")->picture, Picture::Named("Texture/ThumbnailEtc/Thu_Card_Legend"));
  for (const char* part : {"ovr", "starGrade", "xpObj"}) EXPECT_FALSE(Shows(part)) << part;
}

TEST_F(CardUITest, ACardOnTourIsMarkedUnlessItIsAClubs) {
  UserData::Instance()->worldLeagueList = {New<WorldLeagueData>(New<Zez::WorldLeagueInfo>(
      Zez::WorldLeagueInfo{.State = Zez::WorldLeagueState::Rewardable, .DispatchPlayers = {Josie}}))};
  // A finished tour whose reward is still to be collected keeps its players marked.
  const Ref<UserPlayerData> josie = SampleCard(Josie);
  card->Setting(josie);
  EXPECT_TRUE(player.Sees("On Tour"));
  josie->isConfrontation = true;
  card->Setting(josie);
  EXPECT_THAT(player.Texts(), ElementsAre("C"));
}

TEST_F(CardUITest, AnOfferedCardIsLockedWhenTheRosterHasItsOwnerOrItsPlayer) {
  const auto deck = New<Zez::ConfrontationDeck>();
  // Owner 7 already has a player in the deck, and Josie is on the roster as DH. The first case
  // meets both conditions, which shows that the owner's message goes before the player's; owner 8
  // meets the second alone.
  deck->DefenderIds = {New<Zez::SuidBasicIdLevel>(7, 100001, 1)};
  *ConfrontationTeamManager::team = New<Zez::ConfrontationTeam>(Zez::ConfrontationTeam{.Deck = deck});
  ConfrontationTeamManager::basicIds->Set(Josie, PositionType::DH);
  card = CardUI::CreateConfrontation(UI().defaultTrans);

  struct Case {
    int64_t owner;
    int basicId;
    bool inRoster;
    std::vector<std::string> texts;
  };
  for (const Case& one : std::vector<Case>{{7, Josie, false, {"C", "Has a player at Catcher", "Otters"}},
                                           {8, Josie, false, {"C", "Already on the roster", "Otters"}},
                                           {7, Josie, true, {"C", "Otters"}},
                                           {0, 100002, false, {"1B", "Stand-In"}}}) {
    const Ref<UserPlayerData> offered = SampleCard(one.basicId);
    offered->isConfrontation = true;
    offered->suid = one.owner;
    offered->userNickname = "Otters";
    card->Setting(offered);
    card->SetConfrontation(one.inRoster);
    EXPECT_EQ(player.Texts(), one.texts);
  }
}

TEST_F(CardUITest, EachFullBarOfXpBecomesACopy) {
  card->Setting(SampleCard(Josie, {.count = 3, .xp = 50}));
  const Running gain = Gain(5, 30);
  RunSeconds(2.8f);  // 1.8 bars, and two pauses of half a second.
  EXPECT_NEAR(card->playerData->xp, 25, 6);
  ASSERT_TRUE(RunUntil([&] { return gain.IsDone(); }, 0.3f));
  RunFrames(2);

  // 50 XP fill the current bar, 100 the next, and 30 remain: 180 in all, with two copies and two
  // sounds on the way from 3 to 5.
  EXPECT_THAT(gained, ElementsAre(180));
  EXPECT_EQ(card->playerData->count, 5);
  EXPECT_EQ(card->playerData->xp, 30);
  EXPECT_EQ(std::ranges::count(heard, "Effect_XPGet_CardGenerate"), 2);
  EXPECT_TRUE(player.Sees("+180XP"));
}

TEST_F(CardUITest, NoGainEndsAtOnceAndASkipShowsTheResult) {
  card->Setting(SampleCard(Josie, {.xp = 50}));
  // The target equals what the card already has, so there is nothing to play. The callback still
  // has to come, with 0, for whoever waits on it.
  EXPECT_TRUE(Gain(1, 50).IsDone());
  EXPECT_THAT(gained, ElementsAre(0));

  // The delay of one second has not passed when the gain is stopped, so the XP is still 50. The
  // skip must then work out the amount itself: 50 to fill the bar and 10 beyond it make 60.
  const Running gain = Gain(2, 10, 1);
  RunSeconds(0.5f);
  EXPECT_EQ(card->playerData->xp, 50);
  gain.Stop();
  card->XpAniSkip(SampleCard(Josie, {.count = 2, .xp = 10}));
  EXPECT_EQ(player.Find<ProgressBar>("xpSlider")->Value(), 0.1f);
  EXPECT_TRUE(player.Sees("+60XP"));
}

TEST_F(CardUITest, AGainOutlivesItsCard) {
  card->Setting(SampleCard(Josie));
  const Running gain = Gain(2, 10);
  card->object->DestroyNow();
  // The widget is gone, but the task must reach its end and report the full 110, one bar of 100
  // and 10 more, or its caller would wait for ever.
  ASSERT_TRUE(RunUntil([&] { return gain.IsDone(); }));
  EXPECT_THAT(gained, ElementsAre(110));
}

TEST_F(CardUITest, AStatBarTakesItsColourFromTheValueAndItsLengthFromTheShare) {
  const auto bar = Make<StatBarUI>(Template::Parse("<StatBarUI style='StatBar'/>"), UI().defaultTrans);
  const Ref<Sprite> gauge = player.Find<Sprite>("sp_Gauge"), mask = player.Find<Sprite>("sp_GaugeMask");
  // The mask covers the unfilled part of 280 in whole numbers: at 99 of 200 that is 280 * 101 /
  // 200 = 141. Values outside the range are clamped. At 191 the remaining 12 is dropped and the
  // bar counts as full. The colour changes at 100, 130 and 150, whatever the maximum.
  const std::tuple<int, const char*, float> cases[] = {{-5, "Stat01", 280}, {99, "Stat01", 141}, {100, "Stat02", 140},
                                                       {129, "Stat02", 99}, {130, "Stat03", 98}, {149, "Stat03", 71},
                                                       {150, "Stat04", 70}, {191, "Stat04", 0},  {260, "Stat04", 0}};
  for (const auto& [value, image, covered] : cases) {
    bar->SetValue(value, 200);
    EXPECT_EQ(gauge->image, image) << value;
    EXPECT_EQ(mask->IsEnabled() ? mask->size.x : 0, covered) << value;
  }
}

}  // namespace
