/*
 * Keeps the application's files by name, in its data folder or, when that has no path, in a map in
 * memory. Both ways go through PathOf, which checks and normalises the name. Lost data is noted
 * both in a member and in a small file, so that the news outlives the program until TakeLoss
 * fetches it.
 */
#include "engine/device/LocalFiles.h"

#include <algorithm>
#include <filesystem>
#include <utility>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/scene/App.h"

namespace {

// In a folder of its own: whoever reports may have the turn in the others.
constexpr char UntoldLoss[] = "untold/loss.txt";
// Loss compares the file's text with the first; any other text counts as a recent loss.
constexpr std::string_view LossOfAll = "all", LossOfSome = "recent";

}  // namespace

LocalFiles& LocalFiles::Current() { return App::Current().Get<LocalFiles>(); }

std::optional<Bytes> LocalFiles::Read(const std::string& name) const {
  if (!Folder().empty()) return Files::Read(PathOf(name));
  auto found = memory->find(PathOf(name));
  return found == memory->end() ? std::nullopt : std::optional(found->second);
}

// Turns a failure into an empty result and a message. Only the first message is kept, so one
// string can serve several reads.
std::optional<Bytes> LocalFiles::Read(const std::string& name, std::string& trouble) const {
  try {
    return Read(name);
  } catch (const std::exception& failure) {
    if (trouble.empty()) trouble = failure.what();
    return std::nullopt;
  }
}

std::optional<int64_t> LocalFiles::SizeOf(const std::string& name) const {
  if (!Folder().empty()) return Files::SizeOf(PathOf(name));
  auto found = memory->find(PathOf(name));
  return found == memory->end() ? std::nullopt : std::optional<int64_t>(found->second.size());
}

void LocalFiles::Write(const std::string& name, ByteView contents) {
  if (!Folder().empty()) return Files::Write(PathOf(name), contents);
  (*memory)[PathOf(name)] = Bytes(contents.begin(), contents.end());
}

void LocalFiles::Delete(const std::string& name) {
  if (Folder().empty()) {
    memory->erase(PathOf(name));
  } else {
    // A missing file is no error here, just as in memory.
    std::filesystem::remove(PathOf(name));
  }
}

void LocalFiles::Rename(const std::string& name, const std::string& newName) {
  if (!Folder().empty()) return std::filesystem::rename(PathOf(name), PathOf(newName));
  // Throws for an unknown name, as the file system does. The contents are taken out before Delete,
  // so that renaming a file to its own name keeps them.
  Bytes contents = std::move(memory->at(PathOf(name)));
  Delete(name);
  Write(newName, contents);
}

bool LocalFiles::LackRoom(uintmax_t bytes) const {
  if (Folder().empty()) return false;
  std::error_code error;
  // The folder must exist before its free space can be asked for.
  std::filesystem::create_directories(Folder(), error);
  if (error == std::errc::no_space_on_device) return true;
  const uintmax_t available = std::filesystem::space(Folder(), error).available;
  // If the space cannot be told, there is taken to be enough.
  return !error && available < bytes;
}

void LocalFiles::Report(DataLoss found) {
  // Only a worse loss than the one already known is noted, which needs the values of DataLoss to
  // rise with what was lost.
  if (found <= Loss()) return;
  loss = found;
  Guard([&] { Write(UntoldLoss, AsBytes(found == DataLoss::All ? LossOfAll : LossOfSome)); });
}

DataLoss LocalFiles::Loss() const {
  std::string unread;  // It is only news.
  const std::optional<Bytes> untold = Read(UntoldLoss, unread);
  if (!untold) return loss;
  // The worse of the two wins, whether it was found in this run or an earlier one.
  return std::max(loss, AsText(*untold) == LossOfAll ? DataLoss::All : DataLoss::Recent);
}

DataLoss LocalFiles::TakeLoss() {
  // Must be read before the member and the file are cleared.
  const DataLoss taken = Loss();
  loss = DataLoss::None;
  if (taken != DataLoss::None) Guard([&] { Delete(UntoldLoss); });
  return taken;
}

std::string LocalFiles::Folder() { return App::Current().options.dataFolder; }

std::string LocalFiles::PathOf(const std::string& name) {
  if (!Files::StaysInside(name)) Fail("Not a file of the application's folder: " + name);
  // Normalised, so that "a/./b" and "a/b" are one key in memory too.
  return Folder() / std::filesystem::path(name).lexically_normal();
}
