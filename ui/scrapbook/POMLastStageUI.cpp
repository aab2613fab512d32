/*
 * Turns the base stage's cell into a short newspaper story. The base class fills the cell first;
 * then a row is chosen for each of three sentences by outcome and by the recorded result, and its
 * placeholders are filled with names. stageData and stageInfo are set before the story is built
 * because the helpers read them, and one player index runs through the whole story.
 */
#include "ui/scrapbook/POMLastStageUI.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "model/cards/UserPlayerData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/team/UserTeamData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "ui/scrapbook/Stages.h"

SCREEN(POMLastStageUI, POMNormalStageUI, WIDGETS(lb_StageTitle))

void POMLastStageUI::ShowArticle(const QuintaroTable::StageMode& stageMode, bool isClear) {
  POMNormalStageUI::ShowArticle(stageMode, isClear);
  // The base class has just written the headline into lb_StageDesc; it must be copied to the title
  // before the story replaces it.
  lb_StageTitle->text = lb_StageDesc->text;
  stageData = Tables().stageModeTable[stageMode.StageModeId];
  stageInfo = Scrapbook().GetStageData(stageMode.StageModeId).As<ZezGame::PomLastStage>();

  const auto rows = Tables().stageArticleFinalTable.GetArticleList(stageMode.StageArticleId);
  std::string story;
  int playerIdx = 0;
  for (const Sentence& row : ApplyArticleFinals(rows, isClear)) story += GetFinalArticleStr(row, playerIdx) + "\n";
  lb_StageDesc->text = std::move(story);
}

std::vector<POMLastStageUI::Sentence> POMLastStageUI::ApplyArticleFinals(const List<Sentence>& finalList,
                                                                         bool isClear) const {
  constexpr int Sentences = 3;
  std::vector<Sentence> story;
  int choice = 0;
  for (int number = 1; number <= Sentences; ++number) {
    const auto rows = finalList.FindAll(
        [&](const Sentence& row) { return row->ArticleSentence == number && row->StageState == isClear; });
    if (rows.Count() < 2) {
      story.push_back(rows.empty() ? nullptr : rows[0]);
      continue;
    }
    // Only a sentence with two or more rows uses up a recorded type. If sentences 1 and 3 have two
    // rows and sentence 2 has one, they take entries 0 and 1. Without a result each such sentence
    // takes type 0.
    const auto type = E_FINAL_ART(stageInfo ? stageInfo->FinalArticleTypes[choice++] : 0);
    story.push_back(rows.Find([type](const Sentence& row) { return row->ArticleType == type; }));
  }
  return story;
}

std::string POMLastStageUI::GetFinalArticleStr(const Sentence& final, int& playerIdx) const {
  if (!final) return {};
  const std::string text = TextOf(final->ArticleFinal);
  const bool hasFirst = +final->ArticleValue1 > 0, hasSecond = +final->ArticleValue2 > 0;
  if (!hasFirst && !hasSecond) return text;
  // Fetched in its own statement because both calls may advance playerIdx and C++ leaves the order
  // of function arguments open.
  const std::string first = GetFinalArticleValue(hasFirst ? final->ArticleValue1 : final->ArticleValue2, playerIdx);
  if (!hasFirst || !hasSecond) return Format(text, first);
  return Format(text, first, GetFinalArticleValue(final->ArticleValue2, playerIdx));
}

std::string POMLastStageUI::GetFinalArticleValue(E_ARTICLE_VALUE articleValue, int& playerIdx) const {
  using enum E_ARTICLE_VALUE;
  const UserData& user = *UserData::Instance();
  const auto nameOf = [&](const auto& cards) {
    // The index moves on even if no card is found, which keeps later names in step; PLAYER and
    // LEAGUE don't move it.
    const auto card = cards.Find(stageInfo->FinalArticlePlayers[playerIdx++]);
    return card ? card->name() : std::string();
  };
  switch (articleValue) {
    case PLAYER: return user.NickName;
    case LEAGUE: return TextOf(Tables().stageModeBasicTable[stageData->StageModeBasicId]->StageModeChapterTitle);
    case FIRST_SCORE_HITTER:
    case FIRST_HR_HITTER: return nameOf(user.team->batters);
    case STARTINGPITCHER:
    case LAST_RELAY: return nameOf(user.team->pitchers);
    default: return {};
  }
}
