/*
 * Turns the source text of an enumerator list into lookup tables, numbering the members as the
 * compiler does. The constructor eats the text from the front through helpers that advance the
 * view they are given, and the lookups afterwards only read what it stored. Names and keys are
 * views into that text, not copies.
 */
#include "engine/base/Enum.h"

#include <cstdlib>

#include "engine/base/Failure.h"
#include "engine/base/Strings.h"

namespace {

void SkipBlanksAndComments(std::string_view& text) {
  while (true) {
    // find_first_not_of gives npos when only blanks are left; the minimum turns that into emptying
    // the view.
    text.remove_prefix(std::min(text.find_first_not_of(Blanks), text.size()));
    if (!text.starts_with("//")) return;
    text.remove_prefix(std::min(text.find('\n'), text.size()));
  }
}

// Takes what stands before the first of the given characters.
std::string_view TakeUntil(std::string_view& text, std::string_view ends) {
  // Stopping at "/" keeps a comment behind a name or number out of the taken text; the second skip
  // then passes over it.
  SkipBlanksAndComments(text);
  std::string_view taken = text.substr(0, text.find_first_of(ends));
  text.remove_prefix(taken.size());
  SkipBlanksAndComments(text);
  return taken.substr(0, taken.find_last_not_of(Blanks) + 1);
}

bool TakeMark(std::string_view& text, char mark) {
  if (!text.starts_with(mark)) return false;
  text.remove_prefix(1);
  return true;
}

}  // namespace

EnumNames::EnumNames(std::string_view list) {
  int64_t next = 0;
  do {
    std::string_view name = TakeUntil(list, "=,/");
    // An empty list ends here, and so does a comma after the last member.
    if (name.empty()) break;
    // "None = -1, Title" gives -1 and then 0.
    if (TakeMark(list, '=')) next = Evaluate(TakeUntil(list, ",/"));
    members.push_back({name, next});
    values.emplace(name, next);
    // emplace keeps an existing entry, so the first of several members with one value names it.
    names.emplace(next, name);
    ++next;
  } while (TakeMark(list, ','));
}

std::string EnumNames::NameOf(int64_t value) const {
  auto found = names.find(value);
  return found == names.end() ? std::to_string(value) : std::string(found->second);
}

std::optional<int64_t> EnumNames::ValueOf(std::string_view name) const {
  auto found = values.find(name);
  return found == values.end() ? std::nullopt : std::optional(found->second);
}

int64_t EnumNames::Evaluate(std::string_view text) const {
  if (auto earlier = ValueOf(text)) return *earlier;
  std::string digits(text);
  char* end = nullptr;
  // Base 0 reads 0x10 as 16 and 010 as 8, as C++ does.
  int64_t number = std::strtoll(digits.c_str(), &end, 0);
  if (*end) Fail("ENUM: write " + digits + " as a number or as an earlier member");
  return number;
}
