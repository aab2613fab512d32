// The card in its states, the lists of stats, and the show for a new card.
#include "engine/scene/Sample.h"
#include "match/character/CharacterManager.h"
#include "samples/Stage.h"
#include "samples/cards/SampleCard.h"
#include "tables/SysMessageTableHelper.h"
#include "ui/cards/CardUI.h"
#include "ui/cards/CardUpStatListUI.h"
#include "ui/cards/CharGetFlow.h"
#include "ui/cards/StatBarUI.h"
#include "ui/cards/UIModelView.h"

namespace {

// Show fills the large card, the grid, the offered cards and the bars in that order, because later
// steps read playerData that earlier ones have set. The widgets come from the layout, and the grid
// is addressed by fixed index, so layout and code must change together.
class CardUISample : public Screen {
 public:
  void Show() {
    large->Setting(SampleCard(100060, {.level = 12, .count = 3, .upgrade = 2, .star = 3, .xp = 40}));
    ShowCards();
    ShowOffered();
    // The stats are those of the large card, which must have been set by now.
    const auto stats = CardUpStatListUI::StatsOf(*large->playerData);
    for (int i = 0; i < std::ssize(bars); ++i) {
      bars[i]->SetStatName(SysMessageTableHelper::GetStatName(stats[i]));
      // The values climb by 32: 72, 104, 136, 168. A fifth bar would get 200 and pass the 170
      // given beside it.
      bars[i]->SetValue(72 + 32 * i, 170);
    }
    // Card 7 has the default growth, with a count of 1, so the gain reports a count of 2. Its
    // playerData exists only after ShowCards.
    const auto gained = New<Zez::PlayerXp>(Zez::PlayerXp{.CurrentXp = 30, .Count = cards[7]->playerData->count + 1});
    Start(cards[7]->PlayXpAni(gained, {}, 0.4f, 0));
  }

 private:
  void Fill(Layout& layout) override;

  void ShowCards() {
    // A row's place is the index of its card, and the switches below use the same indexes, so a
    // new row belongs at the end. Fields left out keep the defaults of CardGrowth: level 1, one
    // copy, no star. Level 0 and count 0 are there as edge cases.
    const std::pair<int, CardGrowth> shown[] = {
        {100009, {.count = 0}},
        {100025, {.level = 4, .count = 500, .star = 1, .xp = 20}},
        {200022, {.level = 9, .count = 6, .upgrade = 1, .star = 2}},
        {100050, {.level = 20, .count = 37, .upgrade = 3, .star = 5}},
        {200039, {.level = 0}},
        {100040, {.level = 7, .star = 4}},
        {200033, {}},
        {100064, {}},
        {100002, {.level = 3, .count = 2, .xp = 10}},
        {200012, {.level = 5, .count = 140, .star = 1}},
        {100044, {.level = 11, .count = 4, .upgrade = 2, .star = 3}},
        {100059, {.level = 16, .count = 12, .upgrade = 3, .star = 4}},
        {200036, {.level = 2, .star = 5}},
    };
    // Thirteen rows are written without a check, so the layout must supply at least thirteen
    // cards.
    for (size_t i = 0; i < std::size(shown); ++i) cards[i]->Setting(SampleCard(shown[i].first, shown[i].second));
    // The last card is filled from an item instead of from player data.
    cards.back()->SetItem(Zez::Item(Zez::ItemType::Batter, 100061, 1));
    cards[0]->SetNewIcon(true);
    cards[1]->SetRedAlert(true);
    cards[2]->UsingObjEnable(true);
    cards[3]->CurEffectEnable(true);
    cards[5]->CardGaugeEnable(false);
    cards[5]->BonusUISet(true);
    cards[6]->SetWorldLeagueOvrLock(true);
    cards[8]->UsingObjEnable(true);
    cards[10]->ChangeEffectEnable(true);
    cards[12]->SetNewIcon(true);
  }

  void ShowOffered() {
    for (int i = 0; i < std::ssize(offered); ++i) {
      // Each turn makes a card of its own, from 100045 upwards, so the changes below touch no
      // other widget.
      const Ref<UserPlayerData> card = SampleCard(100045 + i, {.level = 8, .star = 2});
      card->isConfrontation = true;
      card->suid = 1 - i;  // The second is a stand-in.
      card->userNickname = "River Otters";
      // The suid serves as the club position too: 1 for the first card and 0 for the second. A
      // third would get -1.
      card->clubPositionType = Zez::ClubPositionType(card->suid);
      // The owner's fields are filled in before the widget receives the card.
      offered[i]->Setting(card);
      offered[i]->SetXPEnable(false);
      offered[i]->SetConfrontation(true);
    }
  }

  Ref<CardUI> large;
  std::vector<Ref<CardUI>> cards, offered;
  std::vector<Ref<StatBarUI>> bars;
};

SCREEN(CardUISample, Screen, WIDGETS(large, cards, offered, bars))

class StatListsSample : public Screen {
 public:
  void Show() {
    // The same pitcher at two levels. The bonuses differ as well: Control has 9 only before, and
    // BallAngle has 9 only after, so one list holds both a loss and a gain.
    const auto before = SampleCard(200036, {.level = 4}).As<UserPitcherData>();
    const auto after = SampleCard(200036, {.level = 5}).As<UserPitcherData>();
    before->bonusStats->Control = 9;
    after->bonusStats->BallAngle = 9;
    lvUp->SetLvUpStats(*after, *before);
    // Back to level 4, the two cards differ only by their bonuses, which is what a reset compares.
    // The level-up list has to be filled before this, while the card is still at level 5.
    after->SetLevel(4);
    reset->SetResetStats(*after, *before);

    const auto batter = SampleCard(100050).As<UserBatterData>();
    batter->bonusStats->Power = 4;
    // A fresh card of the same id is the state before, so the bonus of 4 to Power is the whole
    // difference.
    upgrade->SetUpgradeStats(*batter, *SampleCard(100050));
    // The view is initialised, then given its model, and only then is the model's animation
    // started.
    modelView->Init(UIModelView::E_DEPTH::DEPTH1);
    modelView->ModelSet(batter);
    modelView->GetCharacterManager()->SuccessAniStart();
  }

 private:
  void Fill(Layout& layout) override;

  Ref<CardUpStatListUI> lvUp, upgrade, reset;
  Ref<UIModelView> modelView;
};

SCREEN(StatListsSample, Screen, WIDGETS(lvUp, upgrade, reset, modelView))

void PresentSampleCard(int basicId) {
  Stage::Start();
  CharGetFlow::Present(*SampleCard(basicId));
}

}  // namespace

SAMPLE(CardUI) {
  Stage::Start();
  Open<CardUISample>({.path = "Samples/CardWidgets", .layer = UIPanelName::Default})->Show();
}

SAMPLE(CardUpStatListUI) {
  Stage::Start();
  Open<StatListsSample>({.path = "Samples/StatLists", .layer = UIPanelName::Default})->Show();
}

SAMPLE(CharGetFlow) { PresentSampleCard(100064); }
SAMPLE(CharGetPitcher) { PresentSampleCard(200022); }
