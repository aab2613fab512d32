/*
 * Localize writes the font and text of the current language into the label, and runs again at
 * every showing. Both classes remember what they last wrote, and leave alone a face or text that
 * has since been changed by others.
 */
#include "core/widgets/looks/WidgetLocalizedText.h"

#include "engine/paint/Font.h"
#include "engine/widgets/Label.h"
#include "tables/SysMessageTable.h"

SCREEN(WidgetLocalizedFont, Screen, SETTINGS(fontType))

namespace {

bool BindMessage(Label& label, std::string_view name) {
  const Ref<WidgetLocalizedText> message = label.object->Add<WidgetLocalizedText>();
  if (!FromText(name, message->sysMessageType)) return false;
  // This must come before Localize, which reads it.
  message->setsSpacing = false;
  message->Localize();
  return true;
}

}  // namespace

AT_START(Label::RegisterTexts("", BindMessage))

void WidgetLocalizedFont::Localize() {
  const Ref<Label> label = object->Get<Label>();
  const std::string before = std::exchange(givenFace, FontFamily::LoadFonts(fontType).name);
  // A face that equals the one given last time is ours to replace; a different one came from
  // elsewhere and stays.
  if (label->face.empty() || label->face == before) label->face = givenFace;
  if (setsSpacing) FontFamily::SetSpaceX(label, fontType);
}

WidgetLocalizedText::WidgetLocalizedText() : sysMessageType(SysMessageType::Common_Unknown) {}

void WidgetLocalizedText::Localize() {
  WidgetLocalizedFont::Localize();
  std::string& text = object->Get<Label>()->text;
  if (givenText && text != givenText) return;
  givenText = text = FormatList({}, TextOf(sysMessageType), arg.data(), arg.size());
}

void WidgetLocalizedText::SetParams(std::vector<FormatArgument> arguments) {
  arg = std::move(arguments);
  // Without a remembered text, Localize writes even over one that other code has set.
  givenText.reset();
  Localize();
}
