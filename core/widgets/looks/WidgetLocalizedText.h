// Not called by the game: SetParams.
// These make the label on their object follow the language, whenever it is shown.
#pragma once

#include <string>
#include <vector>

#include "core/settings/FontFamily.h"
#include "engine/base/Format.h"
#include "engine/scene/Screen.h"

class Label;
enum class SysMessageType : int32_t;

// The font and its letter spacing. A label whose style names a face keeps that one.
class WidgetLocalizedFont : public Screen {
 public:
  virtual void Localize();

  FontFamily::FontType fontType = FontFamily::FontType::Main;
  bool setsSpacing = true;  // Not for text="@…": that label is spaced by its layout, as its neighbours are.

 protected:
  void Fill(Layout& layout) override;

 private:
  void OnShow() override { Localize(); }

  std::string givenFace;
};

// The text as well, until code writes another. A label gets one by naming a message: text="@Common_Notice".
class WidgetLocalizedText : public WidgetLocalizedFont {
 public:
  WidgetLocalizedText();

  void Localize() override;
  // For the message's placeholders, now and at every showing.
  void SetParams(std::vector<FormatArgument> arguments);

  SysMessageType sysMessageType;

 private:
  std::vector<FormatArgument> arg;
  std::optional<std::string> givenText;
};
