// PatcherAsyncBG's check of the expansion file, an archive that the build writes beside the application's package.
#include "engine/base/Format.h"
#include "engine/base/Zip.h"
#include "engine/device/LocalFiles.h"
#include "net/patch/PatcherAsyncBG.h"

namespace G::Network {
namespace {

constexpr char GuidEntry[] = "obb_guid";
constexpr size_t LargestGuidEntry = 4096;

// Finds out whether path can be written by doing it: a failure throws, and the caller takes that
// as unusable. A file already at path would be lost, so it must not be one that is wanted.
void WriteAndRemove(const std::string& path) {
  LocalFiles::Current().Write(path, Bytes{0});
  LocalFiles::Current().Delete(path);
}

}  // namespace

PatcherAsyncBG::ObbCheck PatcherAsyncBG::CheckOBBFilePermission(int32_t versionCode, bool testFileCreate) {
  ObbCheck check;
  int64_t expectedSize = GetAppOBBFileSize();
  // An unknown size, -1 or 0, leaves obbsize at its default.
  if (expectedSize > 0) check.obbsize = static_cast<int32_t>(expectedSize);

  LocalFiles& files = LocalFiles::Current();
  std::string path = client->GetOBBFilePath(versionCode);
  try {
    std::optional<int64_t> size = files.SizeOf(path);
    if (size && expectedSize > 0) {
      // Both the guid and the size must match, or the file is deleted as belonging to another
      // build. The result is usable even then, so it does not promise that the file is there; only
      // an exception, such as a failed deletion, denies it.
      if (GetAppObbGuidFromObbFile(path) != client->GetAppObbGuid() || size != expectedSize) files.Delete(path);
      check.usable = true;
    } else if (testFileCreate) {
      WriteAndRemove(size ? path + ".test" : path);  // A file that cannot be judged stays.
      check.usable = true;
    }
  } catch (const std::exception&) {
    check.usable = false;
  }
  return check;
}

int64_t PatcherAsyncBG::GetAppOBBFileSize() {
  try {
    // Text that is not a number and a module that throws both end as -1, which the check treats as
    // no known size.
    return ParseInt64(client->GetAppSplitBinarySize()).value_or(-1);
  } catch (const std::exception&) {
    return -1;
  }
}

std::string PatcherAsyncBG::GetAppObbGuidFromObbFile(const std::string& path) {
  // A missing archive or entry ends as an empty text and not as an error.
  Bytes archive = LocalFiles::Current().Read(path).value_or(Bytes());
  Bytes entry = Zip::Read(archive, GuidEntry, LargestGuidEntry).value_or(Bytes());
  std::string_view text = AsText(entry);
  // Only the first line counts: "abc\r\n" gives "abc". Without a line break, find_first_of returns
  // npos and substr takes the whole text.
  return std::string(text.substr(0, text.find_first_of("\r\n")));
}

}  // namespace G::Network
