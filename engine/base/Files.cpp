#include "engine/base/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <filesystem>

#include "engine/base/Failure.h"

namespace {

bool WriteAll(int file, ByteView contents) {
  while (!contents.empty()) {
    ssize_t written = write(file, contents.data(), contents.size());
    if (written < 0 && errno != EINTR) return false;
    if (written > 0) contents = contents.subspan(written);
  }
  return fsync(file) == 0;
}

}  // namespace

std::optional<Bytes> Files::Read(const std::string& path) {
  std::error_code error;
  auto size = std::filesystem::file_size(path, error);
  FILE* file = error ? nullptr : std::fopen(path.c_str(), "rbe");
  if (!file) return std::nullopt;
  Bytes contents(size);
  bool whole = size == 0 || std::fread(contents.data(), 1, size, file) == size;
  std::fclose(file);
  if (!whole) return std::nullopt;
  return contents;
}

void Files::Write(const std::string& path, ByteView contents) {
  std::error_code ignored;  // What matters shows when the file is opened.
  const std::filesystem::path folder = std::filesystem::absolute(path, ignored).parent_path();
  std::filesystem::create_directories(folder, ignored);

  const Turn turn(folder);
  const std::string draft = path + ".draft";
  unlink(draft.c_str());
  int file = open(draft.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, S_IRUSR | S_IWUSR);
  if (file < 0) Fail("Cannot write " + path + ": " + std::strerror(errno));
  bool written = WriteAll(file, contents);
  written = close(file) == 0 && written;
  if (written && std::rename(draft.c_str(), path.c_str()) == 0) return turn.Sync();
  std::string why = std::strerror(errno);
  unlink(draft.c_str());
  Fail("Cannot write " + path + ": " + why);
}

Files::Turn::Turn(const std::string& folder) : handle(open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)) {
  while (handle >= 0 && flock(handle, LOCK_EX) != 0 && errno == EINTR) {
  }
}

// Some file systems cannot do it for a folder. The file is whole there too.
void Files::Turn::Sync() const { fsync(handle); }

Files::Turn::~Turn() {
  if (handle >= 0) close(handle);
}

bool Files::StaysInside(std::string_view name) {
  if (name.empty() || name.starts_with('/') || name.find('\0') != name.npos) return false;
  std::filesystem::path path(name);
  return std::find(path.begin(), path.end(), "..") == path.end() && path.lexically_normal() != ".";
}
