// Something that `./play --screen NAME` opens alone, with sample data. They stand in samples/:
//
//   SAMPLE(gallery) { Make(Template::Named("Samples/Gallery")); }
#pragma once

#include <string_view>
#include <vector>

#include "engine/base/UniqueName.h"
#include "engine/scene/App.h"

namespace Samples {

using Opener = void (*)();

bool Register(std::string_view name, Opener open);
Opener Find(std::string_view name);  // Null if unknown.
std::vector<std::string_view> Names();

// A sample that first does what the game does before any screen, or plays up to some moment, calls this then, for
// whoever times its opening.
inline PerApp<Action<>> startedUp;

}  // namespace Samples

#define SAMPLE(name)                                    \
  static void OpenSample_##name();                      \
  AT_START(Samples::Register(#name, OpenSample_##name)) \
  static void OpenSample_##name()
