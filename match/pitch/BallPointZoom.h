// The ring at the point that the user has aimed at, in the colour of his release.
#pragma once

#include "match/control/InGameMember.h"

class MeshRenderer;

class BallPointZoom : public InGameMember {
 public:
  void Init() override { object->Hide(); }

 private:
  void Fill(Layout& layout) override;
  void OnShow() override;

  std::vector<Ref<MeshRenderer>> renderers;
  Color plainColor{0.1922f, 0.8941f, 1, 1}, perfectColor{1, 0.9843f, 0.3294f, 1}, criticalColor{0.8392f, 0.3294f, 1, 1};
};
