// The list from which a card is picked: its order, its marks and its taps.
#include "core/ui/Open.h"
#include "core/widgets/scroll/ReuseScrollView.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Sprite.h"
#include "model/team/WorldLeagueData.h"
#include "samples/cards/SampleCard.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "tables/cards/SkillTables.h"
#include "tests/support/LobbyTest.h"
#include "ui/cards/CardUI.h"
#include "ui/players/PlayerListUI.h"
#include "ui/players/SkillIConUI.h"

using testing::ElementsAre;

namespace {

using Cards = List<Ref<UserPlayerData>>;

// Fixture with one PlayerListUI per test. Tests hand cards to Show and then look at two results:
// the order of the list they passed in, and the CardUI cells that stand in the scene. GoogleTest
// builds a new fixture for each test, so a callback or sort mode set on the list does not reach
// the next one.
class PlayerListTest : public RichLobbyTest {
 protected:
  // Takes a const reference, yet the caller's cards come back sorted, so indices into them mean
  // display order after this call. The frames after SetCardList let the cells follow before a test
  // searches for them.
  void Show(const Cards& cards, bool init = true) {
    list->SetCardList(cards, init);
    RunFrames();
  }
  static std::vector<int> IdsOf(const Cards& cards) {
    std::vector<int> ids;
    for (const auto& card : cards) ids.push_back(card->basicId);
    return ids;
  }
  // Null when no cell in the scene carries the card, for instance because it is scrolled out of
  // view. Tests use that as a yes or no, but whoever dereferences the result must pick a card that
  // is in view.
  Ref<CardUI> Shown(int basicId) const {
    const auto cells = Scenes::Current().FindAll<CardUI>();
    const auto found = std::ranges::find(cells, basicId, [](const auto& cell) { return cell->playerData->basicId; });
    return found == cells.end() ? nullptr : *found;
  }

  Ref<PlayerListUI> list = Open<PlayerListUI>();
};

TEST_F(PlayerListTest, OwnedCardsComeFirstThenTheBest) {
  const auto unowned = SampleCard(100064, {.level = 0}), weak = SampleCard(100009),
             good = SampleCard(100050, {.level = 20});
  // The clone ties with weak, so the expected order also demands that equal cards keep the order
  // in which they were given.
  const auto twin = weak->Clone();
  const Cards cards{unowned, weak, twin, good};
  Show(cards);
  EXPECT_THAT(cards, ElementsAre(good, weak, twin, unowned)) << "the caller's list, and equals as they were";
  // Three of four: the card of level 0 is listed but not counted as owned.
  EXPECT_TRUE(player.Sees("Players 3/4"));

  Show({});
  EXPECT_TRUE(player.Sees("Players 0/0"));
  EXPECT_TRUE(player.Sees("No players to choose yet"));
}

TEST_F(PlayerListTest, ItStaysWhereItWasScrolledToUntilThereAreMoreOrFewerCards) {
  const auto all = User().team->AllPlayers();
  const Cards cards = Cards::From(all);
  Show(cards);
  // Read after Show, when index 0 is the top of the sorted list. The team must hold more cards
  // than fit on the screen, or the best card would still be found after the scroll to the end.
  const int best = cards[0]->basicId, last = cards[cards.Count() - 1]->basicId;
  player.Find<CustomReuseScroll::ReuseScrollView>("reuseView")->MoveScrollFromIdx(cards.Count() - 1, false);
  RunFrames();
  // A new list with the same number of cards and init false, as in a refresh: the view must stay
  // at its end.
  Show(Cards::From(all), false);
  EXPECT_TRUE(Shown(last));
  EXPECT_FALSE(Shown(best));

  // Each count differs from the one before, beginning from a view scrolled to the end. A scroll
  // offset left over from the longer list would leave fewer cells than cards.
  for (const int count : {2, 0, 3}) {
    Show(Cards::From(std::span(all).first(count)), false);
    EXPECT_EQ(std::ssize(Scenes::Current().FindAll<CardUI>()), count);
  }
}

TEST_F(PlayerListTest, APieceBringsThoseItCanPromoteToTheTop) {
  const auto legend = SampleCard(100064, {.level = 12, .upgrade = 2, .star = 4});
  const auto next = SampleCard(100009, {.level = 12, .upgrade = 2, .star = 1});
  const auto tooYoung = SampleCard(100025, {.level = 1, .star = 1});
  // Set before Show, since the sorting happens when the cards are handed over. With a piece of
  // grade 2, the card of star 1 and level 12 goes first. The other card of star 1 has only level
  // 1, and legend is already at star 4.
  list->SetStarPiecePlayerListSort(New<QuintaroTable::StarPiece>(QuintaroTable::StarPiece{.StarGrade = 2}));
  const Cards cards{tooYoung, legend, next};
  Show(cards);
  EXPECT_EQ(cards[0], next);
  EXPECT_EQ(cards[1], legend);
}

TEST_F(PlayerListTest, ATapPicksTheCardUnderIt) {
  int picked = 0;
  list->SetCallBack({Nobody, [&](const Ref<UserPlayerData>& card) { picked = card->basicId; }});
  const Cards cards = Cards::From(User().team->AllPlayers());
  Show(cards);
  // The fifth card of the sorted order must lie within the first screen, as Shown would otherwise
  // give null.
  player.Tap(Shown(cards[4]->basicId)->object);
  EXPECT_EQ(picked, cards[4]->basicId);
}

TEST_F(PlayerListTest, MarksFollowTheAccount) {
  const auto card = User().team->GetCurrentStartPitcher();
  // Level 20 with an inactive unique skill raises the red alert, while the place as current
  // starter gives the mark for cards in use.
  card->UniqueSkillActive = false;
  card->SetLevel(20);
  Show({card});
  // Looks the cell up again at each call, so it stays valid if a notification rebuilds the cells.
  const auto shows = [&](const char* mark) { return Shown(card->basicId)->object->FindBelow(mark)->IsShown(); };
  EXPECT_TRUE(shows("usingObj"));
  EXPECT_TRUE(shows("redAlertObject"));
  EXPECT_FALSE(shows("newIconObject"));

  // The list is not set again here; the notification alone must refresh the marks. The new mark
  // then takes the place of the red alert, although the skill is still inactive.
  User().newPlayerList = {card->basicId};
  Lobby().playerCardUpdate.Notify();
  EXPECT_TRUE(shows("newIconObject"));
  EXPECT_FALSE(shows("redAlertObject"));
}

TEST_F(PlayerListTest, ASkillSlotTellsWhatItNeeds) {
  const auto slot = Make<SkillIConUI>(Template::Parse("<SkillIConUI style='SkillSlot'/>"), UI().popupTrans);
  const auto card = SampleCard(100025, {.level = 1});
  int taps = 0;
  const Action<int> tapped{Nobody, [&](int index) { taps += 1 + index; }};
  slot->SetSkillInfoIcon(card, 1, tapped);
  EXPECT_TRUE(player.Sees("Lv."));

  // The same card object grows from level 1 to 20, and the slot is told again. The level
  // requirement must go and the sign for something new must come on.
  card->SetLevel(20);
  slot->SetSkillInfoIcon(card, 1, tapped);
  EXPECT_FALSE(player.Sees("Lv."));
  EXPECT_TRUE(slot->object->FindBelow("sp_New")->Get<Sprite>()->IsEnabled());
}

}  // namespace
