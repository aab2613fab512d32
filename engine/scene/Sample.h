// Something that `./play --screen NAME` opens alone, with sample data. They stand in samples/:
//
//   SAMPLE(gallery) { Make(Template::Named("Samples/Gallery")); }
#pragma once

#include <string_view>
#include <vector>

namespace Samples {

using Opener = void (*)();

bool Register(std::string_view name, Opener open);
Opener Find(std::string_view name);  // Null if unknown.
std::vector<std::string_view> Names();

}  // namespace Samples

#define SAMPLE(name)                                                                              \
  static void OpenSample_##name();                                                                \
  [[maybe_unused]] static const bool sample_##name = Samples::Register(#name, OpenSample_##name); \
  static void OpenSample_##name()
