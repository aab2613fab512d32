/*
 * Plays a team's daily upkeep by tapping through the user interface: choosing the line-up, growing
 * cards, teaching skills, spending tickets and feeding spare cards. Decisions are read from the
 * model, while changes are made through buttons. OpenCard starts from the screen that shows
 * btn_Team, so the methods that visit several cards call GoHome before opening the next one.
 */
#include "app/common/Prices.h"
#include "engine/base/Format.h"
#include "model/account/MoneyManage.h"
#include "model/cards/UserPlayerData.h"
#include "model/team/UserTeamData.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "tests/app/month/Regular.h"
#include "ui/cards/CardUI.h"
#include "ui/charging/XpChargePlayerCard.h"

namespace {

constexpr int PriceOfASkill = 300;
constexpr int MostSteps = 60;  // Of one card in a day.

// Tells whether one more step is affordable now. A card at the upgrade stage pays what the table
// asks for its next upgrade, and no table entry means no further step. Otherwise a level costs
// both copies of the card and Gold.
bool CanGrow(const UserPlayerData& card) {
  if (card.IsDispatching()) return false;
  if (card.IsUpgradeStat()) {
    const auto step = Tables().upgradeTable.GetUpgradeStep(+card.rarity, card.upgrade + 1);
    return step && UserData::Instance()->PriceValueCheck(Zez::PriceType(step->ItemType), step->ItemCount);
  }
  return !card.IsMaxLv() && card.count >= card.NextLevelUpNeedCard() &&
         UserData::Instance()->PriceValueCheck(Zez::PriceType::Gold, card.NextLevelUpNeedMoney());
}

}  // namespace

// Batters come first in batting order, then pitchers. The result is a separate vector, so callers
// can loop over it while their taps change the team.
std::vector<Ref<UserPlayerData>> Regular::LineUp() {
  const UserTeamData& team = *User().team;
  std::vector<Ref<UserPlayerData>> cards;
  for (const int id : team.GetCurrentDeck()->battingOrder) cards.push_back(team.GetPlayerData(id));
  for (const int id : team.GetCurrentDeck()->Pitchers()) cards.push_back(team.GetPlayerData(id));
  return cards;
}

void Regular::ChooseTheLineUp() {
  Tap("btn_Team");
  // Remembered before the loop so that whatever btn_Auto opens can be closed again before the next
  // tab is tapped.
  const Ref<SceneObject> page = game->TopPopup();
  for (const char* tab : {"Batters", "Pitchers"}) {
    Hand().TapText(tab);
    game->Run(0.5f);
    Tap("btn_Auto");
    Settle();
    BackTo(page);
  }
}

void Regular::OpenCard(const UserPlayerData& card) {
  Tap("btn_Team");
  Hand().TapText(card.IsPitcher() ? "Pitchers" : "Batters");
  game->Run(0.5f);
  // Hidden cells are skipped because only visible ones can be tapped. The match is by basicId, and
  // a cell that refuses the tap does not end the search.
  for (const Ref<CardUI>& cell : game->TopPopup()->GetAllBelow<CardUI>(SceneObject::Hidden::Skip)) {
    if (cell->playerData && cell->playerData->basicId == card.basicId && Try(cell->object)) return;
  }
  Fail("No card of " + card.name());
}

// The slots share one name, so the first one found leads to the parent, where the slot is picked
// by its index from 0.
Ref<SceneObject> Regular::SkillSlot(int slot) {
  return ChildNamed(game->TopPopup()->FindBelow("skillUIList")->Parent(), "skillUIList", slot);
}

void Regular::GrowCards() {
  for (const Ref<UserPlayerData>& card : LineUp()) {
    if (!CanGrow(*card) && !card->PromoteAbleCheck(true)) continue;
    Grow(*card);
    GoHome();
  }
}

void Regular::Grow(const UserPlayerData& card) {
  OpenCard(card);
  Tap("leftInfoParent/UpBtn");
  const Ref<SceneObject> page = game->TopPopup();
  // The card is read anew before each step, so Settle has to last until the model has taken in the
  // last tap. The bound turns taps without effect into a failure instead of an endless loop.
  for (int steps = 0; CanGrow(card); ++steps) {
    if (steps > MostSteps) Fail(card.name() + " does not grow");
    if (card.IsUpgradeStat()) Try("upgradePage/clovers/btn_Max");
    Tap(card.IsUpgradeStat() ? "upgradePage/btn_Upgrade" : "lvupPage/btn_Up");
    Settle();
    BackTo(page);
  }
  if (!card.PromoteAbleCheck(true) || !Try("btn_Promote")) return;
  Try("PromotePopupUI/btn_Max");
  Try("PromotePopupUI/btn_Upgrade");
  Try("PromoteNoticePopupUI/btn_Promote");
}

void Regular::TeachSkills() {
  for (const Ref<UserPlayerData>& card : LineUp()) {
    if (card->IsDispatching()) continue;
    for (int slot = 0; slot < 2; ++slot) {
      // Gold is read again for each slot: with 500, a first request at 300 leaves 200 and the
      // second slot is passed over.
      if (!card->SkillSlotActiveCheck(slot) || Gold() < PriceOfASkill) continue;
      OpenCard(*card);
      Try(SkillSlot(slot));
      Try("btn_Request");
      GoHome();
    }
    if (!card->IsAbilityActiveAble() && !(card->UniqueSkillActive && card->AbilityLvUpAble())) continue;
    OpenCard(*card);
    Tap("leftInfoParent/btn_Ability");
    // Levelling up is tried only when there is no activation to tap.
    if (!Try("leftInfoParent/btn_Active")) Try("leftInfoParent/btn_LevelUp");
    GoHome();
  }
}

// For other bonus points on the captain, and another skill on whom it costs least.
void Regular::SpendTickets() {
  const Ref<UserPlayerData> captain = User().team->GetMainChar();
  if (User().ResetTicket() > 0 && captain->upgrade >= 2 && !captain->IsDispatching()) {
    OpenCard(*captain);
    Tap("leftInfoParent/UpBtn");
    if (Try("btn_Reset")) Try("btn_TicketReset");
    GoHome();
  }
  // Equal rarities give the earliest card in the line-up, which must not be empty. The result is a
  // copy, so it outlives the temporary vector.
  const Ref<UserPlayerData> plainest = std::ranges::min(LineUp(), {}, &UserPlayerData::rarity);
  if (User().SkillChangeTicket() > 0 && plainest->GetActiveSkillFromSlot(0)) {
    OpenCard(*plainest);
    Try(SkillSlot(0));
    Try("skillInfo/btn_Change");
    Try("btn_Ticket");
  }
}

// Once nobody in the line-up is a Normal card, those are worth more as XP for the rarest.
void Regular::TrainWithSpareCards() {
  constexpr int GoldToKeep = 6000;
  const auto lineUp = LineUp();
  if (std::ranges::count(lineUp, Rarity::Normal, &UserPlayerData::rarity) > 0 || Gold() < GoldToKeep) return;
  OpenCard(*std::ranges::max(lineUp, {}, &UserPlayerData::rarity));
  Tap("leftInfoParent/UpBtn");
  if (!Try("btn_Charge")) return;
  const auto spares = game->TopPopup()->GetAllBelow<XpChargePlayerCard>(SceneObject::Hidden::Skip);
  if (spares.empty()) return;
  Try(spares.front()->object);
  Try("btn_Apply");
  Try("XpChargePopupUI/btn_Charge");
}
