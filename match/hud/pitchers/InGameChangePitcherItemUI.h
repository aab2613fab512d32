// A reliever to choose: who it is, what he throws, and how long he will last.
#pragma once

#include <array>
#include <vector>

#include "engine/scene/Screen.h"

class Label;
class NumberUI;
class Sprite;
class Texture;
class UserPitcherData;

class InGameChangePitcherItemUI : public Screen {
 public:
  void Setting(const Ref<UserPitcherData>& pitcher, Action<Ref<UserPitcherData>> onChosen);

  Ref<UserPitcherData> player;

 private:
  void Fill(Layout& layout) override;
  void SetPitches();
  void SetSkills();
  void OnClickItem() { chosen(player); }

  Ref<Texture> playerTexture;
  Ref<Sprite> rarityBack;
  Ref<NumberUI> ovr;
  Ref<Label> playerName, throwHand, pitchingStyle, pitchingNum;
  std::vector<Ref<SceneObject>> pitchingType;
  std::vector<Ref<Label>> pitchingTypeLbl;
  std::array<Ref<Sprite>, 2> skillIcon;
  Ref<Sprite> uniqueSkillIcon;
  Ref<Label> uniqueSkillLv;
  Ref<SceneObject> off;  // Covers one who is spent.
  Action<Ref<UserPitcherData>> chosen;
};
