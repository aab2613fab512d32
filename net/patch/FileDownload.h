// A download of any length: it may take its time, but is given up once nothing has come for half a minute.
#pragma once

#include <string>

#include "engine/base/Action.h"
#include "engine/transport/Http.h"

namespace FileDownload {

// Of a download, and of all that an archive holds. Both pass through memory.
inline constexpr size_t LargestFile = 1 << 30;

struct Ending {
  bool saved = false;
  std::string reason;   // One word, for counting: "TimedOut", "Http404", "CopyFailed".
  std::string message;  // For people.
};

// Both end exactly once, on a later frame.
void Fetch(std::string url, Action<const HttpResult&> done, Action<HttpProgress> progressed = {});
// Into one of the LocalFiles, which only a whole download replaces.
void Save(std::string url, std::string file, Action<const Ending&> done, Action<HttpProgress> progressed = {});

}  // namespace FileDownload
