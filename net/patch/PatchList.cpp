#include "net/patch/PatchList.h"

#include "core/util/Crc.h"
#include "core/util/XXTea.h"
#include "engine/base/Failure.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/base/Zip.h"
#include "engine/base/Zlib.h"
#include "engine/device/LocalFiles.h"
#include "engine/transport/Url.h"
#include "net/patch/FileDownload.h"

namespace G::Network {
namespace {

constexpr size_t LargestList = 64 << 20;
constexpr int64_t LargestSize = int64_t{1} << 40;  // So that the sizes of a whole list can be added up.
constexpr size_t FieldsWithoutCrc = 7, FieldsWithCrc = 8;
constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";

std::string WithSlashes(const std::string& path) { return Replace(path, "\\", "/"); }
std::string AsFolder(const std::string& path) { return path.empty() || path.ends_with('/') ? path : path + "/"; }

std::vector<std::string> LinesOf(ByteView file, std::span<const uint32_t> key) {
  std::optional<Bytes> packed = Util::XXTea(key).Decrypt(file);
  if (!packed) Fail("The list cannot be deciphered");
  Bytes plain = Zlib::Decompress(*packed, LargestList);
  std::string_view text = AsText(plain);
  if (text.starts_with(ByteOrderMark)) text.remove_prefix(ByteOrderMark.size());
  return Split(Replace(Replace(text, "\r\n", "\n"), "\r", "\n"), '\n');
}

int64_t NumberUpTo(int64_t largest, const std::string& field) {
  std::optional<int64_t> number = ParseInt64(field);
  if (!number || *number < 0 || *number > largest) Fail("Not a number that fits: " + field);
  return *number;
}

// What is no hash reads as none.
Hash128 HashIn(const std::string& field) {
  Hash128 hash{};
  std::optional<Bytes> bytes = FromHex(field);
  if (bytes && bytes->size() == hash.size()) std::ranges::copy(*bytes, hash.begin());
  return hash;
}

PatcherItem ItemOf(const std::vector<std::string>& fields) {
  bool hasCrc = fields.size() == FieldsWithCrc;
  return {.FileName = fields[1],
          .ZipName = fields[2],
          .Relative = fields[0],
          .FileSize = NumberUpTo(LargestSize, fields[3]),
          .ZipSize = NumberUpTo(LargestSize, fields[4]),
          .LastWriteTime = {NumberUpTo(DateTime::Max().ticks, fields[5])},
          .HasCRC = hasCrc,
          .CRC = hasCrc ? static_cast<uint32_t>(NumberUpTo(UINT32_MAX, fields[6])) : 0,
          .Hash128 = HashIn(fields.back())};
}

}  // namespace

bool PatcherItem::IsUpToDate() const {
  std::string unread;  // Fetched again, like one that is missing.
  const std::optional<Bytes> contents = LocalFiles::Current().Read(Target, unread);
  return contents && std::ssize(*contents) == FileSize && (!HasCRC || Util::Crc::GetCRC(*contents) == CRC);
}

void PatcherItem::Unpack() const {
  if (FileName == ZipName) return;
  LocalFiles& files = LocalFiles::Current();
  Bytes archive = files.Read(downloadedFile).value_or(Bytes());
  files.Delete(downloadedFile);
  for (const Zip::Entry& entry : Zip::Unpack(archive, FileDownload::LargestFile)) {
    files.Write(PatchList::Below(TargetFolder, entry.name), entry.contents);
  }
}

std::vector<PatcherItem> PatchList::Read(ByteView file, std::span<const uint32_t> key, const Url& serverFolder,
                                         const std::string& targetFolder) {
  std::vector<PatcherItem> items;
  for (const std::string& line : LinesOf(file, key)) {
    std::vector<std::string> fields = Split(line, ',');
    if (fields.size() != FieldsWithoutCrc && fields.size() != FieldsWithCrc) break;
    PatcherItem& item = items.emplace_back(ItemOf(fields));
    item.TargetFolder = targetFolder;
    item.Target = Below(targetFolder, item.FileName);
    item.downloadedFile = Below(targetFolder, item.ZipName);
    item.listedUrl = AddressOf(serverFolder, item.Relative, item.ZipName);
  }
  return items;
}

std::string PatchList::Below(const std::string& folder, const std::string& name) {
  if (!Files::StaysInside(WithSlashes(name))) Fail("Not a file of the folder: " + name);
  return AsFolder(folder) + WithSlashes(name);
}

std::string PatchList::AddressOf(const Url& serverFolder, const std::string& relative, const std::string& name) {
  std::string path = Replace(AsFolder(WithSlashes(relative)), " ", "%20");
  path += Replace(Url::Escape(WithSlashes(name)), "%2F", "/");
  std::optional<Url> address = serverFolder.Resolve(path);
  if (!address) Fail("Not a web address: " + path);
  return Replace(address->text, ",", "%2C");  // The download service's reports have commas between their fields.
}

}  // namespace G::Network
