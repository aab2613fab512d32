// The list that a file server keeps of a folder's files. net/README.md has the format.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Bytes.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"

struct Url;

namespace G::Network {

// Of an asset bundle's contents; all zero for other files.
using Hash128 = std::array<uint8_t, 16>;

// One file of the list. Local names are those of the LocalFiles.
struct PatcherItem {
  // The folder holds it already, by its size and, if the list has one, its CRC.
  bool IsUpToDate() const;
  const std::string& Address() const { return URL.empty() ? listedUrl : URL; }
  // If the download is an archive, puts its files into the folder and removes it. Throws for one that is damaged or
  // names a file elsewhere, and has then written nothing.
  void Unpack() const;

  std::string FileName;
  std::string ZipName;   // On the server; unless it equals FileName, an archive.
  std::string Relative;  // Its folder there, seen from the list's.
  int64_t FileSize = 0, ZipSize = 0;
  DateTime LastWriteTime;
  bool HasCRC = false;
  uint32_t CRC = 0;
  G::Network::Hash128 Hash128{};

  std::string TargetFolder, Target;
  std::string listedUrl, downloadedFile;
  Text URL;  // A host may set it, to fetch the file from there instead.

  bool IsCompleted = false;
  int64_t ReceivedSize = 0;
};

namespace PatchList {

// Throws, saying why, for a list that is damaged, has another key, or names a file outside the folder.
std::vector<PatcherItem> Read(ByteView file, std::span<const uint32_t> key, const Url& serverFolder,
                              const std::string& targetFolder);

// The name below a folder, which may be empty or end in "/". Throws for one that would leave it.
std::string Below(const std::string& folder, const std::string& name);
// Where a file of the server is, by its folder and name. Throws if that is no web address.
std::string AddressOf(const Url& serverFolder, const std::string& relative, const std::string& name);

}  // namespace PatchList
}  // namespace G::Network
