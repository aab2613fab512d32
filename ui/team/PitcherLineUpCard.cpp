/*
 * Draws a pitcher's card by letting the base card do its part first, then adding the pitch count
 * against its maximum.
 */
#include "ui/team/PitcherLineUpCard.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/cards/UserPitcherData.h"

SCREEN(PitcherLineUpCard, PlayerLineUpCard, WIDGETS(lb_BallCount) OPTIONAL(currentRotateObj))

void PitcherLineUpCard::SetData(const Ref<UserPlayerData>& player, bool effectSet) {
  PlayerLineUpCard::SetData(player, effectSet);
  const auto pitcher = player.As<UserPitcherData>();
  lb_BallCount->text = Format("{0}/{1}", pitcher->pitchAbleCount, pitcher->GetBallCountMax());
}

void PitcherLineUpCard::SetRotateUI(bool active) {
  // The page calls this for relievers too, so a missing mark is simply passed over.
  if (currentRotateObj) currentRotateObj->SetActive(active);
}
