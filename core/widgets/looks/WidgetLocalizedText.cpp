#include "core/widgets/looks/WidgetLocalizedText.h"

#include "engine/paint/Font.h"
#include "engine/widgets/Label.h"
#include "tables/SysMessageTable.h"

SCREEN(WidgetLocalizedFont, Screen, SETTINGS(fontType))
SCREEN(WidgetLocalizedText, WidgetLocalizedFont, SETTINGS(sysMessageType))

std::vector<Ref<Label>> WidgetLocalizedFont::Labels() const {
  Ref<Label> own = object->Get<Label>();
  return own ? std::vector{own} : object->GetAllBelow<Label>();
}

void WidgetLocalizedFont::Localize() {
  const std::string before = std::exchange(givenFace, FontFamily::LoadFonts(fontType).name);
  for (const Ref<Label>& label : Labels()) {
    if (label->face.empty() || label->face == before) label->face = givenFace;
    FontFamily::SetSpaceX(label, fontType);
  }
}

WidgetLocalizedText::WidgetLocalizedText() : sysMessageType(SysMessageType::Common_Unknown) {}

void WidgetLocalizedText::Localize() {
  WidgetLocalizedFont::Localize();
  std::string text = FormatList({}, SysMessageTable::GetSysMessage(sysMessageType), arg.data(), arg.size());
  for (const Ref<Label>& label : Labels()) label->text = text;
}

void WidgetLocalizedText::SetParams(std::vector<FormatArgument> arguments) {
  arg = std::move(arguments);
  Localize();
}
