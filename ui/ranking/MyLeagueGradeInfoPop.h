// The grades of the weekly league, a page each, with what they add to prizes.
#pragma once

#include <array>

#include "ui/lobby/ModeScrollIPageUI.h"
#include "ui/lobby/ModeScrollItem.h"

class Label;
class Template;
class Texture;

class MyLeagueGradeList : public ModeScrollItem {
 public:
  Ref<Texture> tx_Emblem;

 private:
  void Fill(Layout& layout) override;
};

class MyLeagueGradeInfoPop : public ModeScrollIPageUI {
 public:
  // On the player's own grade.
  static void OpenOwn();

  void SetGradePop(int grade, int highest);

 private:
  void Fill(Layout& layout) override;
  void OnClick(int) override {}
  bool IsLock(int) override { return false; }

  void SetGradeInfo(int grade);
  void OnGradeCentred(int page) { SetGradeInfo(page + 1); }

  Ref<Label> lb_GradeName;
  std::array<Ref<Label>, 6> bonusTitles, bonusValues;
  std::array<Ref<SceneObject>, 6> bonusPlates;
  Ref<Template> gradePage;
};
