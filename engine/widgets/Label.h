// Shows a text. What it measures can be read in the call that sets it, also without a window.
#pragma once

#include <optional>
#include <string>

#include "engine/scene/App.h"
#include "engine/widgets/Typesetting.h"
#include "engine/widgets/Widget.h"

struct XmlNode;

class Label : public Widget {
 public:
  ENUM_IN_CLASS(Align, int8_t, Pivot, Left, Center, Right)

  // The font of the labels that name none: the language's.
  static inline PerApp<std::string> defaultFace{"EN"};

  // In a layout, text="@Name" stands for one of the game's texts. The game says, for the names with a prefix, how a
  // label gets its text; the longest prefix holds. False is for a name that it does not know.
  using TextBinder = bool (*)(Label& label, std::string_view name);
  static bool RegisterTexts(std::string_view prefix, TextBinder bind);

  // What a player reads: without tags, characters that the font lacks, and what was clamped away.
  std::string PrintedText() const;
  Vec2 PrintedSize() const { return Set().size; }
  float PrintedFontSize() const { return Set().fontSize; }
  Rect PrintedBounds() const;  // Around its lines, in its object's space.
  bool IsCut() const { return Set().isCut; }
  const std::string& LackingInItsFont() const { return Set().lacking; }

  // Along an axis on which `size` is 0 it is as large as its text.
  Rect Bounds() const override;
  void Draw(const Pen& pen) override;
  void Fill(Layout& layout) override;

  std::string text;
  bool markup = true;  // See Markup.h. Off for what players have written.
  float fontSize = 30;
  std::string face;  // A font of content/Font.
  Align align = Align::Pivot;
  Overflow overflow = Overflow::Shrink;
  int lines = 0;  // At most; 0 for any number.
  Vec2 spacing;   // Added between letters and between lines.

  float outline = 0;
  Vec2 shadow;
  Color effectColor = Color::Black;  // Of both.
  Color gradientTop, gradientBottom;

  // An input field's: a blinking mark before that byte of the text.
  std::optional<size_t> caret;

 private:
  void BindText(const XmlNode& element);
  const Typesetting& Set() const;
  Vec2 Alignment() const;
  Vec2 StartOfLine(const Rect& bounds, size_t line) const;
  void DrawLetters(const Pen& pen, const Rect& bounds, Vec2 shift, float fatter, bool isEffect) const;
  void DrawCaret(const Pen& pen, const Rect& bounds) const;

  mutable Typesetting::Order order;
  mutable Typesetting typesetting;
};
