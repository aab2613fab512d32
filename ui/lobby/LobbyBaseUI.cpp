#include "ui/lobby/LobbyBaseUI.h"

#include "app/lobby/LobbyController.h"
#include "core/ui/UIManager.h"
#include "engine/widgets/Tweens.h"
#include "ui/lobby/BasicBottomUI.h"
#include "ui/lobby/BasicTopUI.h"

namespace {

constexpr float FadeSeconds = 0.2f;

// A page that is opened alone has no lobby around it.
void SetTouchCover(bool flag) {
  if (Ref<LobbyController> lobby = LobbyController::Instance()) lobby->SetTouchCover(flag);
}

}  // namespace

KNOWN_TO_LAYOUTS(LobbyBaseUI)

void LobbyBaseUI::Show() {
  object->Show();
  Start(ShowAni(FadeSeconds));
}

void LobbyBaseUI::ShowDirect() {
  object->Show();
  Start(ShowAni(0));
}

// Below a popup there is nothing to see, and if that closes now, the page would flare up only to fade.
void LobbyBaseUI::Hide() { Start(HideAni(UIManager::Instance()->IsCovered() ? 0 : FadeSeconds)); }

void LobbyBaseUI::ShowAniEnd() {
  SetTouchCover(false);
  showEnd();  // It may begin the next change, which puts the cover up again.
}

Sequence LobbyBaseUI::ShowAni(float seconds) {
  SetTouchCover(true);
  for (const Ref<SceneObject>& fading : FadingObjects()) {
    TweenAlpha::Write(*fading, 0);
    TweenAlpha::Begin(fading, seconds, 1);
  }
  co_await Seconds(seconds);
  ShowAniEnd();
}

Sequence LobbyBaseUI::HideAni(float seconds) {
  SetTouchCover(true);
  for (const Ref<SceneObject>& fading : FadingObjects()) TweenAlpha::Begin(fading, seconds, 0);
  co_await Seconds(seconds);
  HideAniEnd();
  object->Hide();
}

std::vector<Ref<SceneObject>> LobbyBaseUI::FadingObjects() const {
  const Ref<LobbyController> lobby = LobbyController::Instance();
  if (!lobby) return {object};
  return {object, lobby->bottomUI->object, lobby->topUI->object};
}
