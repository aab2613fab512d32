/*
 * Fills in the braces of recipe texts. Expand looks the inside up as a name first and otherwise
 * gives it to Formula, which reads values from the same Scope and draws throws from the caller's
 * Dice. Formula eats its text from the front, with weaker operators asking tighter ones for their
 * operands. Throws come in the order in which random() is met, so reordering the formulas of a
 * text can change its results.
 */
#include "engine/paint/Scope.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <cmath>

#include "engine/base/Failure.h"
#include "engine/paint/Path.h"
#include "engine/paint/Words.h"

namespace Painting {
namespace {

// Works out one formula by recursive descent, weakest operators first.
class Formula {
 public:
  Formula(std::string_view text, const Scope& scope, Dice& dice) : whole(text), rest(text), scope(scope), dice(dice) {}

  float Result() {
    const float result = Comparison();
    // Text left over is refused, and so is a result such as 1/0. "a > b > c" fails too, as
    // Comparison takes one sign.
    if (SkipSeparators(rest) || !std::isfinite(result)) Refuse("cannot work out");
    return result;
  }

 private:
  float Comparison() {
    const float left = Sum();
    if (Take('>')) return left > Sum();
    if (Take('=')) return left == Sum();
    return left;
  }

  float Sum() {
    float value = Product();
    while (const char sign = TakeOneOf("+-")) value += sign == '+' ? Product() : -Product();
    return value;
  }

  float Product() {
    float value = Factor();
    while (const char sign = TakeOneOf("*/%")) {
      const float factor = Factor();
      // Goes left to right, and fmod keeps the sign of the left side: -7 % 4 gives -3.
      value = sign == '*' ? value * factor : sign == '/' ? value / factor : std::fmod(value, factor);
    }
    return value;
  }

  float Factor() {
    if (Take('-')) return -Factor();
    if (Take('(')) return Arguments().front();
    if (rest.empty() || !std::isalpha(static_cast<unsigned char>(rest.front()))) return TakeNumber(rest);

    const std::string_view name = rest.substr(0, rest.find_first_of(" +-*/%()>=,"));
    rest.remove_prefix(name.size());
    if (Take('(')) return Call(name, Arguments());
    const std::string* value = scope.Find(name);
    if (!value) Refuse("nothing is called " + std::string(name) + " in");
    std::string_view digits = *value;
    // Reads the front of the value and does not work out a formula in it: "64 32" counts as 64.
    return TakeNumber(digits);
  }

  std::vector<float> Arguments() {
    std::vector<float> arguments{Comparison()};
    while (Take(',')) arguments.push_back(Comparison());
    if (!Take(')')) Refuse("a bracket stays open in");
    return arguments;
  }

  float Call(std::string_view function, const std::vector<float>& arguments) {
    const float first = arguments.front();
    const float last = arguments.back();
    if (function == "sin") return Point::Toward(first).x;
    if (function == "cos") return -Point::Toward(first).y;
    if (function == "floor") return std::floor(first);
    if (function == "abs") return std::fabs(first);
    if (function == "min") return std::min(first, last);
    if (function == "max") return std::max(first, last);
    // random(2, 6) with a throw of 0.25 gives 3.
    if (function == "random") return first + (last - first) * dice.Throw();
    Refuse("no function " + std::string(function) + " in");
  }

  bool Take(char sign) { return TakeOneOf({&sign, 1}); }

  char TakeOneOf(std::string_view signs) {
    while (rest.starts_with(' ')) rest.remove_prefix(1);
    // 0 stands for no sign and ends the loops that call this.
    if (rest.empty() || signs.find(rest.front()) == signs.npos) return 0;
    const char sign = rest.front();
    rest.remove_prefix(1);
    return sign;
  }

  [[noreturn]] void Refuse(const std::string& what) const { Fail(what + " {" + std::string(whole) + "}"); }

  std::string_view whole;
  std::string_view rest;
  const Scope& scope;
  Dice& dice;
};

// The shortest fixed notation that reads back as the same float, so 12 is written "12", with no
// trailing zeros or exponent.
std::string Written(float number) {
  char digits[64];
  return {digits, std::to_chars(digits, std::end(digits), number, std::chars_format::fixed).ptr};
}

}  // namespace

Dice::Dice(std::string_view seed) {
  for (unsigned char byte : seed) state = (state ^ byte) * 0x100000001B3;
}

float Dice::Throw() {
  uint64_t bits = state += 0x9E3779B97F4A7C15;
  bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
  bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
  // Takes the top 24 bits, as many as a float holds exactly, so that rounding cannot lift the
  // result to 1.
  return static_cast<float>(bits >> 40) / (1 << 24);
}

// Adds without replacing; Find searches from the back, so the newest value hides older ones.
void Scope::Set(std::string_view name, std::string value) { values.emplace_back(name, std::move(value)); }

const std::string* Scope::Find(std::string_view name) const {
  for (auto entry = values.rbegin(); entry != values.rend(); ++entry) {
    if (entry->first == name) return &entry->second;
  }
  return outer ? outer->Find(name) : nullptr;
}

std::string Scope::Expand(std::string_view text, Dice& dice) const {
  std::string expanded;
  for (size_t open = text.find('{'); open != text.npos; open = text.find('{')) {
    const size_t close = text.find('}', open);
    if (close == text.npos) Fail("a brace stays open in \"" + std::string(text) + "\"");
    const std::string_view inside = text.substr(open + 1, close - open - 1);
    // A whole name comes first, so one with a hyphen works here, though a formula would read a
    // minus. What is put in is not expanded again.
    const std::string* value = Find(inside);
    expanded += text.substr(0, open);
    expanded += value ? *value : Written(Formula(inside, *this, dice).Result());
    text.remove_prefix(close + 1);
  }
  return expanded += text;
}

}  // namespace Painting
