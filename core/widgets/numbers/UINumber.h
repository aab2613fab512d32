// A sprite number that puts in sign, commas, point, colons and marks by itself, from sprites that it keeps for reuse.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/widgets/numbers/Glyphs.h"
#include "engine/scene/Screen.h"

ENUM(NumberEnum, int32_t, NUM0, NUM1, NUM2, NUM3, NUM4, NUM5, NUM6, NUM7, NUM8, NUM9, PLUS, MINUS, COMMA, COLON, RANK,
     MULTIPLY, POINT, PERCENT)

class UINumber : public Screen {
 public:
  // Makes the sprites, once; the first drawing does if nobody has. A mark that is switched on later is not drawn.
  void Init();

  void SetView(int value);
  void SetView(float value);  // Cut to `decimalCnt` decimals.
  void SetTime(int value);    // Pairs of digits: 123456 reads 12:34:56.
  void SetColor(Color newColor);

  std::string imageStr = "number$";  // A set of content/Sprites/Numbers.pictures.
  NUMBER_ALIGN align = NUMBER_ALIGN::CENTER;
  float gab = -1;     // From one origin to the next. Negative: by the pictures' widths,
  float gabRate = 1;  // times this.
  int depth = 0;
  Color color;
  int makeCount = 1;  // Of each kind, in advance.

  bool useMultiply = false, usePlus = false, useMinus = false;  // Before the number.
  bool useComma = false, usePoint = false, useColon = false;    // In it.
  bool useRank = false, usePercent = false;                     // After it.
  int decimalCnt = 0;                                           // With usePoint, 1234 may read 12.34.
  int maxChiper = 6;                                            // The digits of a time.

 private:
  using Kinds = std::vector<NumberEnum>;

  void Fill(Layout& layout) override;

  Kinds DigitsOf(int value) const;
  void Draw(const Kinds& kinds);
  Ref<Sprite> Get(NumberEnum kind);
  Ref<Sprite> AddUINumberObject(NumberEnum kind);

  Ref<SceneObject> root;
  std::map<NumberEnum, std::vector<Ref<Sprite>>> cacheKeys;  // The hidden ones are free.
  std::vector<Ref<Sprite>> numberObject;                     // Those in use, from the left.
};
