// Not called by the game.
// Title lines, lists with a separator, and the case of identifiers.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/base/Type.h"

namespace G::Util::StringEx {

// "Title ----", `length` long; a title that leaves no room stands alone.
std::string LineText(char ch, int length, std::string_view title = {});
inline std::string LineSingle(int length, std::string_view title = {}) { return LineText('-', length, title); }
inline std::string LineDouble(int length, std::string_view title = {}) { return LineText('=', length, title); }

std::string ToStringWithSeparator(char separator, const auto& items) {
  std::vector<std::string> pieces;
  for (const auto& item : items) pieces.push_back(FormatValue(item, {}));
  return Join(pieces, {&separator, 1});
}
std::string ToStringWithComma(const auto& items) { return ToStringWithSeparator(',', items); }
std::string ToStringWithDot(const auto& items) { return ToStringWithSeparator('.', items); }

// Throws when the piece is no value of that type.
void ConvertPiece(const std::string& piece, const Type& type, void* value);

// T is any single value that a record can hold. A blank piece gives the default; one that is no T throws.
template <class T>
std::vector<T> FromStringWithSeparator(char separator, std::string_view text, const T& defaultValue) {
  std::vector<T> values;
  for (const std::string& piece : Split(text, separator)) {
    T value = defaultValue;
    if (!Trim(piece).empty()) ConvertPiece(piece, TypeOf<T>(), &value);
    values.push_back(std::move(value));
  }
  return values;
}
template <class T>
std::vector<T> FromStringWithComma(std::string_view text, const T& defaultValue) {
  return FromStringWithSeparator(',', text, defaultValue);
}
template <class T>
std::vector<T> FromStringWithDot(std::string_view text, const T& defaultValue) {
  return FromStringWithSeparator('.', text, defaultValue);
}

// PLAYER_ID is playerId, or PlayerId.
std::string ToCamelPascalString(std::string_view text, bool isPascal);
inline std::string ToCamelString(std::string_view text) { return ToCamelPascalString(text, false); }
inline std::string ToPascalString(std::string_view text) { return ToCamelPascalString(text, true); }

// ID becomes Id, MAX becomes Max and so on, also inside a longer word.
std::string ArrageCase(std::string_view text);
// At "_", "-", blanks and changes of case: abc12Def is abc, 12 and Def. Capitals run on, so KEYValue is one word.
std::vector<std::string> SplitToCamelPascal(std::string_view text);

std::string ToUpperFirstCharacter(std::string_view text);
std::string ToLowerFirstCharacter(std::string_view text);

}  // namespace G::Util::StringEx
