// The last stage of a chapter: a newspaper cutting, whose story tells how the final went.
#pragma once

#include "ui/scrapbook/POMNormalStageUI.h"

namespace ZezGame {
struct PomLastStage;
}

class POMLastStageUI : public POMNormalStageUI {
 private:
  using Sentence = Row<QuintaroTable::StageArticleFinal>;

  void Fill(Layout& layout) override;
  void ShowArticle(const QuintaroTable::StageMode& stageMode, bool isClear) override;
  void CloseArticle(const QuintaroTable::StageMode&) override {}

  // Three sentences, absent where no row fits.
  std::vector<Sentence> ApplyArticleFinals(const List<Sentence>& finalList, bool isClear) const;
  // Each player that a text names is the next of those whom the result names.
  std::string GetFinalArticleStr(const Sentence& final, int& playerIdx) const;
  std::string GetFinalArticleValue(E_ARTICLE_VALUE articleValue, int& playerIdx) const;

  Ref<Label> lb_StageTitle;
  Row<QuintaroTable::StageMode> stageData;
  Ref<ZezGame::PomLastStage> stageInfo;
};
