#include "engine/widgets/Typesetting.h"

#include <algorithm>
#include <limits>
#include <span>

#include "engine/base/Numbers.h"
#include "engine/base/Unicode.h"
#include "engine/paint/Font.h"

namespace {

using Letters = std::span<const Typesetting::Letter>;

constexpr float LinePitch = 1.25f;  // In ems, like the next.
constexpr float BoldWidening = 0.03f;
constexpr float SmallestFont = 8;
constexpr float ShrinkStep = 0.96f;
// Down to this share it rather shrinks than leaves a single character alone in its last line, if the line above holds
// enough of them to make room.
constexpr float SmallestForCompany = 0.8f;
constexpr size_t FewestToMakeRoom = 5;
// Down to this share of its size a text rather shrinks than breaks inside a word, unless that would not save the word.
constexpr float SmallestForWholeWords = 0.6f;
// Square letters get narrower along with the size, down to this share of their breadth.
constexpr float SmallestBreadth = 0.75f;
constexpr float Tolerance = 0.01f;  // A box made from a text's own size holds that text.
constexpr char32_t Ellipsis = U'…';

constexpr std::u32string_view NeverFirst =
    U"、。，．・：；？！ー～）」』】〕〉》…ぁぃぅぇぉっゃゅょァィゥェォッャュョ,.:;?!)]%";
constexpr std::u32string_view NeverLast = U"（「『【〔〈《([";

bool IsBlank(char32_t character) { return character == ' ' || character == U'　'; }

// Chinese and Japanese break between any two characters. Korean, like English, has blanks.
bool BreaksAnywhere(char32_t character) {
  return (character >= 0x2E80 && character <= 0x30FF) || (character >= 0x3400 && character <= 0x9FFF) ||
         (character >= 0xF900 && character <= 0xFAFF) || (character >= 0xFF00 && character <= 0xFF9F);
}

// Words from abroad, which the dot holds together.
bool IsKatakana(char32_t character) { return character >= U'ァ' && character <= U'ヿ' && character != U'・'; }

bool IsNeverFirst(char32_t character) {
  return NeverFirst.find(character) != NeverFirst.npos || Unicode::IsCombiningMark(character);
}

bool MayBreakBetween(char32_t before, char32_t after) {
  if (IsBlank(after)) return false;
  if (IsBlank(before) || (before == '-' && Unicode::IsLetter(after))) return true;
  if (IsNeverFirst(after) || NeverLast.find(before) != NeverLast.npos) return false;
  if (IsKatakana(before) && IsKatakana(after)) return false;
  return BreaksAnywhere(before) || BreaksAnywhere(after);
}

// Where to cut a word of which only that many letters fit. A closing mark takes the letter before it along, unless that
// leaves half of the line empty: "GG!!!!!!!!" is cut among its marks.
size_t CutInWord(Letters letters, size_t fitting) {
  size_t cut = fitting;
  while (cut > 1 && IsNeverFirst(letters[cut].codePoint)) --cut;
  return cut > fitting / 2 ? cut : fitting;
}

// "Co-op" stays whole: fewer than three letters before a hyphen look lost at the end of a line.
bool EndsInScrap(Letters line) {
  if (line.back().codePoint != '-') return false;
  return line.size() < 4 ||
         !std::ranges::all_of(line.last(4).first(3), Unicode::IsLetter, &Typesetting::Letter::codePoint);
}

// They are as wide as they are high, and may be set narrower, as scoreboards do it.
bool IsSquare(char32_t character) { return BreaksAnywhere(character) || (character >= 0xAC00 && character <= 0xD7A3); }

// With their advances at the full size.
std::vector<Typesetting::Letter> LettersOf(const Typesetting::Order& order, std::string& lacking) {
  std::vector<Typesetting::Letter> letters;
  for (MarkedCharacter character : ReadMarkup(order.text, order.markup)) {
    char32_t& code = character.codePoint;
    if (code == '\t') code = ' ';
    if (code != '\n' && (code < ' ' || !order.font->Has(code))) {
      Unicode::Append(lacking, code);
      continue;
    }
    if (!letters.empty()) letters.back().advance += order.font->Kerning(letters.back().codePoint, code, order.fontSize);
    float advance = order.font->Advance(code, order.fontSize) + (character.bold ? BoldWidening * order.fontSize : 0);
    letters.push_back({character, 0, advance});
  }
  return letters;
}

// Sets the text once, at one size.
class Setter {
 public:
  Setter(const Typesetting::Order& order, Letters letters, float scale)
      : order(order), scale(scale), gap(order.spacing.x * scale) {
    set.fontSize = order.fontSize * scale;
    set.pitch = set.fontSize * LinePitch + order.spacing.y * scale;
    if (MostLines() == 1) squareBreadth = std::max(scale, SmallestBreadth);
    size_t offset = 0;
    while (true) {
      auto end = std::ranges::find(letters, U'\n', &Typesetting::Letter::codePoint);
      AddParagraph({letters.begin(), end}, offset);
      if (end == letters.end()) break;
      set.lines.back().endsInBreak = true;
      offset = end->offset + 1;
      letters = {end + 1, letters.end()};
    }
  }

  bool Fits(bool mayBreakWords) const {
    if (splitAWord && !mayBreakWords) return false;
    if (leftOneAlone && scale > SmallestForCompany) return false;
    return set.lines.size() <= MostLines();
  }

  Typesetting Finish() && {
    if (size_t most = std::max<size_t>(MostLines(), 1); set.lines.size() > most) {
      set.lines.resize(most);
      EndInEllipsis(set.lines.back());
      set.isCut = true;
    }
    set.size = {std::ranges::max_element(set.lines, {}, &Typesetting::Line::width)->width,
                set.fontSize + set.pitch * static_cast<float>(set.lines.size() - 1)};
    return std::move(set);
  }

  bool SplitsAWord() const { return splitAWord; }

 private:
  float Room() const { return order.box.x > 0 ? order.box.x + Tolerance : std::numeric_limits<float>::infinity(); }

  float BreadthOf(const Typesetting::Letter& letter) const { return IsSquare(letter.codePoint) ? squareBreadth : 1; }

  size_t MostLines() const {
    size_t most = order.mostLines > 0 ? order.mostLines : SIZE_MAX;
    if (order.overflow == Overflow::Shrink) most = std::max(most, paragraphs);  // No shrinking joins them.
    if (order.box.y <= 0 || order.overflow == Overflow::Grow) return most;
    return std::min<size_t>(most, std::max(FloorToInt((order.box.y + Tolerance - set.fontSize) / set.pitch) + 1, 0));
  }

  void AddParagraph(Letters letters, size_t offset) {
    ++paragraphs;
    do {
      size_t count = CountForLine(letters);
      AddLine(letters.first(count), offset, count < letters.size());
      letters = letters.subspan(count);
      if (!letters.empty()) offset = letters.front().offset;
      const auto closing = std::ranges::count_if(letters, IsNeverFirst, &Typesetting::Letter::codePoint);
      const bool isAlone = std::ssize(letters) == closing + 1 && BreaksAnywhere(letters.front().codePoint);
      leftOneAlone |= isAlone && count >= FewestToMakeRoom;
    } while (!letters.empty());
  }

  size_t CountForLine(Letters letters) {
    float x = 0;
    size_t lastBreak = 0;
    for (size_t i = 0; i < letters.size(); ++i) {
      if (i > 0 && MayBreakBetween(letters[i - 1].codePoint, letters[i].codePoint) && !EndsInScrap(letters.first(i))) {
        lastBreak = i;
      }
      x += letters[i].advance * scale * BreadthOf(letters[i]);
      if (x > Room() && i > 0 && !IsBlank(letters[i].codePoint)) {
        splitAWord |= lastBreak == 0;
        return lastBreak > 0 ? lastBreak : CutInWord(letters, i);
      }
      x += gap;
    }
    return letters.size();
  }

  void AddLine(Letters letters, size_t offset, bool isWrapped) {
    Typesetting::Line& line = set.lines.emplace_back(Typesetting::Line{.offset = offset});
    float x = 0;
    for (Typesetting::Letter letter : letters) {
      letter.x = x;
      letter.breadth = BreadthOf(letter);
      letter.advance *= scale * letter.breadth;
      x += letter.advance + gap;
      if (!isWrapped || !IsBlank(letter.codePoint)) line.width = std::min(x - gap, Room());
      line.letters.push_back(letter);
    }
  }

  void EndInEllipsis(Typesetting::Line& line) const {
    std::vector<Typesetting::Letter>& letters = line.letters;
    Typesetting::Letter mark = letters.empty() ? Typesetting::Letter() : letters.back();
    mark.codePoint = Ellipsis;
    mark.advance = order.font->Advance(Ellipsis, set.fontSize);
    auto end = [&] { return letters.empty() ? 0 : letters.back().x + letters.back().advance + gap; };
    while (!letters.empty() && (end() + mark.advance > Room() || IsBlank(letters.back().codePoint))) letters.pop_back();
    mark.x = end();
    letters.push_back(mark);
    line.width = mark.x + mark.advance;
    line.endsInBreak = false;
  }

  const Typesetting::Order& order;
  float scale;
  float gap;
  float squareBreadth = 1;
  Typesetting set;
  size_t paragraphs = 0;
  bool splitAWord = false;
  bool leftOneAlone = false;
};

}  // namespace

Typesetting Typesetting::Of(const Order& order) {
  std::string lacking;
  const std::vector<Letter> letters = LettersOf(order, lacking);
  bool mayBreakWords = false;
  for (float scale = 1;; scale *= ShrinkStep) {
    Setter setter(order, letters, scale);
    if (scale == 1 && setter.SplitsAWord()) mayBreakWords = Setter(order, letters, SmallestForWholeWords).SplitsAWord();
    bool mayShrink = order.overflow == Overflow::Shrink && order.fontSize * scale > SmallestFont;
    if (mayShrink && !setter.Fits(mayBreakWords)) continue;
    Typesetting set = std::move(setter).Finish();
    set.lacking = std::move(lacking);
    return set;
  }
}
