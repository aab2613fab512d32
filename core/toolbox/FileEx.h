// Not called by the game.
// Paths, files and directories. Errors of the file system pass to the caller unless a comment says otherwise.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace G::Util {

// A file that need not exist.
struct FileInfoEx {
  explicit FileInfoEx(std::string path);

  std::string RelativePath;  // as it was given
  std::string AbsolutePath;
  std::string Directory;
  std::string Name;
};

namespace DirectoryEx {

void Create(const std::string& path, bool deleteIfExists);
// With everything in it; false when there is none.
bool Delete(const std::string& path);

// A pattern may hold * and ?. GetAllFiles looks into subdirectories too.
std::vector<FileInfoEx> GetFiles(const std::string& dir, const std::string& pattern = "*");
std::vector<FileInfoEx> GetAllFiles(const std::string& dir, const std::string& pattern = "*");

// From /x/y to /x/z/w it is "../z/w/", and to /x/y itself "".
std::string GetRelativePath(const std::string& baseDir, const std::string& dir);

}  // namespace DirectoryEx

namespace FileEx {

// What stands before the last slash or backslash; nothing for an empty path.
std::optional<std::string> GetDirectory(std::string_view filePath);
// The path itself, or that of a file of its name up to so many directories further up.
std::optional<std::string> SearchParentDirectory(const std::string& filePath, int retryParentDirectory);
std::string GetRelativePath(const std::string& baseDir, const std::string& filePath);
// Replaces files of the same name, and skips those that cannot be moved.
void MoveTo(const std::string& targetDir, const std::vector<std::string>& files);

}  // namespace FileEx

}  // namespace G::Util
