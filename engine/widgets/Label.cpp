/*
 * Keeps a text typeset and draws it from that. Set() compares the present settings with those of
 * the last typesetting and does the work again only if they differ; measuring, bounds and drawing
 * all go through it and so agree with each other. StartOfLine reads the kept result directly, so
 * Set() must have run before it. Drawing goes from back to front: shadow, outline, letters, caret.
 */
#include "engine/widgets/Label.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/base/Unicode.h"
#include "engine/paint/Font.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Pen.h"

namespace {

constexpr float BoldOutline = 0.02f;  // In ems.
constexpr float CaretWidth = 3;
constexpr int64_t CaretBlink = 500 * TimeSpan::TicksPerMillisecond;

// Longer prefixes come first.
std::map<std::string_view, Label::TextBinder, std::greater<>>& TextBinders() {
  // Built on the first call, so that even a registration made before main finds it ready.
  static std::map<std::string_view, Label::TextBinder, std::greater<>> binders;
  return binders;
}

}  // namespace

// Binding comes last: the '@' can be seen only once `text` has been read, and what a binder sets
// is not overwritten by the layout.
COMPONENT("label", Label, Widget,
  layout.Set("font", fontSize);
  SETTINGS(text, markup, face, align, overflow, lines, spacing)
  SETTINGS(outline, shadow, effectColor, gradientTop, gradientBottom)
  if (layout.Element() && text.starts_with('@')) BindText(*layout.Element());)

bool Label::RegisterTexts(std::string_view prefix, TextBinder bind) {
  // A prefix that is taken keeps its first binder, and the answer is false. The map holds only a
  // view of the prefix, whose characters must outlive it.
  return TextBinders().emplace(prefix, bind).second;
}

void Label::BindText(const XmlNode& element) {
  const std::string name = text.substr(1);
  // Of the prefixes "Item" and "ItemName", "@ItemName7" meets the longer first, whose binder is
  // given "7". If that one refuses, the shorter is not tried.
  auto binder = std::ranges::find_if(TextBinders(), [&](const auto& one) { return name.starts_with(one.first); });
  if (binder == TextBinders().end() || !binder->second(*this, name.substr(binder->first.size()))) {
    element.Fail("there is no text " + name);
  }
}

std::string Label::PrintedText() const {
  std::string printed;
  for (const Typesetting::Line& line : Set().lines) {
    for (const Typesetting::Letter& letter : line.letters) Unicode::Append(printed, letter.codePoint);
    // Lines that were merely wrapped are joined without a line break.
    if (line.endsInBreak) printed += '\n';
  }
  return printed;
}

Rect Label::PrintedBounds() const {
  const Rect bounds = Bounds();
  // In bounds 200 wide, a centred text of 120 leaves 80 to spare and begins 40 from the left. If
  // the text is larger than its bounds, the spare room is negative and it sticks out by the same
  // shares.
  const Vec2 min = bounds.min + (bounds.Size() - PrintedSize()) * Alignment();
  return {min, min + PrintedSize()};
}

Rect Label::Bounds() const {
  bool growsAcross = size.x <= 0, growsDown = size.y <= 0 || overflow == Overflow::Grow;
  if (!growsAcross && !growsDown) return BoundsAt(size);
  Vec2 printed = PrintedSize();
  return BoundsAt({growsAcross ? printed.x : size.x, growsDown ? printed.y : size.y});
}

void Label::Draw(const Pen& pen) {
  // With a caret, an empty text still has something to draw.
  if (text.empty() && !caret) return;
  Rect bounds = Bounds();
  // From the label's units to ems: 3 at a font size of 30 is 0.1. Since letters scale it by the
  // size they are set in, an outline gets thinner along with a text that was shrunk.
  float fatter = outline / fontSize;
  if (shadow != Vec2()) DrawLetters(pen, bounds, shadow, fatter, true);
  if (outline > 0) DrawLetters(pen, bounds, {}, fatter, true);
  DrawLetters(pen, bounds, {}, 0, false);
  // Visible through the even half seconds, hidden through the odd ones.
  if (caret && Clock::Current().realTime.ticks / CaretBlink % 2 == 0) DrawCaret(pen, bounds);
}

const Typesetting& Label::Set() const {
  const Font& font = Font::Named(face.empty() ? *defaultFace : face, *defaultFace);
  // Takes BoundsAt(size) and not Bounds(), which asks for the printed size and would lead back
  // here without end.
  Typesetting::Order wanted{text, &font, fontSize, BoundsAt(size).Size(), spacing, lines, overflow, markup};
  if (wanted == order) return typesetting;
  // `wanted` is empty-handed after the move, so the typesetting is made from `order`.
  order = std::move(wanted);
  return typesetting = Typesetting::Of(order);
}

// How much of the spare room lies left of and below the text.
Vec2 Label::Alignment() const {
  Vec2 share = ShareOf(pivot);
  // Only the share across depends on `align`; the height always follows the pivot.
  if (align != Align::Pivot) share.x = align == Align::Left ? 0 : align == Align::Center ? 0.5f : 1;
  return share;
}

// On its baseline. Capitals stand in the middle of a line's height.
Vec2 Label::StartOfLine(const Rect& bounds, size_t line) const {
  // Each line has its own spare width, but the lines share one spare height, that of the whole
  // block.
  Vec2 spare = bounds.Size() - Vec2{typesetting.lines[line].width, typesetting.size.y};
  Vec2 topLeft = bounds.min + spare * Alignment() + Vec2{0, typesetting.size.y};
  // With a font size of 30 and capitals 20 high the baseline lies 25 below the line's top, which
  // leaves 5 above the capitals and 5 below.
  float toBaseline = (typesetting.fontSize + order.font->Metrics(typesetting.fontSize).capHeight) / 2;
  return topLeft - Vec2{0, toBaseline + typesetting.pitch * static_cast<float>(line)};
}

// Outlines and shadows lie under the letters too. Of a word that fades they go first, or it would turn dark.
void Label::DrawLetters(const Pen& pen, const Rect& bounds, Vec2 shift, float fatter, bool isEffect) const {
  const Typesetting& set = Set();
  Letter drawn{.font = order.font, .up = pen.world.Direction({0, set.fontSize})};
  for (size_t line = 0; line < set.lines.size(); ++line) {
    Vec2 start = StartOfLine(bounds, line) + shift;
    for (const Typesetting::Letter& letter : set.lines[line].letters) {
      if (letter.codePoint == ' ') continue;
      // White in place of the label's colour lets the tag's colour through unchanged, while the
      // label's alpha still counts, so that such letters fade with the rest.
      Color own = letter.color * (letter.replacesColor ? Color::White.WithAlpha(color.a) : color);
      const float fade = pen.tint.a * own.a;
      drawn.codePoint = letter.codePoint;
      drawn.right = pen.world.Direction({set.fontSize * letter.breadth, 0});
      drawn.origin = pen.world.Point({start.x + letter.x, start.y});
      drawn.outline = fatter + (letter.bold ? BoldOutline : 0);
      // The tint's alpha comes on top of the squared fade. With an opaque label and a tint of 0.5,
      // letters have an alpha of 0.5 and an opaque effect has 0.5 * 0.25 = 0.125.
      drawn.top =
          pen.tint * (isEffect ? effectColor.WithAlpha(effectColor.a * own.a * fade * fade) : own * gradientTop);
      drawn.bottom = isEffect ? drawn.top : pen.tint * own * gradientBottom;
      // Whatever colour a caption has, a disabled one looks like every other.
      if (pen.disabled) drawn.top = drawn.bottom = Color::White.WithAlpha(isEffect ? 0 : drawn.top.a);
      pen.list.Add(drawn, pen.style);
    }
  }
}

void Label::DrawCaret(const Pen& pen, const Rect& bounds) const {
  const Typesetting& set = Set();
  // Goes back from the last line to the one that the caret's byte is in. With lines that begin at
  // 0 and 6, a caret at 6 stands at the start of the second and one at 5 still on the first.
  size_t line = set.lines.size() - 1;
  while (line > 0 && set.lines[line].offset > *caret) --line;
  Vec2 foot = StartOfLine(bounds, line);
  float x = 0;
  for (const Typesetting::Letter& letter : set.lines[line].letters) {
    // The last letter before the caret decides, which counts on offsets that rise along the line.
    // If there is none, the caret stays at the line's start.
    if (letter.offset < *caret) x = letter.x + letter.advance;
  }
  pen.Box({foot + Vec2{x, -0.2f * set.fontSize}, foot + Vec2{x + CaretWidth, 0.9f * set.fontSize}});
}
