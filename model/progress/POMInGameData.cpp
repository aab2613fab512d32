/*
 * Counts the stage's missions during a match and then judges them and picks the wording of the
 * article. Init must run first, because it chooses the stage and creates the counters that later
 * calls look for. Winning and the score are read from GameManager when asked, while the other
 * missions rely on the counters.
 */
#include "model/progress/POMInGameData.h"

#include "model/match/GameManager.h"
#include "protocol/modes/PomMessages.h"
#include "tables/TableManager.h"

namespace {

constexpr int ArticleSentences = 3;
constexpr size_t OpenSentences = 2;

}  // namespace

void POMInGameData::Init(const Row<QuintaroTable::StageMode>& stageMode) {
  *this = {.basic = Tables().stageModeBasicTable[stageMode->StageModeBasicId], .stage = stageMode};
  // Only missions entered here can be counted later; AddMissionProgress turns away the rest.
  for (E_MISSION_TYPE mission : {stage->Mission1, stage->Mission2, stage->Mission3}) missionProgress.Set(mission, 0);
}

bool POMInGameData::AddMissionProgress(E_MISSION_TYPE type, int add) {
  if (!missionProgress.Contains(type)) return false;
  missionProgress[type] += add;
  return true;
}

bool POMInGameData::MissionClearCheck(E_MISSION_TYPE missionType, int missionValue) const {
  using enum E_MISSION_TYPE;
  const Ref<GameManager> match = GameManager::Instance();
  const HomeAway mine = match->m_data.m_myHomeAway;
  if (missionType == WIN) return match->m_data.m_winHomeAway == mine;
  // Asks for exactly this many runs; a higher score does not fulfil it.
  if (missionType == MAXSCORE) return match->GetTeamScore(mine) == missionValue;
  if (missionType < SCOREGET || missionType > FASTBALLHIT || !missionProgress.Contains(missionType)) return false;
  // NOSTRIKEOUT works the other way round: a single count spoils it, and missionValue plays no
  // part.
  return missionType == NOSTRIKEOUT ? missionProgress[missionType] == 0 : missionProgress[missionType] >= missionValue;
}

void POMInGameData::FillFinalArticle(ZezGame::PomLastStage& result) const {
  using enum E_FINAL_ART;
  using Line = QuintaroTable::StageArticleFinal;
  std::vector<std::pair<E_FINAL_ART, int>> forms;
  for (int sentence = 1; sentence <= ArticleSentences; ++sentence) {
    auto has = [&](E_FINAL_ART form) {
      return bool(Tables().stageArticleFinalTable.First(&Line::StageArticleId, stage->StageArticleId, &Line::StageState,
                                                        true, &Line::ArticleSentence, sentence, &Line::ArticleType,
                                                        form));
    };
    // A sentence is open when the table has both alternatives for it; other sentences are passed
    // over. The home run or the relief pitcher wins if such a player was noted, otherwise the
    // first scorer or the starter is named.
    if (has(HR) && has(NOHR)) {
      forms.push_back(hrHitterBasicID > 0 ? std::pair(HR, hrHitterBasicID) : std::pair(NOHR, firstScoreHitterBasicID));
    } else if (has(STARTING) && has(RELAY)) {
      forms.push_back(lastRelayPitcherBasicID > 0 ? std::pair(RELAY, lastRelayPitcherBasicID)
                                                  : std::pair(STARTING, startingPitcherBasicID));
    }
  }
  // Fixes the length at two, so that the result gets two forms and two players. Missing entries
  // are filled with zero values and any beyond the second are dropped.
  forms.resize(OpenSentences);
  for (auto [form, player] : forms) {
    result.FinalArticleTypes.Add(+form);
    result.FinalArticlePlayers.Add(player);
  }
}
