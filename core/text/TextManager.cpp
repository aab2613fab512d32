/*
 * Loads a packed, enciphered table of texts for one language and answers lookups by tag number.
 * Initialize chooses the asset, deciphers it with the key from Settings and passes the plain bytes
 * to ReadTable, which fills the table in the shared state. GetString then indexes that table, and
 * gives a fixed text as long as none is loaded.
 */
#include "core/text/TextManager.h"

#include "core/settings/ResourceManager.h"
#include "core/settings/Settings.h"
#include "core/util/XXTea.h"
#include "engine/base/Log.h"
#include "engine/base/Unicode.h"
#include "engine/device/Locale.h"
#include "engine/scene/App.h"

namespace Vastel::TextManager {

LONG_ENUM_NAMES(StringTag, "core/text/StringTag.inc");

namespace {

struct State {
  std::string languageSetting = Locale::Current().LanguageName();
  // Empty until a table has been read, which is how SetLanguageSetting knows that it must load
  // even for an unchanged language.
  std::optional<std::vector<std::string>> textTable;
};

PerApp<State> state;

Ref<TextAsset> FindAsset() {
  // The order is the fallback: the language asked for, then English, then Korean.
  for (const std::string& language : {state->languageSetting, std::string("English"), std::string("Korean")}) {
    if (auto asset = ResourceManager::LoadInternalResource<TextAsset>(AssetFolder + language)) return asset;
  }
  return {};
}

ByteView Take(ByteView& rest, size_t count) {
  if (rest.size() < count) Fail("The SDK's text table ends too early");
  // Returns the first bytes and moves the caller's view past them: taking 2 of 10 leaves 8 in
  // rest.
  return std::exchange(rest, rest.subspan(count)).first(count);
}

size_t TakeNumber(ByteView& rest) {
  ByteView bytes = Take(rest, 2);
  // The high byte comes first: 0x01 0x2C gives 300.
  return bytes[0] << 8 | bytes[1];
}

void ReadTable(ByteView rest) {
  std::vector<std::string>& table = state->textTable.emplace();
  // The data is a 16-bit count, then for each text a 16-bit length in bytes and the bytes
  // themselves.
  for (size_t count = TakeNumber(rest); table.size() < count;) {
    size_t length = TakeNumber(rest);
    // By way of code points, which turns what is no UTF-8 into the replacement character.
    table.push_back(Unicode::FromCodePoints(Unicode::ToCodePoints(AsText(Take(rest, length)))));
  }
}

}  // namespace

void Initialize(const Text& ls, const Ref<TextAsset>& textAsset) {
  // Must come before FindAsset, which reads the language from the state.
  if (!ls.IsAbsent()) state->languageSetting = ls;
  Ref<TextAsset> asset = textAsset ? textAsset : FindAsset();
  if (!asset) return Log::Error("textAsset is null");

  std::optional<Bytes> plain = G::Util::XXTea(Settings::Get(KeySetting)).Decrypt(asset->bytes);
  if (!plain) Fail("The SDK's text table cannot be deciphered");
  ReadTable(*plain);
}

void SetLanguageSetting(std::string_view ls) {
  if (state->languageSetting != ls || !state->textTable) Initialize(ls);
}

const std::string& GetLanguageSetting() { return state->languageSetting; }

const std::string& GetString(StringTag tag) {
  static const std::string unknown = "Unknown Text";
  const auto& table = state->textTable;
  // The range is checked on both sides, as a tag may be negative or lie beyond a shorter table.
  return table && +tag >= 0 && +tag < std::ssize(*table) ? (*table)[+tag] : unknown;
}

}  // namespace Vastel::TextManager
