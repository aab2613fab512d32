#include "core/ui/AlertUI.h"

#include "core/ui/PopupBase.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Finally.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TouchArea.h"

SCREEN(AlertUI, Screen, WIDGETS(msg, boxCollider))
SCREEN_PATH(AlertUI, "UI/Prefabs/CommonModalPopupUI")

void AlertUI::View(std::string_view text, float duration, bool colliderSet) {
  msg->text = text;
  boxCollider->SetEnabled(colliderSet);
  object->Reshow();  // Which also ends the wait of the text before.
  if (duration > 0) Start(Proc(duration));
}

void AlertUI::ViewTimeStop(std::string_view text, float duration, bool colliderSet) {
  object->Get<PopupBase>()->SetBackKeyAction(BackKeyAction::None);
  View(text, 0, colliderSet);
  if (duration > 0) Start(ProcRealtime(duration));
}

Sequence AlertUI::Proc(float duration) {
  co_await Seconds(duration);
  Hide();
}

Sequence AlertUI::ProcRealtime(float duration) {
  Clock::Current().timeScale = 0;
  Finally resume([] { Clock::Current().timeScale = 1; });
  co_await RealSeconds(duration);
  object->Destroy();
}
