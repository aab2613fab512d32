// Draws what the cameras see: on the screen, inside other views, and into the targets that are shown.
#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/paint/Easel.h"
#include "engine/render/RecentPictures.h"
#include "engine/render/gl/Enlarger.h"
#include "engine/render/gl/MeshPainter.h"
#include "engine/render/gl/QuadPainter.h"

namespace Gl {

class ScenePainter {
 public:
  // A frame. Without samples it goes straight into the window.
  void PaintWindow(int samples);
  // One whole picture, at the Display's size. The result lasts until the next.
  const Surface& PaintPicture(int samples);

  bool waitsForPictures = true;  // Else what needs one that is still being painted is left out.

  // Of the last picture.
  int drawCalls = 0;
  bool lacksPictures = false;

 private:
  using Cameras = std::span<const Ref<Camera>>;

  void Paint(const Destination& destination);
  void PaintSmall(Cameras cameras, const Destination& destination);
  void PaintCameras(Cameras cameras, const Destination& destination);
  void PaintCamera(const Camera& camera, const Destination& destination, bool clears);
  void PaintEntries(const DrawList& list, const View& view, const Destination& destination);
  void PaintTarget(const DrawList::Use& use, int samples);
  void PaintSolid(const DrawList::Solid& solid, const View& view);
  bool CanUse(const Ref<Picture>& picture);

  Easel easel;
  RecentPictures recent;
  Textures textures;
  QuadPainter quads{textures, drawCalls};
  MeshPainter meshes{textures, drawCalls};
  Enlarger enlarger;
  std::optional<Surface> screen, smallScene;
  std::vector<const Picture*> paintedTargets;
  std::vector<const Camera*> openCameras;  // A view may not contain itself.
};

}  // namespace Gl
