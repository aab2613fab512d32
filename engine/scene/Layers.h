// The 32 layers that objects stand on. A camera sees those of its mask.
#pragma once

#include <cstdint>
#include <string_view>

namespace Layers {

inline constexpr int Default = 0;
inline constexpr int UI = 5;

// By the names of content/Layers.xml, or by digits; -1 for an unknown one.
int Named(std::string_view name);

constexpr uint32_t Mask(int layer) { return layer >= 0 && layer < 32 ? 1u << layer : 0; }

}  // namespace Layers
