// These make a label follow the language, whenever it is shown. On an object without a label, such as a button, they
// serve the labels below it.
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

 protected:
  void Fill(Layout& layout) override;
  std::vector<Ref<Label>> Labels() const;

 private:
  void OnShow() override { Localize(); }

  std::string givenFace;
};

// The text as well.
class WidgetLocalizedText : public WidgetLocalizedFont {
 public:
  WidgetLocalizedText();

  void Localize() override;
  // For the message's placeholders, now and at every showing.
  void SetParams(std::vector<FormatArgument> arguments);

  SysMessageType sysMessageType;

 private:
  void Fill(Layout& layout) override;

  std::vector<FormatArgument> arg;
};
