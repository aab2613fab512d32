/*
 * Turns the cells of CSV lines into typed fields of records. Begin matches the headings of a
 * source to the fields, and Read fills one record from each line by them, so Begin has to give
 * true before Read is called. What is wrong with a heading or a cell is thrown as a Failure and
 * caught in these two, which go on to the next and note a refusal. The keys taken outlast Begin
 * and so cover all sources given to one reader.
 */
#include "tables/pack/RowReader.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "tables/SysMessageType.h"
#include "tables/pack/Vocabulary.h"

namespace {

std::optional<int64_t> NumberIn(const std::string& cell, const EnumNames* vocabulary) {
  // A cell that reads as a number is not looked up as a name.
  if (std::optional<int64_t> number = ParseInt64(cell)) return number;
  return (vocabulary ? *vocabulary : NamesOf(SysMessageType{})).ValueOf(cell);
}

}  // namespace

bool RowReader::Begin(const Csv& next) {
  source = &next;
  columns.clear();
  for (const std::string& heading : source->header.cells) {
    try {
      columns.push_back(ColumnFor(Trim(heading)));
    } catch (const Failure& failure) {
      Refuse(source->header, heading, failure.what());
    }
  }
  // A refused heading adds no column, which would shift those after it against their cells. A
  // remark does add one, with a null field.
  return columns.size() == source->header.cells.size();
}

bool RowReader::Read(const Csv::Line& line, void* row) {
  bool isSound = true;
  for (size_t i = 0; i < columns.size(); ++i) {
    if (!columns[i].field) continue;
    try {
      Fill(columns[i], line.cells[i], row);
    } catch (const Failure& failure) {
      Refuse(line, columns[i].field->name, failure.what());
      isSound = false;
    }
  }
  // Only a sound line claims its key, so a faulty one does not block a later line with the same
  // key.
  return isSound && (!isKeyed || ClaimKey(line, row));
}

int64_t RowReader::KeyOf(const void* row) const {
  const Field& first = record.fields.at(0);
  return GetInteger(first.type(), first.In(row));
}

RowReader::Column RowReader::ColumnFor(const std::string& heading) const {
  if (heading.starts_with('#')) return {};
  // The first colon divides, so "Price:Zez::PriceType" gives the field Price and the vocabulary
  // Zez::PriceType.
  const size_t colon = heading.find(':');
  const Field* field = record.Find(heading.substr(0, colon));
  if (!field) Fail("the table has no such column");
  if (std::ranges::count(columns, field, &Column::field) > 0) Fail("the column stands twice");

  if (colon == heading.npos) {
    const EnumNames* own = field->type().enumNames;
    return {field, own ? own : Vocabulary::Find(field->name)};
  }
  const EnumNames* named = Vocabulary::Find(heading.substr(colon + 1));
  if (!named) Fail("there is no TABLE_VOCABULARY of that name");
  return {field, named};
}

void RowReader::Fill(const Column& column, const std::string& cell, void* row) {
  const Type& type = column.field->type();
  void* value = column.field->In(row);
  const bool isText = type.kind == TypeKind::Text;
  const std::string written = isText ? cell : Trim(cell);
  // An empty cell leaves the value that the record already had.
  if (written.empty() && !isText) return;

  if (!type.IsInteger()) {
    if (!SetFromText(type, value, written)) Fail(Format("\"{0}\" is no {1}", written, type.Name()));
    return;
  }
  const std::optional<int64_t> number = NumberIn(written, column.vocabulary);
  if (!number) Fail(Format("\"{0}\" is neither a whole number nor a name that this column knows", written));
  // For example, 300 does not fit into a field of 8 bits.
  if (!SetInteger(type, value, *number)) Fail(Format("{0} does not fit into {1} bits", *number, type.size * 8));
}

bool RowReader::ClaimKey(const Csv::Line& line, const void* row) {
  // An existing entry stays as it is, so the message names the line that took the key first.
  const auto [first, isNew] = placeOfKey.emplace(KeyOf(row), source->PlaceOf(line));
  if (!isNew) Refuse(line, record.fields[0].name, Format("{0} is taken at {1}", first->first, first->second));
  return isNew;
}

void RowReader::Refuse(const Csv::Line& line, std::string_view column, std::string_view why) {
  refusals.push_back(Format("{0}, {1}: {2}", source->PlaceOf(line), column, why));
}
