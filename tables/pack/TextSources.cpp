/*
 * Reads texts in all languages from CSV lines, checks their wording and gives them out one
 * language at a time. The constructor does all the reading, through a keyed RowReader, so that an
 * Id stands only once across the sources; Pack and In merely go over the lines kept. A line with
 * faulty wording is noted but stays, while one that cannot be read is left out.
 */
#include "tables/pack/TextSources.h"

#include <cctype>
#include <set>

#include "core/settings/LanguageSettings.h"
#include "engine/base/Format.h"
#include "engine/base/MessagePack.h"
#include "tables/SysMessageTable.h"
#include "tables/pack/RowReader.h"

namespace {

// One that does not end is none.
std::set<int> PlaceholdersIn(const std::string& text) {
  std::set<int> numbers;
  for (size_t brace = text.find('{'); brace != text.npos; brace = text.find('{', brace + 1)) {
    // "{0} of {1:N0}" gives 0 and 1. In "{0 {1}" the first brace meets another before it is
    // closed, so only 1 counts.
    const size_t end = std::min(text.find_first_of("{}", brace + 1), text.size());
    if (text[end] == '}' && std::isdigit(uint8_t(text[brace + 1]))) numbers.insert(std::atoi(&text[brace + 1]));
  }
  return numbers;
}

}  // namespace

TextSources::TextSources(const std::vector<Csv>& sources, std::vector<std::string>& refusals) {
  RowReader reader(TypeOf<Line>(), true, refusals);
  for (const Csv& source : sources) {
    if (!reader.Begin(source)) continue;
    for (const Csv::Line& written : source.rows) {
      Line line;
      if (!reader.Read(written, &line)) continue;
      CheckWording(line, source.PlaceOf(written), refusals);
      lines.push_back(std::move(line));
    }
  }
}

Bytes TextSources::Pack(Zez::Language language) const {
  MessagePack::Writer writer;
  writer.MapHeader(lines.size());
  for (const Line& line : lines) {
    const QuintaroTable::SysMessage record{line.Id, line.In(language)};
    writer.Int(line.Id);
    MessagePack::Write(writer, TypeOf<QuintaroTable::SysMessage>(), &record);
  }
  return writer.Finish();
}

std::map<int32_t, std::string> TextSources::In(Zez::Language language) const {
  std::map<int32_t, std::string> texts;
  for (const Line& line : lines) texts[line.Id] = line.In(language);
  return texts;
}

const Text& TextSources::Line::In(Zez::Language language) const {
  // The field is found by the language's name, so each language asked for needs a field of just
  // that name.
  const Text& translation = *static_cast<const Text*>(TypeOf<Line>().Find(ToText(language))->In(this));
  return translation.empty() ? English : translation;
}

void TextSources::CheckWording(const Line& line, const std::string& place, std::vector<std::string>& refusals) {
  if (line.English.empty()) refusals.push_back(Format("{0}, English: the text is missing", place));
  for (Zez::Language language : LanguageSettings::LanguageList) {
    // Sets ignore order and repeats, so a translation may move its placeholders. An empty
    // translation is compared as English and passes.
    if (PlaceholdersIn(line.In(language)) == PlaceholdersIn(line.English)) continue;
    refusals.push_back(Format("{0}, {1}: its placeholders are not those of the English text", place, language));
  }
}
