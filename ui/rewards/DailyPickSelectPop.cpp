/*
 * Confirms the pick of one card and then plays its XP gain in the same popup. SetPop must come
 * first, as it stores the card and callback that both buttons use. UpAniStart is called once the
 * gain is known; it removes the offer and starts the animation, and EndAnimation tells the lobby
 * and lets the popup go.
 */
#include "ui/rewards/DailyPickSelectPop.h"

#include "app/common/Prices.h"
#include "app/lobby/NotifyLobby.h"
#include "core/AudioManager.h"
#include "core/ui/PopupBase.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/world/Animator.h"
#include "model/account/UserData.h"
#include "model/cards/UserPlayerData.h"
#include "model/progress/Attendance.h"
#include "protocol/records/PlayerStatus.h"
#include "ui/cards/CardUI.h"

namespace {

constexpr float SecondsBeforeXp = 0.5f, SecondsForAFullBar = 1, SecondsAfterXp = 1;
constexpr int MostBarsShown = 10;  // Whatever the answer says, for the popup cannot be closed meanwhile.

const ZezGame::AttendanceCheckRes& TodaysPick() { return *UserData::Instance()->userAttendance->AttendanceData; }

// An advert that is on its way has the pick.
bool CanPickNow() { return TodaysPick().IsDailyPickAble && !AdMediationClient::Instance()->adShowing; }

}  // namespace

SCREEN(DailyPickSelectPop, Screen,
  WIDGETS(cardUI, lb_Name, lb_Xp, lb_AdXp, offerObj, anim)
  EVENTS(OnClickButton, OnClickADButton))
SCREEN_PATH(DailyPickSelectPop, "UI/Prefabs/rewards/DailyPickPlayerPopupUI")

void DailyPickSelectPop::SetPop(const Ref<UserPlayerData>& playerData, Action<Ref<UserPlayerData>, bool> call) {
  offerGuard.Raise();
  targetPlayer = playerData;
  clkEvnet = std::move(call);
  cardUI->Setting(playerData);
  cardUI->SetDispatchOff();
  lb_Name->text = playerData->name();
  lb_Xp->text = Format("+{0}XP", TodaysPick().DailyPickXp);
  lb_AdXp->text = Format("+{0}XP", TodaysPick().DailyPickAdXp);
}

void DailyPickSelectPop::OnClickButton() {
  // While the guard is up the tap is dropped before the sound, as if it had not happened.
  if (offerGuard.IsUp()) return;
  AudioManager::Instance()->PlayUINormalClk();
  // Tested at the tap, since the pick can be spent or an advert can start after the popup has
  // opened.
  if (CanPickNow()) clkEvnet(targetPlayer, false);
}

void DailyPickSelectPop::OnClickADButton() {
  if (offerGuard.IsUp()) return;
  AudioManager::Instance()->PlayUINormalClk();
  if (!CanPickNow()) return;
  // Nothing is requested at the tap itself; the pick goes out when ShowAd runs this callback.
  Common::ShowAd(AdMediationClient::AdType::dailypick, {this, [this] { clkEvnet(targetPlayer, true); }});
}

void DailyPickSelectPop::UpAniStart(const Ref<UserPlayerData>& before, const Ref<Zez::PlayerXp>& xpData) {
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_XpGet");
  // Limits the animation to ten steps of the count: from 3 to 40 it starts at 30, while from 35 to
  // 40 it starts at 35. This writes to the clone, so the user's own card keeps its count.
  before->count = std::max(before->count, xpData->Count - MostBarsShown);
  cardUI->Setting(before);
  cardUI->SetDispatchOff();
  Start(cardUI->PlayXpAni(xpData, Action<Ref<Zez::PlayerXp>>{this, &DailyPickSelectPop::EndAnimation},
                          SecondsForAFullBar, SecondsBeforeXp));
  anim->Play("XpUp");
  // Closed early, it would never tell the lobby of the card's change.
  offerObj->Hide();
  object->Get<PopupBase>()->SetBackKeyAction(BackKeyAction::None);
}

void DailyPickSelectPop::EndAnimation(Ref<Zez::PlayerXp>) {
  object->DestroyAfter(SecondsAfterXp);
  // Told as soon as the animation is over, while the popup stays for another second.
  NotifyLobby(&LobbyController::playerCardUpdate);
}
