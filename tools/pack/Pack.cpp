// pack CONTENT_FOLDER OUT_FOLDER
// Packs CONTENT_FOLDER/tables and the SDK's texts into the files that the client reads, and checks them. It writes all
// that it can before it fails.
#include <filesystem>
#include <iostream>

#include "core/settings/Settings.h"
#include "engine/base/Assets.h"
#include "engine/base/Files.h"
#include "engine/scene/App.h"
#include "tables/TableManager.h"
#include "tables/check/Checker.h"
#include "tables/pack/Packer.h"
#include "tables/pack/SdkTexts.h"

namespace {

// True if there is nothing to report.
bool Report(std::string_view heading, const std::vector<std::string>& lines) {
  for (const std::string& line : lines) std::cerr << heading << ": " << line << "\n";
  return lines.empty();
}

// Loads the tables from the very bytes that were packed, not from their sources, so the checks see
// what the client will read.
std::vector<std::string> LoadAndCheck(const std::vector<PackedFile>& files) {
  for (const auto& table : TableManager::Instance()->all) {
    table->LoadFrom(std::ranges::find(files, table->Path(), &PackedFile::path)->contents);
  }
  return Checker::RunAll();
}

bool Pack(const std::string& contentFolder, const std::string& outFolder) {
  App app;
  // Declared after app, so it is destroyed first, while app still exists.
  App::Enter current(app);
  Packer packer(Settings::Get("tableKey"));
  std::vector<PackedFile> files = packer.PackFolder(contentFolder + "/tables");
  // Gets the packer's own list of refusals, so that one report below covers tables and texts
  // alike.
  std::ranges::move(PackSdkTexts(contentFolder, packer.refusals), std::back_inserter(files));
  // Writing comes before every report, so a failed check still leaves the files to look at.
  for (const PackedFile& file : files) {
    const std::string path = outFolder + "/" + file.FileName();
    Files::Write(path, file.contents);
    using std::filesystem::perms;
    // Adds the read bits to those that the file has already; without the add option they would
    // replace them.
    std::filesystem::permissions(path, perms::group_read | perms::others_read, std::filesystem::perm_options::add);
  }

  // The &= below runs every report even after one has failed, where && would stop at the first and
  // hide the rest.
  bool isSound = Report("Refused", packer.refusals);
  isSound &= Report("Two of one name", Assets::Clashes());
  isSound &= Report("Check", LoadAndCheck(files));
  return isSound;
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 3) {
    std::cerr << "Usage: pack CONTENT_FOLDER OUT_FOLDER\n";
    return 2;
  }
  try {
    return Pack(arguments[1], arguments[2]) ? 0 : 1;
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
  }
}
