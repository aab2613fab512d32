/*
 * Turns comma-separated text into a header and rows that remember their line numbers. Parse splits
 * the text into lines, CellsOf splits a line into cells, and AddLine makes the first accepted line
 * the header and fits later ones to it. A bad line is left out and reported in refusals while
 * parsing goes on, so a caller has to look there as well as at the result.
 */
#include "tables/pack/Csv.h"

#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"

namespace {

// Left in place, these bytes would become part of the first line's first cell.
constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";

// Both take the cell off the front of the line, up to its comma.
std::string TakePlainCell(std::string_view& line) {
  // Without a comma, find gives npos and substr takes the whole rest.
  const std::string_view cell = line.substr(0, line.find(','));
  line.remove_prefix(cell.size());
  return std::string(cell);
}

std::string TakeQuotedCell(std::string_view& line) {
  std::string cell;
  // Each pass takes one quoted stretch. A quote right after the closing one stands for a literal
  // quote and opens the next stretch, so "a""b" becomes a"b.
  while (line.starts_with('"')) {
    const size_t closing = line.find('"', 1);
    if (closing == line.npos) Fail("a quote is not closed");
    cell += line.substr(1, closing - 1);
    line.remove_prefix(closing + 1);
    if (line.starts_with('"')) cell += '"';
  }
  if (!line.empty() && !line.starts_with(',')) Fail("something follows a closing quote");
  return cell;
}

std::vector<std::string> CellsOf(std::string_view line) {
  if (!Unicode::IsValid(line)) Fail("the line is not UTF-8");
  std::vector<std::string> cells;
  while (true) {
    // Lines are split before cells, so even a quoted cell cannot span two; a line break is written
    // as a backslash and n.
    cells.push_back(Replace(line.starts_with('"') ? TakeQuotedCell(line) : TakePlainCell(line), "\\n", "\n"));
    // Tested before the comma is removed, so that "a," still yields a second, empty cell.
    if (line.empty()) return cells;
    line.remove_prefix(1);
  }
}

void AddLine(Csv& csv, Csv::Line line) {
  if (csv.header.cells.empty()) {
    csv.header = std::move(line);
    return;
  }
  const size_t columns = csv.header.cells.size();
  if (line.cells.size() > columns) Fail(Format("{0} cells stand under {1} columns", line.cells.size(), columns));
  // Short lines are padded with empty cells, so every row is as wide as the header.
  line.cells.resize(columns);
  csv.rows.push_back(std::move(line));
}

}  // namespace

Csv Csv::Parse(std::string file, std::string_view text, std::vector<std::string>& refusals) {
  if (text.starts_with(ByteOrderMark)) text.remove_prefix(ByteOrderMark.size());
  Csv csv{std::move(file)};
  int number = 0;
  for (std::string& line : Split(text, '\n')) {
    // Counted before any line is skipped, so reported places match the file, starting from 1.
    ++number;
    if (line.ends_with('\r')) line.pop_back();
    if (line.starts_with('#') || line.find_first_not_of(Blanks) == line.npos) continue;
    try {
      AddLine(csv, {number, CellsOf(line)});
    } catch (const Failure& failure) {
      refusals.push_back(Format("{0}: {1}", csv.PlaceOf({number}), failure.what()));
    }
  }
  return csv;
}

std::string Csv::PlaceOf(const Line& line) const { return Format("{0}:{1}", file, line.number); }
