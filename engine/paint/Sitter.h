// Somebody whom a recipe paints round. Figures are made further up in the engine, which lends the recipes its studio.
#pragma once

#include <functional>
#include <string_view>

#include "engine/paint/Image.h"
#include "engine/paint/Scope.h"

namespace Painting {

struct Sitter {
  Image image;
  Scope values{nullptr};  // What the recipe learns about them. Places count from -50 to 50.
};

// Called on the main thread; what it gives may run on any.
using Studio = std::function<Sitter()> (*)(std::string_view who, int side);
inline Studio studio = nullptr;

}  // namespace Painting
