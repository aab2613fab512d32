#include "match/lesson/ScoreboardUI.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "match/Match.h"
#include "match/fielding/Fielder.h"
#include "match/hud/Pips.h"
#include "model/team/BattleTeamData.h"
#include "tables/SysMessageTable.h"

SCREEN(ScoreboardUI, Screen,
  WIDGETS(m_AwayScore, m_HomeScore, teamName, me)
  OPTIONAL(attackOn, outCount, outCountLabel))

void ScoreboardUI::Setting() {
  const GameManager& game = Game();
  for (HomeAway side : BothSides) {
    teamName[+side]->text = game.GetTeam(side)->nickname;
    me[+side]->SetActive(side == game.m_data.m_myHomeAway);
    if (attackOn[+side]) attackOn[+side]->SetActive(side == game.GetHomeAwayAttack());
    (side == HomeAway::Away ? m_AwayScore : m_HomeScore).back()->text = Format("{0}", game.GetTeamScore(side));
  }
  SetInnings();
  if (!outCountLabel) return;
  LightPips(outCount, game.m_data.m_outCount);
  outCountLabel->text = Format(TextOf(SysMessageType::Ingame_Outs), game.m_data.m_outCount);
}

// A tenth inning pushes the first off the board.
void ScoreboardUI::SetInnings() {
  constexpr int LastHalf = 2 * ShownInnings - 1;
  const int half = std::min(Game().m_data.m_rotationCount, LastHalf);
  const bool isChanging = ThePlay().m_sceneChangeType == SceneChangeType::AttackRotation;
  const int inning = (half + isChanging) / 2;
  const int firstShown = std::max(0, inning - (ShownInnings - 1));
  for (int column = 0; column < ShownInnings; ++column) {
    const int away = 2 * (firstShown + column), home = away + 1;
    const auto runs = [&](int cell) { return cell <= half ? Format("{0}", Game().m_data.m_score[cell]) : ""; };
    m_AwayScore[column]->text = runs(away);
    m_HomeScore[column]->text = runs(home);
  }
}
