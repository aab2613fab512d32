/*
 * Reads into a mask of its own, so a name without bits leaves the caller's mask as it was.
 */
#include "engine/render/LayerMask.h"

#include "engine/base/Xml.h"

bool FromText(std::string_view text, LayerMask& mask) {
  LayerMask read;
  for (std::string_view name : ListParts(text)) {
    uint32_t bits = name == "All" ? ~0u : Layers::Mask(Layers::Named(name));
    if (bits == 0) return false;
    read |= bits;
  }
  mask = read;
  return true;
}
