// Spreads a picture over all that is being drawn on. A blit cannot, where that is multisampled.
#pragma once

#include "engine/render/gl/Objects.h"

namespace Gl {

class Enlarger {
 public:
  Enlarger();

  void Draw(const Texture& picture, bool blends = false) const;

 private:
  Program program;
  VertexArray withoutInputs;
};

}  // namespace Gl
