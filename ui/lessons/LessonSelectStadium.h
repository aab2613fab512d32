// The lessons' stadiums, each open from a class on, and what they pay.
#pragma once

#include "engine/base/List.h"
#include "tables/Table.h"
#include "ui/lobby/ModeScrollIPageUI.h"
#include "ui/lobby/ModeScrollItem.h"

class Animator;
class Label;
class Picture;
class Template;
class Texture;

namespace QuintaroTable {
struct LessonBasic;
}

class LessonStadiumItem : public ModeScrollItem {
 public:
  Ref<Texture> texture;

 private:
  void Fill(Layout& layout) override;
};

class LessonSelectStadium : public ModeScrollIPageUI {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override;
  void OnClick(int) override {}
  bool IsLock(int index) override;

  void OnCentre(int index);
  void ShowBack(const Ref<Picture>& picture);
  void OnFaded();
  void OnClickNext();

  Ref<Template> item;
  Ref<Label> stadiumName, xp, winGold, defeatGold;
  Ref<SceneObject> btnNext;
  Ref<Animator> anim, deco;
  Ref<Texture> StadiumBgIn, StadiumBgOut;  // The new picture fades in over the old one.

  List<Row<QuintaroTable::LessonBasic>> lessons;
  bool saveIndexSet = false;
  bool setBack = false;
};
