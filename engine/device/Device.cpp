/*
 * Describes the machine that the program runs on and gives it a lasting random id.
 */
#include "engine/device/Device.h"

#include <sys/utsname.h>

#include "engine/base/Strings.h"
#include "engine/device/LocalFiles.h"
#include "engine/device/Locale.h"
#include "engine/scene/App.h"

namespace {

constexpr char IdFile[] = "device-id";
constexpr size_t IdBytes = 16;

}  // namespace

Device& Device::Current() { return App::Current().Get<Device>(); }

void Device::ReadFromMachine(bool drawsInSoftware) {
  Locale::Current().ReadFromMachine();
  utsname system{};
  // The Locale is read by now, and the model and system keep their defaults.
  if (uname(&system) != 0) return;
  // Gives "PC (x86_64)", or "PC (x86_64, software graphics)".
  model = std::string("PC (") + system.machine + (drawsInSoftware ? std::string(", ") + SoftwareGraphics : "") + ")";
  operatingSystem = std::string(system.sysname) + " " + system.release;
}

std::string Device::Id() {
  Bytes id = LocalFiles::Current().Read(IdFile).value_or(Bytes());
  // Covers a missing file, read as no bytes, and one of the wrong length. The new id is written at
  // once, so that later calls find the same one.
  if (id.size() != IdBytes) {
    id.resize(IdBytes);
    Random::FillUnpredictably(id);
    LocalFiles::Current().Write(IdFile, id);
  }
  return ToHex(id);
}
