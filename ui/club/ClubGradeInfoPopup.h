// The grades that a club can reach, a page each, with what they allow. Its own shows how far the next one is.
#pragma once

#include "tables/Table.h"
#include "ui/lobby/ModeScrollIPageUI.h"
#include "ui/lobby/ModeScrollItem.h"

class Label;
class ProgressBar;
class Template;
class Texture;

namespace QuintaroTable {
struct ClubGrade;
}

class ClubGradeInfoItem : public ModeScrollItem {
 public:
  Ref<Texture> emblem;
  Ref<Label> gradeLabel;

 private:
  void Fill(Layout& layout) override;
};

class ClubGradeInfoPopup : public ModeScrollIPageUI {
 public:
  void Setting(int gradeId, int clubCp);

 private:
  void Fill(Layout& layout) override;
  void OnClick(int) override {}
  bool IsLock(int) override { return false; }

  void ShowGrade(int page);
  void ShowProgress(int page);
  void OnClickGaugeInfo();

  Ref<Template> item;
  Ref<SceneObject> myGrade;
  Ref<ProgressBar> myGradeGauge;
  Ref<Label> myGradeLabel;
  Ref<Label> maxMember, maxManager, maxAce, attendanceStart, attendanceEnd;

  std::vector<Row<QuintaroTable::ClubGrade>> gradeInfoList;
  int myGradeId = 0, myCp = 0;
};
