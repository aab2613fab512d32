/*
 * Reads whole files, and replaces them by way of a draft that is flushed and then renamed. A lock
 * on the folder spans the whole replacement, from clearing an old draft to flushing the folder's
 * entries. System errors travel as errno values into a DiskFailure, whose message names the
 * action, the path and the reason.
 */
#include "engine/base/Files.h"

#include <fcntl.h>
#include <pwd.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <filesystem>

namespace {

// write may take only a part or be interrupted, so the loop goes on with the rest. The fsync must
// precede the rename in Write, or the new name could reach the disk before the contents do.
bool WriteAll(int file, ByteView contents) {
  while (!contents.empty()) {
    ssize_t written = write(file, contents.data(), contents.size());
    if (written < 0 && errno != EINTR) return false;
    if (written > 0) contents = contents.subspan(written);
  }
  return fsync(file) == 0;
}

[[noreturn]] void FailTo(const std::string& what, const std::string& path, int error) {
  throw DiskFailure("Cannot " + what + " " + path + ": " + Files::Reason(error, path));
}

}  // namespace

std::optional<Bytes> Files::Read(const std::string& path) {
  const std::optional<int64_t> size = SizeOf(path);
  if (!size) return std::nullopt;
  Bytes contents(*size);
  FILE* file = std::fopen(path.c_str(), "rbe");
  const bool whole = file && std::fread(contents.data(), 1, contents.size(), file) == contents.size();
  // Kept at once, since fclose may change errno.
  const int error = errno;
  if (file) std::fclose(file);
  if (!whole) FailTo("read", path, error);
  return contents;
}

std::optional<int64_t> Files::SizeOf(const std::string& path) {
  std::error_code error;
  const uintmax_t size = std::filesystem::file_size(path, error);
  if (!error) return size;
  // A path that leads through a plain file, or that names a folder, counts as no file too.
  for (int missing : {ENOENT, ENOTDIR, EISDIR}) {
    if (error.value() == missing) return std::nullopt;
  }
  FailTo("read", path, error.value());
}

std::string Files::Reason(int error, const std::string& path) {
  const std::string reason = std::strerror(error);
  if (error != EACCES) return reason;
  struct stat found {};
  // The path itself may be missing or hidden, so this climbs to the nearest place that can be
  // looked up and reports its owner.
  std::filesystem::path place = std::filesystem::absolute(path);
  while (stat(place.c_str(), &found) != 0 && place.has_relative_path()) place = place.parent_path();
  if (found.st_uid == geteuid()) return reason;
  const passwd* owner = getpwuid(found.st_uid);
  return reason + ", as it belongs to " + (owner ? owner->pw_name : std::to_string(found.st_uid));
}

void Files::Write(const std::string& path, ByteView contents) {
  std::error_code ignored;  // What matters shows when the file is opened.
  const std::filesystem::path folder = std::filesystem::absolute(path, ignored).parent_path();
  std::filesystem::create_directories(folder, ignored);

  // Writers of one path share the draft's name, so the turn must begin before the old draft is
  // removed.
  const Turn turn(folder);
  const std::string draft = path + ".draft";
  unlink(draft.c_str());
  // O_EXCL refuses an existing file, which is why a leftover draft is unlinked first.
  int file = open(draft.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, S_IRUSR | S_IWUSR);
  if (file < 0) FailTo("write", path, errno);
  bool written = WriteAll(file, contents);
  // close stands first so that it runs even after a failed write.
  written = close(file) == 0 && written;
  if (written && std::rename(draft.c_str(), path.c_str()) == 0) return turn.Sync();
  const int error = errno;
  unlink(draft.c_str());
  FailTo("write", path, error);
}

Files::Turn::Turn(const std::string& folder) : handle(open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)) {
  while (handle >= 0 && flock(handle, LOCK_EX) != 0 && errno == EINTR) {
  }
}

// Some file systems cannot do it for a folder. The file is whole there too.
void Files::Turn::Sync() const { fsync(handle); }

Files::Turn::~Turn() {
  // Closing the handle also gives up the lock.
  if (handle >= 0) close(handle);
}

bool Files::StaysInside(std::string_view name) {
  if (name.empty() || name.starts_with('/') || name.find('\0') != name.npos) return false;
  std::filesystem::path path(name);
  // Whole steps are compared, so "a..b" passes while "a/../b" does not. "./" is refused because it
  // is the folder itself.
  return std::find(path.begin(), path.end(), "..") == path.end() && path.lexically_normal() != ".";
}
