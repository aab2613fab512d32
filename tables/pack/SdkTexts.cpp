/*
 * Reads the SDK's texts through TextSources, lays them out by tag number for each language and
 * enciphers the result with XXTea. The layout is the number of places, then a length and the bytes
 * of the text for each place. It holds no ids, so position alone ties a text to its tag.
 */
#include "tables/pack/SdkTexts.h"

#include "core/settings/LanguageSettings.h"
#include "core/settings/Settings.h"
#include "core/text/TextManager.h"
#include "core/util/XXTea.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "tables/pack/TextSources.h"
#include "tables/pack/Vocabulary.h"

using Vastel::StringTag;

// Lets a heading that ends in ":StringTag" take the names of tags in its cells.
TABLE_VOCABULARY(StringTag);

namespace {

constexpr char Source[] = "SdkTexts.csv";

void AddNumber(Bytes& bytes, size_t number) {
  // A length of 300 becomes the bytes 1 and 44, high byte first. One above the limit stops the
  // whole packing instead of adding a refusal.
  if (number > UINT16_MAX) Fail(Format("{0}: a text is longer than 65,535 bytes", Source));
  bytes.push_back(number >> 8);
  bytes.push_back(number & 0xFF);
}

// A place that no tag names holds an empty text.
Bytes Laid(std::map<int32_t, std::string> texts) {
  Bytes bytes;
  AddNumber(bytes, +StringTag::Max);
  for (int32_t place = 0; place < +StringTag::Max; ++place) {
    const std::string& text = texts[place];
    AddNumber(bytes, text.size());
    bytes.insert(bytes.end(), text.begin(), text.end());
  }
  return bytes;
}

void RefuseMissing(const std::map<int32_t, std::string>& texts, std::vector<std::string>& refusals) {
  for (StringTag tag : MembersOf<StringTag>()) {
    if (tag != StringTag::Max && !texts.contains(+tag)) refusals.push_back(Format("{0}: {1} is missing", Source, tag));
  }
}

}  // namespace

std::vector<PackedFile> PackSdkTexts(const std::string& contentFolder, std::vector<std::string>& refusals) {
  const Bytes written = Files::Read(contentFolder + "/" + Source).value_or(Bytes());
  const TextSources texts({Csv::Parse(Source, AsText(written), refusals)}, refusals);
  // English can stand for all languages here, because In gives the same ids for each.
  RefuseMissing(texts.In(Zez::Language::English), refusals);

  const G::Util::XXTea cipher(Settings::Get(Vastel::TextManager::KeySetting));
  if (!cipher.Key()) Fail(Format("The setting {0} is no key", Vastel::TextManager::KeySetting));
  std::vector<PackedFile> files;
  for (Zez::Language language : LanguageSettings::LanguageList) {
    files.push_back({Vastel::TextManager::AssetFolder + ToText(language), *cipher.Encrypt(Laid(texts.In(language)))});
  }
  return files;
}
