#include "core/ui/PopupBase.h"

#include "core/common/Click.h"
#include "core/settings/GameState.h"
#include "core/ui/UIManager.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Panel.h"

namespace {

constexpr float OpeningSeconds = 0.5f;

}  // namespace

SCREEN(PopupBase, Component,
  layout.Set("back", backKeyActionType);
  layout.Set("onBack", layoutEvent);
  if (layout.Element()) backKeyAction = layoutEvent;)

void PopupBase::SetBackKeyAction(BackKeyAction type, Action<> callback) {
  backKeyActionType = type;
  backKeyAction = std::move(callback);
}

void PopupBase::SetPopupBackAlpha(float alpha) { popupBack->Get<Panel>()->alpha = alpha; }

// While the popup opens, its cover waits outside, so as not to scale and fade with it.
void PopupBase::OnStart() {
  hasStarted = true;
  coverGuard.Raise();
  if (!popupBack) return;
  TransformExtensions::SetParentInit(popupBack, UIManager::Instance()->object);
  Common::ClickEvent(popupBack, {this, &PopupBase::OnClickPopupBack});
  Start(ActivObject(OpeningSeconds));
}

Sequence PopupBase::ActivObject(float delay) {
  co_await Seconds(delay);
  TakeCoverBack();
  UIManager::Instance()->SetPanelDepth(UIPanelName::Popup);
}

// Hiding ends the wait, and the cover would stay over the screen for good.
void PopupBase::OnHide() { TakeCoverBack(); }

void PopupBase::TakeCoverBack() {
  if (popupBack && popupBack->Parent() != object) TransformExtensions::SetParentInit(popupBack, object);
}

void PopupBase::OnClickPopupBack() {
  bool closes = backKeyActionType == BackKeyAction::Destory || backKeyActionType == BackKeyAction::OnlyClickDestroy;
  if (closes && !coverGuard.IsUp()) object->Destroy();
}

void PopupBase::OnClickBack() {
  // An answer has opened it in this very frame, and its screen has not yet said what the key may do.
  if (!hasStarted) return;
  using enum BackKeyAction;
  const BackKeyAction type = backKeyActionType;
  if (type == OnlyClickDestroy || type == None) return;
  const bool inMatch = *currentGameState == GameState::InGame;
  if (inMatch || type == Destory) object->Destroy();
  if (inMatch || type == Callback) backKeyAction();
}

void PopupBase::OnDestroy() {
  if (App::Current().IsClosing()) return;
  destroyAction.Take()();  // First, since it may lead to what is then awaited.
  const bool wasSeen = hasStarted && object->IsActive() && !Scenes::Current().IsEnding();
  if (popupBack && wasSeen && UIManager::IsValidInstance()) UIManager::Instance()->LeaveCover(*popupBack);
}
