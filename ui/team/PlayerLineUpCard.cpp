/*
 * Shows one player's card and decides whether to flash it as a change. It remembers an id between
 * calls, so the first fill never flashes.
 */
#include "ui/team/PlayerLineUpCard.h"

#include "model/cards/UserPlayerData.h"
#include "ui/cards/CardUI.h"

namespace {

bool CanGrow(const UserPlayerData& card) {
  return card.IsAbilityActiveAble() || card.SkillSlotActiveCheck(0) || card.SkillSlotActiveCheck(1) ||
         card.AbilityLvUpAble() || card.PromoteAbleCheck(true);
}

}  // namespace

SCREEN(PlayerLineUpCard, Screen, WIDGETS(cardUI, changeEffObj))

void PlayerLineUpCard::SetData(const Ref<UserPlayerData>& player, bool effectSet) {
  cardUI->Setting(player);
  cardUI->SetRedAlert(CanGrow(*player));

  const bool isFirst = beforePlayerId < 0;
  const bool hasChanged = !isFirst && effectSet && player->basicId != beforePlayerId;
  // Without effectSet a new player is not remembered: after 12, a silent 15 keeps 12, and the next
  // 15 with effectSet still flashes.
  if (isFirst || hasChanged) beforePlayerId = player->basicId;
  if (hasChanged) {
    changeEffObj->Reshow();
  } else {
    changeEffObj->Hide();
  }
}

void PlayerLineUpCard::SetPositionIcon(std::string text) { cardUI->PositionIconSet(std::move(text)); }
