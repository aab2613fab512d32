/*
 * Keeps one bounded queue of requests for each App: Note appends to it, and the other two
 * functions copy out of it, oldest first.
 */
#include "engine/device/phone/Service.h"

#include <deque>

#include "engine/base/Strings.h"

namespace Phone {
namespace {

constexpr size_t RecordLength = 1000;

PerApp<std::deque<std::pair<std::string, Details>>> record;

}  // namespace

std::vector<Details> Asked(std::string_view what) {
  std::vector<Details> found;
  for (const auto& [kind, details] : *record) {
    if (kind == what) found.push_back(details);
  }
  return found;
}

std::vector<std::string> WholeRecord() {
  std::vector<std::string> lines;
  for (const auto& [kind, details] : *record) lines.push_back(kind + " " + Join(details, " "));
  return lines;
}

void Note(std::string what, Details details) {
  record->emplace_back(std::move(what), std::move(details));
  // Entry 1001 pushes out the oldest, so a long run can lose early requests that Asked would
  // otherwise find.
  if (record->size() > RecordLength) record->pop_front();
}

}  // namespace Phone
