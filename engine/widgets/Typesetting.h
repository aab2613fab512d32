// Breaks a text into lines and places its letters. It needs no window.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/widgets/Markup.h"

class Font;

// What becomes of a text that is too long for its box.
ENUM(Overflow, int8_t,
     Shrink,  // the letters get smaller; in a single line, those of Chinese, Japanese and Korean narrower first
     Clamp,   // it ends in an ellipsis
     Grow)    // the box gets higher

struct Typesetting {
  struct Order {
    std::string text;
    const Font* font = nullptr;
    float fontSize = 0;
    Vec2 box;  // Zero along an axis: no limit.
    Vec2 spacing;
    int mostLines = 0;
    Overflow overflow = Overflow::Shrink;
    bool markup = true;

    bool operator==(const Order&) const = default;
  };

  struct Letter : MarkedCharacter {
    float x = 0;  // From the start of its line.
    float advance = 0;
    float breadth = 1;  // Of its natural one.
  };

  struct Line {
    std::vector<Letter> letters;
    float width = 0;    // Without the blanks at which it was broken.
    size_t offset = 0;  // Where it starts in the text.
    bool endsInBreak = false;
  };

  static Typesetting Of(const Order& order);

  std::vector<Line> lines;  // At least one.
  float fontSize = 0;       // After shrinking.
  float pitch = 0;          // From one line to the next.
  Vec2 size;
  bool isCut = false;   // It ends in an ellipsis of ours.
  std::string lacking;  // The characters that the font lacks. They are left out.
};
