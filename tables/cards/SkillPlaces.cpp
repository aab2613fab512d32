/*
 * Lists the skills that a card's slot can hold with what opens each, finds the next one for sale
 * and its price, and tells at which card level the slot itself opens. SkillPlacesOf makes the list
 * that NextSkillToBuy reads, and the skillOpenCount found there is what PriceOfSkillPlace expects.
 * Batters and pitchers keep their groups and prices in separate tables, so the functions first
 * settle which kind the card is. Slot 0 is offense or pitching, slot 1 utility or ball control.
 */
#include "tables/cards/SkillPlaces.h"

#include <algorithm>

#include "protocol/records/PlayerStatus.h"
#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/GrowthTables.h"
#include "tables/cards/SkillSlotTables.h"

// The places keep the order of the rows in the group table, on which NextSkillToBuy depends. An id
// that is neither a batter's nor a pitcher's gives an empty list.
std::vector<SkillPlace> SkillPlacesOf(int cardId, int slot, int upgrade,
                                      const List<Ref<Zez::PlayerSkillOpen>>& bought) {
  std::vector<SkillPlace> places;
  // Compares the slot as well as the place, because both slots count their places from 1. The card
  // is not compared, so the list must hold the purchases of this card alone.
  const auto isBought = [&](int openCount) {
    return std::ranges::any_of(bought, [&](const Ref<Zez::PlayerSkillOpen>& open) {
      return open->SlotIdx == slot && open->SkillOpenCount == openCount;
    });
  };
  // Generic because each of the four groups has a row type of its own; they share the two fields
  // read here.
  const auto add = [&](int rarity, const auto& group) {
    for (const auto& row : group) {
      const int openUpgrade = Tables().skillOpenCountSetTable.GetOpenCount(rarity, row->SkillOpenCount);
      // At upgrade 5, places that open at 0, 3 and 6 are open, open and closed, unless the third
      // was bought. A place without an opening row gets INT8_MAX from GetOpenCount, so buying is
      // what could open it.
      places.push_back({row->SkillBasicId, row->SkillOpenCount, openUpgrade,
                        upgrade >= openUpgrade || isBought(row->SkillOpenCount)});
    }
  };
  // Must come before the branches below, whose else would treat any other slot as slot 1.
  if (slot != 0 && slot != 1) return places;
  if (const auto batter = Tables().batterBasicTable[cardId]) {
    if (slot == 0) {
      add(batter->Rarity,
          Tables().batterPlayerSkillOffenseGroupTable.GetGropSkills(batter->BatterPlayerSkillOffenseGroupId));
    } else {
      add(batter->Rarity,
          Tables().batterPlayerSkillUtilityGroupTable.GetGropSkills(batter->BatterPlyerSkillUtilityGroupId));
    }
  } else if (const auto pitcher = Tables().pitcherBasicTable[cardId]) {
    if (slot == 0) {
      add(pitcher->Rarity,
          Tables().pitcherPlayerSkillPitchingGroupTable.GetGropSkills(pitcher->PitcherPlayerSkillPitchingGroupId));
    } else {
      add(pitcher->Rarity,
          Tables().pitcherPlayerSkillBallGroupTable.GetGropSkills(pitcher->PitcherPlayerSkillBallGroupId));
    }
  }
  return places;
}

// Takes the first closed place in list order, even if a later one is open: with open, closed, open
// it returns the second. An empty list gives -1 as well, like one that is fully open.
int NextSkillToBuy(const std::vector<SkillPlace>& places) {
  const auto closed = std::ranges::find(places, false, &SkillPlace::isOpen);
  return closed == places.end() ? -1 : closed->skillOpenCount;
}

// Needs the id of an existing card and a place that has a price row for the card's class and
// rarity; check both before calling, for instance by taking the place from NextSkillToBuy.
int PriceOfSkillPlace(int cardId, int skillOpenCount) {
  // Generic over table and card, as batters and pitchers have different types for both but the
  // same names for the fields used.
  const auto priceIn = [&](const auto& prices, const auto& card) {
    return prices.GetData(card->GetClass, card->Rarity, skillOpenCount)->SkillImmediatelyOpenValue;
  };
  if (const auto batter = Tables().batterBasicTable[cardId]) {
    return priceIn(Tables().batterSkillOpenCountSetTable, batter);
  }
  // An id that is not a batter's is taken to be a pitcher's.
  return priceIn(Tables().pitcherSkillOpenCountSetTable, Tables().pitcherBasicTable[cardId]);
}

// A 0 can also come from GetContentsOpenLv, when the table lacks the pair; that case is logged,
// while a slot or player type unknown here returns 0 silently.
int SkillSlotOpenLevel(PlayerType playerType, Rarity rarity, int slot) {
  using enum E_CONTENTS_OPEN_TYPE;
  // Keeps other slots from being read as slot 1 by the choices below.
  if (slot != 0 && slot != 1) return 0;
  if (playerType == PlayerType::Batter) {
    return Tables().contentsOpenTable.GetContentsOpenLv(slot == 0 ? OFFENSESKILL : UTILITYSKILL, rarity);
  }
  if (playerType == PlayerType::Pitcher) {
    return Tables().contentsOpenTable.GetContentsOpenLv(slot == 0 ? PITCHINGSKILL : BALLCONTROLLSKILL, rarity);
  }
  return 0;
}
