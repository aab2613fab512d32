// The positions whose star pieces a drill gives: two of them, the whole centre line, or the corners.
#pragma once

#include "engine/base/Ref.h"

class Layout;
class SceneObject;
class Sprite;

namespace QuintaroTable {
struct SituationTrainingBasic;
}

struct RewardPositions {
  void Fill(Layout& layout);
  void Setting(const QuintaroTable::SituationTrainingBasic& drill) const;

  Ref<SceneObject> defaultLine, centerLine, cornerLine;
  Ref<Sprite> position1, position2;
};
