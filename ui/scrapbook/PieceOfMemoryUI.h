// The scrapbook's shelf: a book for each chapter, and the stars of all.
#pragma once

#include "tables/modes/StageTables.h"
#include "ui/lobby/ModeScrollIPageUI.h"

class Label;
class PieceOfMemoryItemUI;
class Template;

class PieceOfMemoryUI : public ModeScrollIPageUI {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override;

  void Setting();
  void UpdateUI();

  void OnClick(int idx) override;
  bool IsLock(int idx) override;
  void OnClickBack();

  Ref<Template> chapter;
  Ref<Label> lb_StarAllCnt;
  std::vector<Ref<PieceOfMemoryItemUI>> pomChapters;
  List<Row<QuintaroTable::StageModeBasic>> chapterDataList;
};
