// The file server. It offers Server::files and nothing of this machine's disk.
#include "core/settings/Settings.h"
#include "engine/base/Strings.h"
#include "engine/base/Zlib.h"
#include "localserver/Feature.h"

namespace LocalServer {
namespace {

// The game ships with all of its content, so the patch list of every folder is empty.
Bytes EmptyPatchList() { return G::Util::XXTea(Settings::Get("downloadKey")).Encrypt(Zlib::Compress({})).value(); }

HttpResponse Download(Server& server, std::string_view path) {
  if (const auto file = server.files.find(std::string(path)); file != server.files.end()) return {.body = file->second};
  if (LastName(path) == "Patch.bin") return {.body = EmptyPatchList()};
  return {.status = 404};
}

SERVE_PAGES(Server::FilesPath, Download)

}  // namespace
}  // namespace LocalServer
