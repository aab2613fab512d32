/*
 * Looks up messages by language and number, and judges text that players have typed. A lookup uses
 * the client's loaded table if that is filled and in the right language, else a Translation that
 * is read on first use and kept for the next call. The checks work on code points and on text
 * elements, since one visible character can be made of several code points.
 */
#include "localserver/rules/Texts.h"

#include <map>
#include <memory>

#include "core/FilePathDefines.h"
#include "core/settings/LanguageSettings.h"
#include "engine/base/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Unicode.h"
#include "engine/paint/Font.h"
#include "engine/scene/App.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"

namespace LocalServer {
namespace {

constexpr size_t MostBytesPerCharacter = 16;  // Accents are not counted, and could be piled up without end.

// Read from the server's own files: at the gate, the client beside it has no tables yet.
class Translation : public SysMessageTable {
 public:
  explicit Translation(const std::string& language) {
    Describe<Record>("SysMessage");
    LoadFrom(Assets::Find(AssetKind::Data, FilePathDefines::TABLE_SYSMESSAGE + language).Read());
  }
};

PerApp<std::map<std::string, std::unique_ptr<Translation>>> translations;

const SysMessageTable& TextsIn(const std::string& language) {
  const SysMessageTable& loaded = Tables().sysMessageTable;
  if (loaded.Count() > 0 && language == LanguageSettings::GetShortName()) return loaded;
  // This makes an empty slot for a new language. Should loading throw, the slot stays null and the
  // next call tries again.
  std::unique_ptr<Translation>& texts = (*translations)[language];
  if (!texts) texts = std::make_unique<Translation>(language);
  return *texts;
}

}  // namespace

Text TextIn(Zez::Language language, int id) {
  const auto row = TextsIn(LanguageSettings::GetShortName(language))[id];
  if (!row) Fail(Format("There is no text {0}", id));
  return row->Message;
}

Text TextIn(const Text& language, int id) {
  Zez::Language known{};
  FromText(language, known);
  return TextIn(known, id);
}

bool IsReadable(const std::string& text, size_t least, size_t most) {
  // The byte limit comes first and bounds the work below: a `most` of 12 lets 192 bytes through.
  // Validity is settled before anything is decoded.
  if (text.size() > most * MostBytesPerCharacter || !Unicode::IsValid(text)) return false;
  // A line feed is let through; a tab or a carriage return is not.
  const auto isControl = [](char32_t c) { return (c < 0x20 && c != '\n') || (c >= 0x7F && c < 0xA0); };
  const size_t length = Unicode::TextElementCount(text);
  return length >= least && length <= most && std::ranges::none_of(Unicode::ToCodePoints(text), isControl);
}

bool HasBlank(const std::string& text) {
  return std::ranges::any_of(Unicode::ToCodePoints(text), Unicode::IsWhiteSpace);
}

// One language's font is enough: whoever has typed it sees it.
bool IsDrawn(const std::string& text) {
  return std::ranges::all_of(Unicode::TextElements(text), [](const std::string& element) {
    const std::u32string characters = Unicode::ToCodePoints(element);
    // One font must have every character of an element, but the next element may use another font.
    // The first character must also have a width, so an element cannot consist of a lone mark
    // without one.
    return std::ranges::any_of(std::array{"EN", "JP", "TW"}, [&](const char* language) {
      const Font& font = Font::Named(language);
      return font.Advance(characters[0], 1) > 0 &&
             std::ranges::all_of(characters, [&](char32_t character) { return font.Has(character); });
    });
  });
}

}  // namespace LocalServer
