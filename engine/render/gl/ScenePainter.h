// Draws what the cameras see: on the screen, inside other views, and into the targets that are shown.
#pragma once

#include <deque>
#include <optional>
#include <span>
#include <string>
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
  // Draws nothing, but gets everything painted that the cameras see, also what is covered. Whether all of it is.
  bool PreparePictures();
  void PaintAhead(std::vector<std::string> pictures);

  bool waitsForPictures = true;  // Else what needs one that is still being painted is left out.

  // Of the last picture.
  int drawCalls = 0;
  bool lacksPictures = false;

 private:
  struct Sight {
    Ref<Camera> camera;
    DrawList list;
  };
  using Sights = std::span<const Sight>;

  void Paint(const Destination& destination);
  void PaintNextAhead();
  std::vector<Sight> SightsOn(const Destination& destination);
  void PaintScene(Sights sights, const Destination& destination, bool isVeiled);
  void PaintSights(Sights sights, const Destination& destination);
  void PaintCamera(const Camera& camera, const DrawList& list, const Destination& destination, bool clears);
  void PaintEntries(const DrawList& list, const View& view, const Destination& destination);
  void PaintTarget(const DrawList::Use& use, int samples);
  Rect DrawnPart(const DrawList& list, const View& view);
  void PaintSolid(const DrawList::Solid& solid, const View& view);
  const Surface& CleanLayer(const Destination& destination);
  bool CanUse(const Ref<Picture>& picture);
  bool CoversAll(const DrawList::Flat& flat, const View& view);
  bool AreVeils(Sights sights, const Destination& destination);

  Easel easel;
  RecentPictures recent;
  std::deque<std::string> ahead;
  Ref<Picture> nextAhead;  // The first of them, while it is being painted.
  Textures textures;
  QuadPainter quads{textures, drawCalls};
  MeshPainter meshes{textures, drawCalls};
  Enlarger enlarger;
  std::optional<Surface> screen, scene;
  std::optional<Surface> layer;  // For solids among the panels of a destination without depth.
  std::vector<const Picture*> paintedTargets;
  std::vector<const Camera*> openCameras;  // A view may not contain itself.
};

}  // namespace Gl
