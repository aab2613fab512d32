// A choice among the 32 layers, one bit each. A layout writes it as their names: "Default Background", or "All".
#pragma once

#include <cstdint>
#include <string_view>

#include "engine/scene/Layers.h"

struct LayerMask {
  constexpr LayerMask(uint32_t bits = 0) : bits(bits) {}
  constexpr operator uint32_t() const { return bits; }
  constexpr LayerMask& operator|=(uint32_t other) { return *this = bits | other; }
  constexpr LayerMask& operator&=(uint32_t other) { return *this = bits & other; }

  constexpr bool Has(int layer) const { return (bits & Layers::Mask(layer)) != 0; }

  uint32_t bits;
};

bool FromText(std::string_view text, LayerMask& mask);
