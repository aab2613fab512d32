/*
 * Shows how many pitches a pitcher has left out of the maximum, on the recover button while some
 * are missing and on a plain object otherwise. SetUI is also handed to the recovery popup as its
 * callback, so the same path redraws the count afterwards.
 */
#include "ui/players/PitcherBallCountUI.h"

#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/cards/UserPitcherData.h"
#include "ui/league/PitcherRecoverPop.h"

SCREEN(PitcherBallCountUI, Screen,
  WIDGETS(btn_Recover, lb_btnNum, defaultObj, lb_defaultNum)
  EVENTS(RecoverBtnClk))

void PitcherBallCountUI::SetUI(Ref<UserPitcherData> pitcher) {
  pitcherData = pitcher;
  const int left = pitcher->pitchAbleCount, max = pitcher->GetBallCountMax();
  const bool canRecover = left < max && !pitcher->isConfrontation;  // A club's card may be somebody else's.
  // A card that is not the player's own shows neither object.
  btn_Recover->SetActive(pitcher->IsOwn() && canRecover);
  defaultObj->SetActive(pitcher->IsOwn() && !canRecover);
  lb_btnNum->text = lb_defaultNum->text = Format("{0}/{1}", left, max);
  lb_btnNum->color = GetLabelColorFromBallCnt(left, max);
}

Color PitcherBallCountUI::GetLabelColorFromBallCnt(int current, int max) {
  // Rounded down, so 69 of 99 counts as 69 and takes the middle color. A maximum of zero counts as
  // 0 percent.
  const int percent = max > 0 ? current * 100 / max : 0;
  if (percent > 69) return {0.9960784f, 0.9647059f, 0.3215686f};
  if (percent >= 30) return {1, 0.5329642f, 0.04245281f};
  return {1, 0.1933962f, 0.1933962f};
}

void PitcherBallCountUI::RecoverBtnClk() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<PitcherRecoverPop>()->SetPop(pitcherData, {this, &PitcherBallCountUI::SetUI});
}
