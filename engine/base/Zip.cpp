/*
 * Reads and writes ZIP archives held in memory, through libzip. Unpack and Read put a source over
 * the caller's bytes, open an archive on it and draw entries out piece by piece under a size
 * limit. Pack goes the other way: it has libzip write into an empty source and reads that back.
 * Sources are counted by reference, so the smart pointers must give up exactly the references that
 * libzip takes over.
 */
#include "engine/base/Zip.h"

#include <zip.h>

#include <memory>

#include "engine/base/Failure.h"
#include "engine/base/Files.h"
#include "engine/base/Strings.h"

namespace {

using Source = std::unique_ptr<zip_source_t, decltype(&zip_source_free)>;
using Archive = std::unique_ptr<zip_t, decltype(&zip_discard)>;

constexpr char Damaged[] = "The archive is damaged";
constexpr char Unwritable[] = "Cannot make the archive";

// The 0 leaves the bytes with the caller, who must keep them alive as long as libzip may read
// them.
Source SourceOver(ByteView bytes) {
  Source source(zip_source_buffer_create(bytes.data(), bytes.size(), 0, nullptr), zip_source_free);
  if (!source) Fail(Unwritable);
  return source;
}

Archive Open(const Source& source, int flags) {
  Archive archive(zip_open_from_source(source.get(), flags, nullptr), zip_discard);
  if (!archive) Fail(Damaged);
  zip_source_keep(source.get());  // The archive has taken over one reference.
  return archive;
}

// Counts what really comes out: the sizes that an archive declares may lie.
template <class Read>
Bytes ReadAll(size_t maxSize, Read read) {
  Bytes contents;
  uint8_t piece[16384];
  while (zip_int64_t size = read(piece, sizeof piece)) {
    if (size < 0) Fail(Damaged);
    // `contents` never exceeds `maxSize`, so the subtraction cannot wrap. With a limit of 20000, a
    // first piece of 16384 leaves room for 3616.
    if (size_t(size) > maxSize - contents.size()) Fail("The archive is larger than allowed");
    contents.insert(contents.end(), piece, piece + size);
  }
  return contents;
}

Bytes ReadEntry(zip_t* archive, zip_int64_t index, size_t maxSize) {
  std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(zip_fopen_index(archive, index, 0), zip_fclose);
  if (!file) Fail(Damaged);
  return ReadAll(maxSize, [&](void* to, size_t size) { return zip_fread(file.get(), to, size); });
}

}  // namespace

std::vector<Zip::Entry> Zip::Unpack(ByteView bytes, size_t maxSize) {
  // libzip would take an empty source for an archive without files.
  if (bytes.empty()) Fail(Damaged);
  Source source = SourceOver(bytes);
  Archive archive = Open(source, ZIP_RDONLY);
  std::vector<Entry> entries;
  for (zip_int64_t index = 0; index < zip_get_num_entries(archive.get(), 0); ++index) {
    const char* written = zip_get_name(archive.get(), index, 0);
    if (!written) Fail(Damaged);
    // Must come before both checks below, which look for "/": "..\x" is judged as "../x".
    std::string name = Replace(written, "\\", "/");
    if (name.ends_with('/')) continue;
    if (!Files::StaysInside(name)) Fail("The archive names a file outside its folder");
    entries.push_back({name, ReadEntry(archive.get(), index, maxSize)});
    // Makes the limit one for all files together: of 100 bytes, a file of 60 leaves 40 for the
    // rest. ReadEntry has kept within the limit, so this cannot wrap.
    maxSize -= entries.back().contents.size();
  }
  return entries;
}

std::optional<Bytes> Zip::Read(ByteView bytes, const std::string& name, size_t maxSize) {
  if (bytes.empty()) Fail(Damaged);
  Source source = SourceOver(bytes);
  Archive archive = Open(source, ZIP_RDONLY);
  zip_int64_t index = zip_name_locate(archive.get(), name.c_str(), 0);
  if (index < 0) return std::nullopt;
  // Only trouble with this entry becomes an empty result; what Open throws has already gone to the
  // caller.
  try {
    return ReadEntry(archive.get(), index, maxSize);
  } catch (const Failure&) {
    return std::nullopt;
  }
}

Bytes Zip::Pack(const std::vector<Entry>& entries) {
  // libzip writes no archive that has no files.
  if (entries.empty()) Fail("An archive needs a file");
  Source target = SourceOver({});
  Archive archive = Open(target, ZIP_TRUNCATE);
  for (const Entry& entry : entries) {
    Source contents = SourceOver(entry.contents);
    // Without the overwrite flag, a name that occurs twice fails here.
    if (zip_file_add(archive.get(), entry.name.c_str(), contents.get(), ZIP_FL_ENC_UTF_8) < 0) Fail(Unwritable);
    // On success the archive owns the source; on failure it is still ours to free. The bytes are
    // read only by zip_close, so `entries` must last until then.
    contents.release();
  }
  if (zip_close(archive.get()) < 0) Fail(Unwritable);
  // A successful zip_close has freed the archive. `target` lives on through the reference that
  // Open added.
  archive.release();

  if (zip_source_open(target.get()) < 0) Fail(Unwritable);
  return ReadAll(SIZE_MAX, [&](void* to, size_t size) { return zip_source_read(target.get(), to, size); });
}
