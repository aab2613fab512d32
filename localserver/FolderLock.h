// Keeps a second server out of a data folder. Each holds all accounts in memory, so the two would overwrite each
// other's changes. The system gives the lock back however the program ends.
#pragma once

#include <string>

namespace LocalServer {

class FolderLock {
 public:
  // Throws when another has the folder. An empty name, which is no folder, needs no lock.
  explicit FolderLock(const std::string& folder);
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;
  ~FolderLock();

 private:
  int file = -1;
};

}  // namespace LocalServer
