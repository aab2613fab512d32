/*
 * Turns a short pattern text into the names it stands for. Members cuts the list at its blanks and
 * hands the words to SpellOut, which resolves one bracket and calls itself on the results until
 * none is left. The finished names gather in one vector shared by the whole recursion, so the cap
 * on its size holds for the list as a whole.
 */
#include "engine/paint/Members.h"

#include <algorithm>

#include "engine/base/Failure.h"
#include "engine/paint/Words.h"

namespace Painting {
namespace {

// A list that allows nearly everything would let misspelt names through again.
constexpr size_t MostMembers = 2000;

std::vector<std::string> NumbersOfRange(std::string_view range) {
  const std::vector<std::string_view> ends = Pieces(range, '-');
  const bool isRange = ends.size() == 2 && range.find_first_not_of("0123456789-") == range.npos;
  if (!isRange) Fail("[" + std::string(range) + "] is no range of numbers");
  const size_t first = std::stoul(std::string(ends[0])), last = std::stoul(std::string(ends[1]));
  // The difference is unsigned, so it may be taken only once last is known not to lie below first.
  if (last < first || last - first >= MostMembers) Fail("[" + std::string(range) + "] is empty or too long");

  std::vector<std::string> numbers;
  for (size_t number = first; number <= last; ++number) {
    const std::string digits = std::to_string(number);
    // The first end sets the least width: [8-10] gives 8, 9, 10 and [08-10] gives 08, 09, 10.
    numbers.push_back(std::string(std::max(ends[0].size(), digits.size()) - digits.size(), '0') + digits);
  }
  return numbers;
}

void SpellOut(const std::string& word, std::vector<std::string>& members) {
  const size_t open = word.find_first_of("[(");
  if (open == word.npos) {
    if (members.size() == MostMembers) Fail("a family has too many members");
    return members.push_back(word);
  }
  // The nearest closing bracket of the same kind ends the group, so a range can sit inside a
  // choice: (A[1-2]|B) gives A1, A2, B.
  const size_t close = word.find(word[open] == '[' ? ']' : ')', open);
  if (close == word.npos) Fail("a bracket is left open in " + word);
  const std::string_view inside = std::string_view(word).substr(open + 1, close - open - 1);
  auto spellOutEach = [&](const auto& choices) {
    // The leftmost bracket varies slowest: A[1-2](x|y) gives A1x, A1y, A2x, A2y.
    for (std::string_view one : choices) SpellOut(word.substr(0, open).append(one) + word.substr(close + 1), members);
  };
  if (word[open] == '[') {
    spellOutEach(NumbersOfRange(inside));
  } else {
    spellOutEach(Pieces(inside, '|'));
  }
}

}  // namespace

std::vector<std::string> Members(std::string_view list) {
  std::vector<std::string> members;
  for (std::string_view word : Pieces(list, ' ')) SpellOut(std::string(word), members);
  return members;
}

}  // namespace Painting
