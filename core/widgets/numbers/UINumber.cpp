/*
 * SetView and SetTime turn a value into a list of kinds, digits and marks alike, and Draw lays out
 * one sprite for each. Sprites are pooled by kind under one root, and a hidden sprite counts as
 * free. Draw therefore hides the old row before it picks sprites for the new one, and makes more
 * when a kind runs out.
 */
#include "core/widgets/numbers/UINumber.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/Sprite.h"

namespace {

using enum NumberEnum;

struct Mark {
  NumberEnum kind;
  const char* token;
  // Which switch of the number turns this mark on.
  bool UINumber::*used;
};

constexpr Mark Marks[] = {
    {COMMA, "_comma", &UINumber::useComma}, {PLUS, "_plus", &UINumber::usePlus},
    {MINUS, "_minus", &UINumber::useMinus}, {COLON, "_2p", &UINumber::useColon},
    {RANK, "_rank", &UINumber::useRank},    {MULTIPLY, "_x", &UINumber::useMultiply},
    {POINT, "_point", &UINumber::usePoint}, {PERCENT, "_percent", &UINumber::usePercent},
};

std::string TokenOf(NumberEnum kind) {
  const Mark* mark = std::ranges::find(Marks, kind, &Mark::kind);
  // A digit isn't in the table; its own number is its token.
  return mark == std::end(Marks) ? ToText(+kind) : mark->token;
}

// Widened first, because the lowest int has no positive counterpart in an int.
int DigitCount(int value) { return static_cast<int>(ToText(std::abs(int64_t{value})).size()); }

// The last `count` digits, with the mark behind those whose place `markFollows` says. The ones have place 0.
std::vector<NumberEnum> Spell(int value, int count, NumberEnum mark, auto markFollows) {
  std::vector<NumberEnum> kinds;
  int64_t rest = std::abs(int64_t{value});
  for (int place = 0; place < count; ++place, rest /= 10) {
    // The list is built from the ones upwards and reversed at the end, so a mark pushed before a
    // digit ends up behind it. With 1234, the comma goes in before the 4 of... place 3, and the
    // result reads 1,234.
    if (markFollows(place)) kinds.push_back(mark);
    // This relies on NUM0 to NUM9 having the values 0 to 9. Once the digits run out, the rest is 0
    // and pads with zeros.
    kinds.push_back(static_cast<NumberEnum>(rest % 10));
  }
  std::ranges::reverse(kinds);
  return kinds;
}

}  // namespace

SCREEN(UINumber, Screen,
  if (layout.Element()) depth = Widget::DepthAbove(*object);
  SETTINGS(imageStr, align, gab, gabRate, depth, color, makeCount, decimalCnt, maxChiper)
  SETTINGS(useMultiply, usePlus, useMinus, useComma, usePoint, useColon, useRank, usePercent))

void UINumber::Init() {
  // The root also marks that the sprites have been made.
  if (root) return;
  root = SceneObject::Make("root", object);
  // Every digit needs at least one sprite, as Get gives nothing for a kind that has none.
  makeCount = std::max(makeCount, 1);
  for (int i = 0; i < makeCount; ++i) {
    for (int digit = 0; digit <= 9; ++digit) AddUINumberObject(static_cast<NumberEnum>(digit));
    for (const Mark& mark : Marks) {
      if (this->*mark.used) AddUINumberObject(mark.kind);
    }
  }
}

Ref<Sprite> UINumber::AddUINumberObject(NumberEnum kind) {
  Ref<Sprite> glyph = Glyphs::Make(root, depth, color);
  std::vector<Ref<Sprite>>& alike = cacheKeys[kind];
  glyph->image = alike.empty() ? Glyphs::ImageOf(imageStr, TokenOf(kind)) : alike.front()->image;
  glyph->UseNativeSize();
  return alike.emplace_back(glyph);
}

Ref<Sprite> UINumber::Get(NumberEnum kind) {
  // Asked first, because the lookup below would add an empty entry for a missing kind.
  if (!cacheKeys.contains(kind)) return {};
  for (const Ref<Sprite>& glyph : cacheKeys[kind]) {
    if (!glyph->object->IsActive()) return glyph;
  }
  return AddUINumberObject(kind);
}

void UINumber::SetView(int value) {
  Kinds kinds;
  if (useMultiply) kinds.push_back(MULTIPLY);
  if (useMinus && value < 0) kinds.push_back(MINUS);
  // Zero counts as positive. Without useMinus, a negative value shows its digits alone.
  if (usePlus && value >= 0) kinds.push_back(PLUS);
  std::ranges::copy(DigitsOf(value), std::back_inserter(kinds));
  if (useRank) kinds.push_back(RANK);
  if (usePercent) kinds.push_back(PERCENT);
  Draw(kinds);
}

// With two decimals 12.345 becomes 1234, which usePoint draws as 12.34.
void UINumber::SetView(float value) { SetView(Trunc(value * Pow(10, static_cast<float>(decimalCnt)))); }

void UINumber::SetTime(int value) {
  // The value is read as digits and not as seconds: with six digits, 500 reads 00:05:00.
  Draw(Spell(value, maxChiper, COLON, [](int place) { return place > 0 && place % 2 == 0; }));
}

UINumber::Kinds UINumber::DigitsOf(int value) const {
  if (usePoint) {
    // There is always a digit before the point: 5 with two decimals is spelled with three digits,
    // as 0.05.
    int count = std::max(DigitCount(value), decimalCnt + 1);
    return Spell(value, count, POINT, [this](int place) { return place == decimalCnt; });
  }
  return Spell(value, DigitCount(value), COMMA, [this](int place) { return useComma && place > 0 && place % 3 == 0; });
}

void UINumber::Draw(const Kinds& kinds) {
  Init();
  for (const Ref<Sprite>& glyph : numberObject) glyph->object->Hide();
  numberObject.clear();

  float pen = 0;
  for (NumberEnum kind : kinds) {
    Ref<Sprite> glyph = Get(kind);
    if (!glyph) continue;
    // It must show before the next Get, or the second 1 of 11 would take the same sprite.
    glyph->object->Show();
    glyph->object->position = {pen, 0, 0};
    glyph->color = color;
    numberObject.push_back(glyph);
    pen += Glyphs::StepAfter(*glyph, gab, gabRate);
  }
  // The glyphs keep their places from 0, and aligning moves only the root.
  if (!numberObject.empty()) root->position.x = Glyphs::StartOf(align, pen, *numberObject.front(), gab);
}

void UINumber::SetColor(Color newColor) {
  color = newColor;
  // The free sprites get the colour when Draw next uses them.
  for (const Ref<Sprite>& glyph : numberObject) glyph->color = color;
}
