/*
 * Draws title lines, reads single values from text and rewrites identifiers between naming styles.
 * For the last, ArrageCase first breaks up known abbreviations, SplitToCamelPascal then cuts the
 * text into words, and ToCamelPascalString lowers each and joins them with capitals. Letters are
 * handled as code points, so those of several bytes stay whole.
 */
#include "core/util/StringEx.h"

#include "engine/base/Unicode.h"

namespace G::Util::StringEx {
namespace {

// In the order in which they are replaced.
constexpr const char* Abbreviations[] = {"ID", "SN", "NO", "LV", "MIN", "MAX", "HP", "MP", "BGM", "EXP", "NAME"};
constexpr std::u32string_view WordSeparators = U"_- \t";

enum class Case { Upper, Lower, None };

Case CaseOf(char32_t character) {
  if (Unicode::IsUpper(character)) return Case::Upper;
  return Unicode::IsLower(character) ? Case::Lower : Case::None;
}

bool BeginsWord(char32_t before, char32_t character) {
  const Case was = CaseOf(before), is = CaseOf(character);
  // A capital followed by a small letter is the one change of case that stays within a word: "Key"
  // holds together, while "yK", "c1" and "2D" are each cut in the middle.
  return was != is && !(was == Case::Upper && is == Case::Lower);
}

std::string Lowered(std::string_view word) {
  std::u32string characters = Unicode::ToCodePoints(word);
  for (char32_t& character : characters) character = Unicode::ToLower(character);
  return Unicode::FromCodePoints(characters);
}

std::string WithFirstChanged(std::string_view text, Case from, char32_t (*change)(char32_t)) {
  size_t rest = 0;
  const char32_t first = text.empty() ? 0 : Unicode::Next(text, rest);
  // An empty text has 0 as its first character, which has no case, and so comes back unchanged.
  if (CaseOf(first) != from) return std::string(text);
  std::string changed;
  Unicode::Append(changed, change(first));
  return changed.append(text.substr(rest));
}

}  // namespace

std::string LineText(char ch, int length, std::string_view title) {
  // A negative length would become a huge size, so it counts as 0.
  if (title.empty()) return std::string(std::max(length, 0), ch);
  // The 1 is the blank after the title: a length of 10 leaves "Title" 4 characters of line.
  const int room = length - int(Unicode::Utf16Length(title)) - 1;
  return room > 0 ? Format("{0} {1}", title, std::string(room, ch)) : std::string(title);
}

void ConvertPiece(const std::string& piece, const Type& type, void* value) {
  // Blanks may be part of a text value, so only the other kinds are trimmed.
  std::string written = type.kind == TypeKind::Text ? piece : Trim(piece);
  if (type.kind == TypeKind::Bool) written = ToLower(written);
  if (!SetFromText(type, value, written)) Fail(Format("\"{0}\" is no {1}", piece, type.Name()));
}

std::string ToCamelPascalString(std::string_view text, bool isPascal) {
  std::string joined;
  for (const std::string& word : SplitToCamelPascal(ArrageCase(text))) {
    // The first word of a camel name stays small: PLAYER_ID is split into PLAYER and Id, which
    // give "player" and "Id".
    joined += isPascal || !joined.empty() ? ToUpperFirstCharacter(Lowered(word)) : Lowered(word);
  }
  return joined;
}

std::string ArrageCase(std::string_view text) {
  std::string arranged(text);
  for (const char* capitals : Abbreviations) {
    // This opens word limits that the split would miss: PlayerIDText becomes PlayerIdText and
    // gives three words, where IDText would have stayed one.
    arranged = Replace(arranged, capitals, ToUpperFirstCharacter(ToLower(capitals)));
  }
  return arranged;
}

std::vector<std::string> SplitToCamelPascal(std::string_view text) {
  if (text.empty()) return {""};
  std::vector<std::string> words;
  std::u32string word;
  auto endWord = [&] {
    // The test also holds for an empty word, so doubled or leading separators add nothing, and a
    // text of separators alone gives no words.
    if (!std::ranges::all_of(word, Unicode::IsWhiteSpace)) words.push_back(Unicode::FromCodePoints(word));
    word.clear();
  };
  for (char32_t character : Unicode::ToCodePoints(text)) {
    const bool separates = WordSeparators.find(character) != WordSeparators.npos;
    if (separates || (!word.empty() && BeginsWord(word.back(), character))) endWord();
    if (!separates) word += character;
  }
  // No separator follows the last word, so it is ended here.
  endWord();
  return words;
}

std::string ToUpperFirstCharacter(std::string_view text) {
  return WithFirstChanged(text, Case::Lower, Unicode::ToUpper);
}

std::string ToLowerFirstCharacter(std::string_view text) {
  return WithFirstChanged(text, Case::Upper, Unicode::ToLower);
}

}  // namespace G::Util::StringEx
