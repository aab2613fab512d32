// A list of typefaces: each character comes from the first that has it. Described by content/Font/NAME.font. All fonts
// have the same characters, so that players read each other's names whatever their language.
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// Sizes are the height of an em in pixels. Nothing is hinted, so every measure is proportional to the size.
// Any thread may use them, once the main thread has asked for one.
class Font {
 public:
  struct LineMetrics {
    float ascent = 0;     // from the baseline up
    float descent = 0;    // from the baseline down, positive
    float capHeight = 0;  // of a capital letter
  };

  // How much of each pixel a character covers, top row first.
  struct Glyph {
    int width = 0;
    int height = 0;
    int left = 0;  // from the pen to the first column
    int top = 0;   // from the baseline up to the first row
    std::vector<uint8_t> coverage;
  };

  // "EN", "KR", "JP", "TW", "Display" or "Headline"; any other name gives "EN". A language may have a form of its own:
  // "Display" for "JP" is "DisplayJP", if there is one; Korean goes by "EN". Fonts last as long as the process.
  static const Font& Named(std::string_view name, std::string_view language = {});

  bool Has(char32_t character) const;
  float Advance(char32_t character, float size) const;
  // What to add to the advance of `left` when `right` follows it.
  float Kerning(char32_t left, char32_t right, float size) const;
  LineMetrics Metrics(float size) const;
  // With an outline, the glyph is fattened by that many pixels all round: draw it behind the plain one.
  Glyph Render(char32_t character, float size, float outline = 0) const;

  // One piece of a character's contour, for an em of 1 with y downward from the baseline.
  struct Curve {
    bool startsContour = false;
    float controlX = 0;
    float controlY = 0;
    float x = 0;
    float y = 0;
  };
  std::vector<Curve> Contours(char32_t character) const;

  std::string name;

 private:
  class Face;
  using Fonts = std::map<std::string, Font, std::less<>>;

  static Fonts ReadAll();
  Face& FaceOf(char32_t character) const;

  std::vector<std::shared_ptr<Face>> faces;
};
