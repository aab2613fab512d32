/*
 * Keeps the state, shows it by switching parts on and off, and tells of changes. A tap on a
 * grouped toggle can only turn it on.
 */
#include "engine/widgets/Toggle.h"

#include "engine/scene/Layout.h"

COMPONENT("toggle", Toggle, Button,
  SETTINGS(on, group)
  if (layout.Element()) { OPTIONAL(whenOn, whenOff) })

void Toggle::SetOn(bool value) {
  if (on == value) return;
  on = value;
  ShowState();
  if (on && !group.empty() && object->Parent()) TurnOthersOff();
  // Comes last, so the others in the group have already told that they are off.
  changed(value);
}

void Toggle::Tap() {
  SetOn(!on || !group.empty());
  Button::Tap();
}

void Toggle::Release() {
  changed.Clear();
  Button::Release();
}

void Toggle::ShowState() {
  for (const Ref<SceneObject>& part : whenOn) {
    if (part) part->SetActive(on);
  }
  for (const Ref<SceneObject>& part : whenOff) {
    if (part) part->SetActive(!on);
  }
}

void Toggle::TurnOthersOff() {
  // A copy, since listeners may change the children meanwhile.
  for (const Ref<SceneObject>& sibling : std::vector(object->Parent()->Children())) {
    Ref<Toggle> other = sibling->Get<Toggle>();
    if (other && other.Get() != this && other->group == group) other->SetOn(false);
  }
}
