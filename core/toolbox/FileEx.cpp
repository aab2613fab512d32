/*
 * Lists, moves, deletes and relates files and directories on top of std::filesystem. Both listings
 * share FilesAmong and differ only in the iterator they pass. Relative paths are worked out from
 * the text of absolute ones, so neither end has to exist. FileInfoEx holds a path both as given
 * and split up in its absolute form.
 */
#include "core/toolbox/FileEx.h"

#include <fnmatch.h>

#include <algorithm>
#include <filesystem>

#include "engine/base/Strings.h"

namespace fs = std::filesystem;

namespace G::Util {
namespace {

// An absolute path replaces the current directory when joined to it. Normalizing works on the text
// alone: "a/../b" becomes "b" without following links.
fs::path Absolute(const std::string& path) { return (fs::current_path() / path).lexically_normal(); }

std::vector<std::string> StepsOf(const std::string& path) {
  // Dropping empty pieces makes "/a/b/" and "/a/b" give the same steps.
  return Split(Absolute(path).string(), '/', EmptyPieces::Drop);
}

template <class Entries>
std::vector<FileInfoEx> FilesAmong(Entries entries, const std::string& pattern) {
  std::vector<FileInfoEx> files;
  for (const fs::directory_entry& entry : entries) {
    // The shell pattern is tried on the file's name alone, not its directories. Without flags, "*"
    // also matches names that begin with a dot.
    const bool matches = fnmatch(pattern.c_str(), entry.path().filename().c_str(), 0) == 0;
    if (matches && entry.is_regular_file()) files.emplace_back(entry.path());
  }
  return files;
}

// The old file goes only once the new one has arrived.
void Move(const fs::path& from, const fs::path& to) {
  std::error_code error;
  fs::rename(from, to, error);
  // Success ends here too. Only a move between file systems, which a rename cannot do, goes on to
  // copying.
  if (error != std::errc::cross_device_link) return;
  if (fs::copy_file(from, to, fs::copy_options::overwrite_existing, error)) fs::remove(from, error);
}

}  // namespace

FileInfoEx::FileInfoEx(std::string path) : RelativePath(std::move(path)) {
  // Reads the member, because the parameter has already been moved from.
  const fs::path whole = Absolute(RelativePath);
  AbsolutePath = whole;
  Directory = whole.parent_path();
  Name = whole.filename();
}

void DirectoryEx::Create(const std::string& path, bool deleteIfExists) {
  if (deleteIfExists) Delete(path);
  fs::create_directories(path);
}

// False for a path that is missing or is a file, which is left alone.
bool DirectoryEx::Delete(const std::string& path) { return fs::is_directory(path) && fs::remove_all(path) > 0; }

std::vector<FileInfoEx> DirectoryEx::GetFiles(const std::string& dir, const std::string& pattern) {
  return FilesAmong(fs::directory_iterator(dir), pattern);
}

std::vector<FileInfoEx> DirectoryEx::GetAllFiles(const std::string& dir, const std::string& pattern) {
  // Goes down into subdirectories, but by default not through links to directories.
  return FilesAmong(fs::recursive_directory_iterator(dir), pattern);
}

std::string DirectoryEx::GetRelativePath(const std::string& baseDir, const std::string& dir) {
  const std::vector<std::string> from = StepsOf(baseDir);
  const std::vector<std::string> to = StepsOf(dir);
  // Skips the leading steps that both share. From "/a/b/c" to "/a/d" two steps remain to go up and
  // one down, which gives "../../d/". Equal directories give an empty text.
  auto [up, down] = std::ranges::mismatch(from, to);
  std::string path;
  for (; up != from.end(); ++up) path += "../";
  for (; down != to.end(); ++down) path += *down + "/";
  return path;
}

std::optional<std::string> FileEx::GetDirectory(std::string_view filePath) {
  if (filePath.empty()) return {};
  const size_t separator = filePath.find_last_of("/\\");
  // A bare file name has an empty directory, whereas an empty path gives nothing at all.
  return std::string(separator == filePath.npos ? "" : filePath.substr(0, separator));
}

std::optional<std::string> FileEx::SearchParentDirectory(const std::string& filePath, int retryParentDirectory) {
  if (fs::is_regular_file(filePath)) return filePath;
  fs::path directory = fs::path(filePath).parent_path();
  for (int tried = 0; tried < retryParentDirectory; ++tried) {
    // Each try goes one level higher: "x/y/f.txt" is looked for as "x/y/../f.txt", then
    // "x/y/../../f.txt". The path returned keeps these dots.
    directory /= "..";
    const fs::path candidate = directory / fs::path(filePath).filename();
    if (fs::is_regular_file(candidate)) return candidate;
  }
  return {};
}

std::string FileEx::GetRelativePath(const std::string& baseDir, const std::string& filePath) {
  const FileInfoEx file(filePath);
  // The directory part is empty or ends in a slash, so the name can follow directly.
  return DirectoryEx::GetRelativePath(baseDir, file.Directory) + file.Name;
}

void FileEx::MoveTo(const std::string& targetDir, const std::vector<std::string>& files) {
  fs::create_directories(targetDir);
  for (const std::string& file : files) {
    // Blank entries are passed over. Only the file's name is kept, so of two files with one name
    // the later replaces the earlier.
    if (!Trim(file).empty()) Move(file, targetDir / fs::path(file).filename());
  }
}

}  // namespace G::Util
