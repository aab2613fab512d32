// The second page of the lessons: the batter with what he has earned so far, beside the choice of a stadium or, once a
// stadium is chosen, its next team.
#pragma once

#include "ui/lobby/LobbyBaseUI.h"

class Label;
class LessonSelectStadium;
class LessonSelectTeam;
class NumberUI;
class Texture;
class UIModelView;

class LessonSelectPage : public LobbyBaseUI {
 public:
  void SetTeamPage();
  void SetStadiumPage();
  // A course that has begun keeps its batter and its stadium.
  void GoBack();

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override;
  bool OnBackKey() override;

  void OnClickDetail();
  void OnClickBack();

  Ref<LessonSelectStadium> SelectStadium;
  Ref<LessonSelectTeam> SelectTeam;
  Ref<Texture> ClassBg;
  Ref<Label> ClassName, CharName, totalXP, totalGold;
  Ref<NumberUI> Ovr;
  Ref<SceneObject> btnDetail;
  Ref<UIModelView> modelView;
};
