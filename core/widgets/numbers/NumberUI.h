// Not called by the game: PlayAni, GetWidth, SetAlpha.
// A number, or a short text of digits and signs, drawn with one sprite for each character.
#pragma once

#include <string>
#include <vector>

#include "core/widgets/numbers/Glyphs.h"
#include "engine/scene/Screen.h"

class NumberUI : public Screen {
 public:
  // Both show the object.
  void SetView(int num);  // Through `format`.
  void SetView(std::string numStr);
  // After a moment the number appears large, and shrinks into place.
  void SetAni(int num) { Restart(popIn, PlayAni(num)); }

  float GetWidth() const;

  // A real change draws `value` again.
  void SetValue(int newValue) { Change(value, newValue); }
  void SetFormat(std::string newFormat) { Change(format, std::move(newFormat)); }
  void SetImage(std::string pattern) { Change(image, std::move(pattern)); }
  void SetAlign(NUMBER_ALIGN newAlign) { Change(align, newAlign); }
  void SetGap(float newGap) { Change(gap, newGap); }
  void SetGapRate(float rate) { Change(gapRate, rate); }
  void SetDepth(int newDepth);
  void SetMaxLength(int length);
  void SetStrValue(std::string text);  // Draws that text, unless it stands there.

  void SetColor(Color newColor);
  void SetAlpha(float share);  // Until the next drawing.
  void Init();                 // Makes the sprites anew, all hidden.

  // For layouts to set and for all to read.
  int value = 0;
  std::string strValue;           // What stands there.
  std::string format;             // Such as "{0:n0}".
  std::string image = "number$";  // A set of content/Sprites/Numbers.pictures.
  NUMBER_ALIGN align = NUMBER_ALIGN::CENTER;
  float gap = -1;     // From one origin to the next. Negative: by the pictures' widths,
  float gapRate = 1;  // times this.
  int maxLength = 3;  // It grows with the longest text.
  int depth = 0;
  Color color;
  float alpha = 1;

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  template <class T>
  void Change(T& setting, T wanted) {
    if (setting != wanted) {
      setting = wanted;
      SetView(value);
    }
  }
  void Rebuild();
  Sequence PlayAni(int num);

  std::vector<Ref<Sprite>> glyphs;
  Running popIn;
};
