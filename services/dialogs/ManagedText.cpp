#include "services/dialogs/ManagedText.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"

namespace Vastel {

SCREEN(ManagedText, Component, SETTINGS(stringTagString))

StringTag ManagedText::Tag() const {
  StringTag tag = StringTag::Max;
  FromText(stringTagString, tag);
  return tag;
}

void ManagedText::SetTag(StringTag tag) {
  Show(tag);
  stringTagString = ToText(tag);
}

void ManagedText::Show(StringTag tag) { object->Get<Label>()->text = TextManager::GetString(tag); }

}  // namespace Vastel
