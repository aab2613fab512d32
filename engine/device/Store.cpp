#include "engine/device/Store.h"

#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/base/Xml.h"
#include "engine/device/LocalFiles.h"
#include "engine/scene/App.h"

namespace {

// One line a key: "int" or "text", the key and the value, with tabs between.
constexpr char FileName[] = "settings.txt";
// The same again. The settings hold a guest's only way into their account.
constexpr char SpareName[] = "settings.copy";
// What could not be read, for whoever may still mend it.
constexpr char DamagedName[] = "settings.damaged";

std::string Escape(std::string_view text) {
  return Replace(Replace(Replace(text, "%", "%25"), "\t", "%09"), "\n", "%0A");
}

std::string Unescape(std::string_view text) {
  return Replace(Replace(Replace(text, "%0A", "\n"), "%09", "\t"), "%25", "%");
}

std::string LineFor(const std::string& key, int32_t number) {
  return "int\t" + Escape(key) + "\t" + std::to_string(number) + "\n";
}

std::string LineFor(const std::string& key, const std::string& text) {
  return "text\t" + Escape(key) + "\t" + Escape(text) + "\n";
}

template <class T, class Values>
T ValueOr(const Values& values, const std::string& key, T absent) {
  auto found = values.find(key);
  const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
  return value ? *value : absent;
}

}  // namespace

Store& Store::Current() { return App::Current().Get<Store>(); }

// Reading here also makes LocalFiles the older service, which is therefore still there for the last save.
Store::Store() {
  LocalFiles& files = LocalFiles::Current();
  std::string trouble;
  const std::optional<Bytes> kept = files.Read(FileName, trouble), copied = files.Read(SpareName, trouble);
  if (trouble.empty() && !kept && !copied) return;  // The first start.
  const Bytes file = kept.value_or(Bytes()), spare = copied.value_or(Bytes());
  const bool isCutShort = file.size() < spare.size() && AsText(spare).starts_with(AsText(file));
  const bool isSound = ReadLines(AsText(file)) && !file.empty() && !isCutShort;
  if (isSound) return;

  const bool isSpareSound = ReadLines(AsText(spare)) && !spare.empty();
  if (!trouble.empty()) {
    if (!isSpareSound) Fail(trouble);
    files.Rename(FileName, DamagedName);
  }
  if (!values.empty() && spare.empty()) return;  // Only some lines are lost.
  Log::Warning(values.empty() ? "The settings are lost, and so is their copy"
                              : "The settings are damaged or missing; their copy is used");
  if (values.empty()) Guard([&] { files.Write(DamagedName, file.empty() ? spare : file); });
  files.Report(values.empty() ? DataLoss::All : DataLoss::Recent);
  changed = true;
}

void Store::OnMade() { App::Current().pauseChanged.Add({this, &Store::Save}); }

int32_t Store::GetInt(const std::string& key, int32_t absent) const { return ValueOr(values, key, absent); }

std::string Store::GetText(const std::string& key, std::string absent) const {
  return ValueOr(values, key, std::move(absent));
}

void Store::Set(const std::string& key, Value value) {
  const auto held = values.find(key);
  if (held != values.end() && held->second == value) return;
  values[key] = std::move(value);
  changed = true;
}

void Store::Delete(const std::string& key) { changed |= values.erase(key) > 0; }

void Store::DeleteAll() {
  values.clear();
  changed = true;
}

void Store::Save() {
  if (!changed) return;
  std::string file = values.empty() ? "\n" : "";  // An empty file is a damaged one.
  for (const auto& [key, value] : values)
    file += std::visit([&](const auto& held) { return LineFor(key, held); }, value);
  // The copy first: emptied settings beside an older copy would look like damage.
  changed = !Guard([&] {
    for (const char* name : {SpareName, FileName}) LocalFiles::Current().Write(name, AsBytes(file));
  });
}

bool Store::ReadLines(std::string_view file) {
  bool allRead = true;
  for (const std::string& line : Split(file, '\n', EmptyPieces::Drop)) {
    if (ReadLine(line)) continue;
    Log::Warning("A damaged line of the settings is left out");
    allRead = false;
  }
  return allRead;
}

bool Store::ReadLine(std::string_view line) {
  std::vector<std::string> fields = Split(line, '\t');
  if (fields.size() != 3) return false;
  if (fields[0] == "text") {
    values[Unescape(fields[1])] = Unescape(fields[2]);
    return true;
  }
  int32_t number = 0;
  if (fields[0] != "int" || !FromText(fields[2], number)) return false;
  values[Unescape(fields[1])] = number;
  return true;
}
