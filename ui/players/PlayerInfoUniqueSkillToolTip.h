// A note with the effects of every level of a card's ability. The next touch closes it.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class Sprite;
class UserPlayerData;

class PlayerInfoUniqueSkillToolTip : public Screen {
 public:
  void SetTooltip(const UserPlayerData& card);

 private:
  struct LevelRow {
    void Fill(Layout& layout);

    Ref<SceneObject> content, current;
    Ref<Label> Level;
    std::vector<Ref<Label>> statTexts;
  };

  void Fill(Layout& layout) override;
  void OnCreate() override;

  Ref<Sprite> sp_Back;
  Vec2 margins, cell;  // Its size without levels and effects, and what each adds.
  std::vector<Ref<Sprite>> statIcons;
  std::vector<LevelRow> tooltipList;
};
