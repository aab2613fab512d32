// The season pass, some way up.
#include "app/lobby/LobbyController.h"
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "model/progress/UserSuperPassData.h"
#include "samples/Stage.h"
#include "ui/pass/SuperPassBuyPopup.h"
#include "ui/pass/SuperPassHelpPopup.h"

namespace {

void OpenPass(int tier, bool isPremium) {
  Stage::StartInLobby();
  ZezGame::SuperPassStateGetRes& state = *UserData::Instance()->superPassData->state;
  state.CurrentTier = tier;
  state.CurrentPoint = UserData::Instance()->superPassData->GetPassPointFromTier(tier) + 6;
  state.IsSpecialActive = isPremium;
  for (int i = 0; i < tier - 1; ++i) state.IsRewardedFree[i] = state.IsRewardedSpecial[i] = true;
  LobbyController::Instance()->ChangePage(LobbyController::Page::SuperPass);
}

}  // namespace

SAMPLE(SuperPassPage) { OpenPass(3, false); }
SAMPLE(PremiumPass) { OpenPass(12, true); }
SAMPLE(FullPass) { OpenPass(19, true); }
SAMPLE(PassAfterItsSeason) {
  OpenPass(12, false);
  UserData::Instance()->superPassData->seasonRemainTime->SetTime({});
  LobbyController::Instance()->superPassUpdate.Notify();
}
SAMPLE(SuperPassBuyPopup) {
  Stage::StartInLobby();
  Open<SuperPassBuyPopup>();
}
SAMPLE(SuperPassHelpPopup) {
  Stage::StartInLobby();
  Open<SuperPassHelpPopup>();
}
