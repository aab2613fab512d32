// One side of the versus intro: its player in person, and whatever the layout has room to say of him and his team.
#pragma once

#include "engine/scene/Screen.h"
#include "protocol/core/PlayerEnums.h"

class BattleTeamData;
class Label;
class NumberUI;
class PhotoUI;
class Sprite;
class Texture;
class UIModelView;

class TeamVsLogo : public Screen {
 public:
  void Setting(Zez::HomeAway side);

 private:
  void Fill(Layout& layout) override;
  void OnHide() override;

  void ShowTeam(const BattleTeamData& team);
  Sequence Co_Pose();

  Ref<UIModelView> character;
  Ref<Label> hitterName, hitNum, playerType;
  Ref<NumberUI> ovr;
  Ref<SceneObject> me;

  Ref<PhotoUI> photo;
  Ref<Label> nickname, ClubName;
  Ref<Texture> logo, ClubNation, stadiumBg;
  Ref<Sprite> hitterGrade;
};
