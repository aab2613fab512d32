// The two sides' names and flags, over a play in the field.
#pragma once

#include "engine/scene/Screen.h"

class BattleTeamData;
class Label;
class Texture;

class DefenceTopBar : public Screen {
 private:
  struct Side {
    void Fill(Layout& layout);
    void Set(const BattleTeamData& team);

    Ref<Label> teamName;
    Ref<Texture> flag;
    Ref<SceneObject> club;  // In the flag's place, for the visitors of a co-op match.
  };

  void Fill(Layout& layout) override;
  void OnCreate() override;

  Side away, home;
};
