#include "engine/paint/Installed.h"

#include <cstdlib>
#include <filesystem>

#include "engine/paint/Words.h"

namespace Painting {

std::string FindInstalled(std::string_view path) {
  // The freedesktop.org convention: the folders that the user names, and the standard ones.
  const char* named = std::getenv("XDG_DATA_DIRS");
  const std::string folders = std::string(named ? named : "") + ":/usr/local/share:/usr/share";
  for (std::string_view folder : Pieces(folders, ':')) {
    const std::filesystem::path file = std::filesystem::path(folder) / path;
    std::error_code unreadable;
    if (std::filesystem::is_regular_file(file, unreadable)) return file;
  }
  return {};
}

}  // namespace Painting
