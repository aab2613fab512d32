// The player who welcomes a new coach, trying on uniforms. A drag turns her. Its style is FittingModel.
#pragma once

#include "engine/scene/Screen.h"
#include "protocol/core/PlayerEnums.h"
#include "tables/Table.h"

class UIModelView;
class UserPlayerData;

namespace QuintaroTable {
struct Uniform;
}

// Her card, which every team has.
Ref<UserPlayerData> TutorialPlayer();
// By its place among those that a new team chooses from, counted from 0.
Row<QuintaroTable::Uniform> StartingUniformAt(int idx);

class FittingModel : public Screen {
 public:
  // She stays turned as she was.
  void CharacterSet(const QuintaroTable::Uniform& uniform, Zez::HomeAway homeAway);

  Ref<UIModelView> modelView;

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  int slot = 0;  // The model view's.
};
