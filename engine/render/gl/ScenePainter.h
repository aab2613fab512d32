// Draws what the cameras see: on the screen, inside other views, and into the targets that are shown.
#pragma once

#include <optional>
#include <vector>

#include "engine/render/RecentPictures.h"
#include "engine/render/gl/MeshPainter.h"
#include "engine/render/gl/QuadPainter.h"

namespace Gl {

class ScenePainter {
 public:
  // One whole picture, at the Display's size. The result lasts until the next.
  const Surface& Paint(int samples);

  int drawCalls = 0;  // Of the last picture.

 private:
  void PaintCamera(const Camera& camera, const Surface& surface, bool clears);
  void PaintEntries(const DrawList& list, const View& view, const Surface& surface);
  void PaintTarget(const DrawList::Use& use);

  RecentPictures recent;
  Textures textures;
  QuadPainter quads{textures, drawCalls};
  MeshPainter meshes{textures, drawCalls};
  std::optional<Surface> screen;
  std::vector<const Picture*> paintedTargets;
  std::vector<const Camera*> openCameras;  // A view may not contain itself.
};

}  // namespace Gl
