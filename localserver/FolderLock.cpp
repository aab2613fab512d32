#include "localserver/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <filesystem>

#include "engine/base/Failure.h"
#include "engine/base/Format.h"

namespace LocalServer {

// The file is never deleted: two programs could then each lock one of their own.
FolderLock::FolderLock(const std::string& folder) {
  if (folder.empty()) return;
  std::error_code ignored;  // What matters shows when the file is opened.
  std::filesystem::create_directories(folder, ignored);

  file = open((folder + "/server.lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR);
  if (file >= 0 && flock(file, LOCK_EX | LOCK_NB) == 0) return;

  const int error = errno;
  if (file >= 0) close(file);
  if (error != EWOULDBLOCK) Fail(Format("Cannot keep accounts in {0}: {1}", folder, std::strerror(error)));
  Fail(
      Format("Pelandrix or its server is already running with the data in {0}. "
             "Close it first, or give this one a folder of its own with --data FOLDER.",
             folder));
}

FolderLock::~FolderLock() {
  if (file >= 0) close(file);
}

}  // namespace LocalServer
