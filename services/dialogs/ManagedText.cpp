/*
 * Hooks into the label loader at start: a text name with the prefix "Sdk." gets a ManagedText
 * component, which looks the tag's text up and writes it into the label.
 */
#include "services/dialogs/ManagedText.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"

namespace Vastel {

namespace {

bool BindTag(Label& label, std::string_view name) {
  StringTag tag{};
  // An unknown name adds no component and is reported as not bound.
  if (!FromText(name, tag)) return false;
  label.object->Add<ManagedText>()->SetTag(tag);
  return true;
}

}  // namespace

AT_START(Label::RegisterTexts("Sdk.", BindTag))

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
