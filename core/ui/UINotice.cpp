/*
 * Shows the latest notice until its time is up or it is closed. SetNotice filters the answers and
 * stores the notice with its remaining time; NoticeSetActive fills the widgets from these and
 * starts the countdown, whose end calls CloseClk.
 */
#include "core/ui/UINotice.h"

#include "core/RemainTime.h"
#include "core/common/Countdowns.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Tween.h"

SCREEN(UINotice, Screen,
  WIDGETS(normalObj, emergencyObj, btn_Close, lb_Normal_Title, lb_Emergency_Title, lb_Message, lb_Time, scaleTween)
  EVENTS(CloseClk))

void UINotice::SetNotice(const Ref<ZezGame::AliveRes>& res) {
  // A Seq of 0 is never shown. The stored notice outlives closing, so the same Seq does not bring
  // the banner back, while a different one replaces it.
  if (res->Seq == 0 || CurrentNoticeExist(res) || res->RemainedTime <= TimeSpan::Zero()) return;
  aliveRes = res;
  remainTime = New<RemainTime>(res->RemainedTime);
  btn_Close->SetActive(res->Type != Zez::BannerType::Urgent);
  NoticeSetActive(true);
}

bool UINotice::CurrentNoticeExist(const Ref<ZezGame::AliveRes>& res) const {
  return aliveRes && aliveRes->Seq == res->Seq;
}

void UINotice::NoticeSetActive(bool active) {
  object->SetActive(active);
  // Showing needs aliveRes and remainTime, so SetNotice sets both first.
  if (!active) return;
  bool normal = aliveRes->Type == Zez::BannerType::Normal;
  normalObj->SetActive(normal);
  emergencyObj->SetActive(!normal);
  (normal ? lb_Normal_Title : lb_Emergency_Title)->text = aliveRes->Title;
  lb_Message->text = aliveRes->Message;
  Restart(timeSequence, Common::Co_RemainTime(lb_Time, remainTime, SysMessageType{}, {this, &UINotice::CloseClk}));
  scaleTween->Replay();
}
