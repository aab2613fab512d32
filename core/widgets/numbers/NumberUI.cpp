/*
 * Keeps a row of maxLength sprites and gives the first ones the pictures of the text, hiding the
 * rest. Setters that affect the layout draw the value again through SetView, while a new depth or
 * length makes the sprites anew, since depth is handed over only at their making. Drawing a text
 * directly leaves the value as it was, so a later redraw brings back the value and not that text.
 */
#include "core/widgets/numbers/NumberUI.h"

#include "engine/base/Format.h"
#include "engine/widgets/Sprite.h"

namespace {

constexpr float PopInDelay = 0.2f;
constexpr int PopInTenths = 29;  // Its first scale; it loses a tenth in each frame.

}  // namespace

SCREEN(NumberUI, Screen,
  if (layout.Element()) depth = Widget::DepthAbove(*object);
  SETTINGS(value, format, image, align, gap, gapRate, maxLength, depth, color, alpha))

void NumberUI::OnCreate() {
  // If code has drawn something before this, that drawing stays.
  if (glyphs.empty()) Rebuild();
}

void NumberUI::Init() {
  for (const Ref<Sprite>& glyph : std::exchange(glyphs, {})) glyph->object->DestroyNow();
  for (int i = 0; i < maxLength; ++i) glyphs.push_back(Glyphs::Make(object, depth, color));
}

void NumberUI::Rebuild() {
  Init();
  SetView(value);
}

void NumberUI::SetView(int num) {
  value = num;
  SetView(format.empty() ? ToText(num) : Format(format, num));
}

void NumberUI::SetView(std::string numStr) {
  int length = static_cast<int>(numStr.size());
  if (glyphs.empty() || length > maxLength) {
    // At least one sprite is made even for an empty text, because the first one is read below. The
    // length only grows here: a limit of 2 with the value 12345 ends up as 5.
    maxLength = std::max({maxLength, length, 1});
    Init();
  }
  strValue = std::move(numStr);
  object->Show();

  float pen = 0;
  for (int i = 0; i < std::ssize(glyphs); ++i) {
    Sprite& glyph = *glyphs[i];
    glyph.object->SetActive(i < length);
    if (i >= length) continue;
    glyph.image = Glyphs::ImageOf(image, Glyphs::TokenOf(strValue[i]));
    glyph.alpha = alpha;
    // The size must follow the new picture before StepAfter reads the width.
    glyph.UseNativeSize();
    glyph.object->position = {pen, 0, 0};
    pen += Glyphs::StepAfter(glyph, gap, gapRate);
  }
  // The start is known only once all widths are added up, hence a second pass. Three centred
  // glyphs 20 wide, at a gap rate of 1, have a pen of 60 and move from 0, 20, 40 to -30, -10, 10.
  float start = Glyphs::StartOf(align, pen, *glyphs.front(), gap);
  for (int i = 0; i < length; ++i) glyphs[i]->object->position.x += start;
}

float NumberUI::GetWidth() const {
  float width = 0;
  for (size_t i = 0; i < strValue.size(); ++i) width += gap > 0 ? gap : gapRate * glyphs.at(i)->size.x;
  return width;
}

void NumberUI::SetDepth(int newDepth) {
  if (depth != newDepth) {
    depth = newDepth;
    Rebuild();
  }
}

void NumberUI::SetMaxLength(int length) {
  if (maxLength != length) {
    maxLength = length;
    Rebuild();
  }
}

void NumberUI::SetStrValue(std::string text) {
  if (text != strValue) SetView(std::move(text));
}

void NumberUI::SetColor(Color newColor) {
  color = newColor;
  for (const Ref<Sprite>& glyph : glyphs) glyph->color = color;
}

void NumberUI::SetAlpha(float share) {
  for (const Ref<Sprite>& glyph : glyphs) glyph->alpha = share;
}

Sequence NumberUI::PlayAni(int num) {
  co_await Seconds(PopInDelay);
  SetView(num);
  // The scale runs from 2.9 down to 1.1, one frame each, and then rests at 1. Its pace thus
  // depends on the frame rate.
  for (int tenths = PopInTenths; tenths > 10; --tenths) {
    object->scale = Vec3::One * (tenths / 10.0f);
    co_await NextFrame();
  }
  object->scale = Vec3::One;
}
