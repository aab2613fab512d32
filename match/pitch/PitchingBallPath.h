// Not called by the game.
// For sketching a pitch as a list of points, through which a smooth line is drawn. Play does not use it.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/scene/Screen.h"

class PitchingBallPath : public Screen {
 public:
  // The corners of the line through those points.
  static std::vector<Vec3> DrawPath(std::span<const Vec3> path);

  // The nodes, with both ends doubled.
  std::vector<Vec3> Get_Pathpos() const;
  // The last node at the plate's depth, the end not counted; -1 if there is none.
  int GetFindListItem() const;
  // Spreads the depths of the nodes before that one evenly.
  void Reposition();
  // Keeps the plate and the catcher last, after a node has been added to the list's end or taken from it.
  void SetNewZposition(bool add);

  std::string pathName;
  Color pathColor{0, 1, 1, 1};
  Vec3 createpos;
  std::vector<Vec3> setnodes{{0, 0, 18.4f}, {}, {}, {0, 0, -3.5f}};  // The hand, the plate twice, and the catcher.
  std::vector<Vec3> nodes = setnodes;
  float speed = 0;
  Vec3 rotation;

 private:
  void Fill(Layout& layout) override;
};
