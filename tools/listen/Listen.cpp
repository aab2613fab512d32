// Renders sounds from their recipes into WAV files, to listen to them.

#include <cstdio>
#include <filesystem>

#include "engine/base/Assets.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/device/sound/Synthesizer.h"

namespace {

constexpr char Usage[] = R"(listen NAME FILE.wav  one sound, such as Effect_Gold
listen --all FOLDER   every sound
)";

// Renders the whole sound in memory before writing. A relative file name counts from the working
// directory, and the printed length is the recipe's.
void Write(const Asset& asset, const std::string& file) {
  auto recipe = Sound::Recipe::Read(asset);
  Files::Write(std::filesystem::absolute(file), Sound::ToWav(Sound::Render(*recipe)));
  std::printf("%s: %.2f s\n", file.c_str(), recipe->Length());
}

void Listen(const std::string& name, const std::string& target) {
  if (name == "--all") {
    // Here the target is a folder, and each file is named after its asset.
    for (const Asset& asset : Assets::All(AssetKind::Sound)) Write(asset, target + "/" + asset.name + ".wav");
    return;
  }
  Asset asset = Assets::Find(AssetKind::Sound, name);
  // Fails before Write, so an unknown name leaves no file behind.
  if (!asset) Fail("There is no sound " + name);
  Write(asset, target);
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 3) {
    std::fputs(Usage, stderr);
    return 2;
  }
  // Status 1 means that Guard reported failure; 2 is kept for a wrong call.
  return Guard([&] { Listen(arguments[1], arguments[2]); }) ? 0 : 1;
}
