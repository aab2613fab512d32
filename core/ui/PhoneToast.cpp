/*
 * Shows one toast per App at a time. Show destroys the old toast, makes a new one and starts
 * Co_Pass on it, which waits, fades the plate and destroys its own object, 3.8 seconds in all.
 */
#include "core/ui/PhoneToast.h"

#include "engine/device/phone/System.h"
#include "engine/scene/App.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Tweens.h"

SCREEN(PhoneToast, Screen, WIDGETS(plate, lb_Text) SETTINGS(aroundText))

namespace {

PerApp<Ref<PhoneToast>> shownToast;

}  // namespace

void PhoneToast::Play() { Phone::System::Current().toastShown.Add({Nobody, Show}); }

void PhoneToast::Show(const std::string& text) {
  Ref<PhoneToast>& toast = *shownToast;
  if (toast) toast->object->Destroy();
  toast = Make<PhoneToast>(Template::Named("UI/Prefabs/PhoneToast"));
  toast->object->KeepAcrossScenes();
  toast->lb_Text->text = text;
  // Must follow the text, since the plate's size is measured from it.
  toast->plate->size = toast->lb_Text->PrintedSize() + toast->aroundText;
  toast->Start(toast->Co_Pass());
}

Sequence PhoneToast::Co_Pass() {
  constexpr float SecondsToRead = 3.5f, SecondsToFade = 0.3f;
  co_await RealSeconds(SecondsToRead);
  TweenAlpha::Begin(plate->object, SecondsToFade, 0);
  co_await RealSeconds(SecondsToFade);
  object->Destroy();
}
