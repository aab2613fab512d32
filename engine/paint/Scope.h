// The named values that a recipe sees at one place, and the formulas in braces that use them.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Painting {

// The same seed gives the same throws on every machine.
class Dice {
 public:
  explicit Dice(std::string_view seed);
  // At least 0, less than 1.
  float Throw();

 private:
  uint64_t state = 0xCBF29CE484222325;
};

class Scope {
 public:
  explicit Scope(const Scope* outer = nullptr) : outer(outer) {}

  void Set(std::string_view name, std::string value);
  void SetAll(const Scope& other) { values.insert(values.end(), other.values.begin(), other.values.end()); }
  // The innermost value of that name, or null.
  const std::string* Find(std::string_view name) const;
  // Replaces "{name}" by that value and "{formula}" by its result.
  std::string Expand(std::string_view text, Dice& dice) const;

 private:
  const Scope* outer;
  std::vector<std::pair<std::string, std::string>> values;
};

}  // namespace Painting
