/*
 * Runs the registered checks and gathers their complaints as lines of text. Registrations fill one
 * shared map, and RunAll gives each check a Checker of its own, so complaints are capped per
 * check. The helpers report through That, which puts the current stack of places in front. At
 * keeps that stack and turns exceptions into complaints, so a broken row does not stop the rows
 * after it.
 */
#include "tables/check/Checker.h"

#include <map>

#include "engine/base/Records.h"
#include "engine/base/Strings.h"
#include "engine/paint/Picture.h"
#include "tables/SysMessageTable.h"

namespace {

// Of one check: a single mistake can upset a thousand rows.
constexpr size_t MostComplaintsShown = 6;

// Filled before main, only read afterwards.
std::multimap<std::string_view, Checker::Check>& Checks() {
  // Built inside the function because registrations in different source files run in no fixed
  // order, and the first must already find a map. The keys are views, so names must outlive it, as
  // the literals from TABLE_CHECK do.
  static std::multimap<std::string_view, Checker::Check> checks;
  return checks;
}

}  // namespace

Checker::Registration::Registration(std::string_view name, Check check) { Checks().emplace(name, check); }

std::vector<std::string> Checker::RunAll() {
  std::vector<std::string> all;
  for (const auto& named : Checks()) {
    Checker checker;
    // The check's name becomes the outermost place, so it starts each of its complaints.
    checker.At(std::string(named.first), [&] { named.second(checker, *TableManager::Instance()); });
    // With nine complaints, six are shown and one line says "3 more"; with six or fewer there is
    // no such line.
    const size_t shown = std::min(checker.complaints.size(), MostComplaintsShown);
    all.insert(all.end(), checker.complaints.begin(), checker.complaints.begin() + shown);
    if (shown < checker.complaints.size())
      all.push_back(Format("{0}: {1} more", named.first, checker.complaints.size() - shown));
  }
  return all;
}

void Checker::That(bool holds, std::string_view complaint) {
  if (!holds) complaints.push_back(Format("{0}: {1}", Join(places, ", "), complaint));
}

void Checker::InRange(std::string_view what, double value, double lowest, double highest) {
  // Written as a test for passing, so that NaN, which fails both comparisons, is reported.
  if (value >= lowest && value <= highest) return;
  That(false, Format("{0} is {1:0.#####}, outside {2:0.#####} to {3:0.#####}", what, value, lowest, highest));
}

void Checker::HasText(int id) {
  if (!TableManager::Instance()->sysMessageTable[id]) That(false, Format("there is no text {0}", SysMessageType(id)));
}

void Checker::HasAsset(AssetKind kind, std::string_view path) {
  if (!Assets::Find(kind, path)) That(false, Format("there is no {0} \"{1}\"", ToLower(ToText(kind)), path));
}

void Checker::HasTextTaking(int id, int count) {
  HasText(id);
  const std::string text = TextOf(id);
  // Goes one past the last placeholder: for a count of 2, {0} and {1} must be there and {2} must
  // not.
  for (int i = 0; i <= count; ++i) {
    // The closing brace is left out of the search so that a placeholder with a format, such as
    // {0:0.#}, counts too.
    if (Contains(text, "{" + std::to_string(i)) == (i < count)) continue;
    return That(false, Format("the text {0} does not take {1} values", SysMessageType(id), count));
  }
}

void Checker::HasPicture(std::string_view before, std::string_view name, std::string_view after) {
  const std::string path = Format("{0}{1}{2}", before, name, after);
  // An empty name is refused first, since the path would then hold only what the screen adds.
  if (!name.empty() && (Assets::Find(AssetKind::Picture, path) || Picture::Named(path))) return;
  That(false, Format("there is no picture \"{0}\"", path));
}

void Checker::At(std::string place, const std::function<void()>& work) {
  places.push_back(std::move(place));
  try {
    work();
  } catch (const std::exception& error) {
    // Must come before the place is popped, or the complaint would not say where it arose.
    That(false, error.what());
  }
  places.pop_back();
}

std::string Checker::PlaceOf(const Table& table, int number, const void* row) {
  // A record type without fields has no first column to identify the row, so its number has to do.
  if (table.recordType->fields.empty()) return Format("{0} row {1}", table.name, number);
  const Field& first = table.recordType->fields.front();
  return Format("{0} row {1} ({2} {3})", table.name, number, first.name, Records::Print(first.type(), first.In(row)));
}
