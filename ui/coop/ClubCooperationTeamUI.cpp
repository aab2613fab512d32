/*
 * Fills a team's card in one of three forms: playable, resting, or only who they are. The playable
 * form ends by calling the last one. SetPhase and SetGauge also work alone, and the result screen
 * uses them to move the card step by step.
 */
#include "ui/coop/ClubCooperationTeamUI.h"

#include "app/common/Grades.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "protocol/club/CooperationRecords.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/ClubModeTables.h"

SCREEN(ClubCooperationTeamUI, Screen,
  WIDGETS(playable, idle, cursor, chanceObj, check, lb_Phase, lb_TeamName, lb_Gauge, lb_ChanceMultiple, lb_ChanceCount,
          ovr, teamTexture, gauge)
  SETTINGS(gaugeSize)
  EVENTS(OnClickCheck, OnClickTeam))

void ClubCooperationTeamUI::Set(const Zez::ClubCooperationTeam& team, int cardIndex, Action<int> chosen) {
  onClick = std::move(chosen);
  index = cardIndex;
  playable->Show();
  idle->Hide();
  // The tick is taken off at each fill, so a chance has to be chosen anew.
  check->Hide();
  chanceObj->SetActive(team.ChanceRemain > 0);
  lb_ChanceMultiple->text = Format(TextOf(SysMessageType::Club_DoubleChance), team.ChanceMultiple);
  lb_ChanceCount->text = Format("{0} / {1}", team.ChanceRemain, team.ChanceTotal);
  SetGauge(team.CurPoint, team.CurMaxPoint);
  Set(team);
}

void ClubCooperationTeamUI::Set() {
  // A resting card lets go of the callback from an earlier fill.
  onClick = Action<int>();
  idle->Show();
  playable->Hide();
  cursor->Hide();
}

void ClubCooperationTeamUI::Set(const Zez::ClubCooperationTeam& team) {
  const auto row = Tables().cooperationTeamTable.Get(team.TeamId);
  SetPhase(team.PhaseStep);
  lb_TeamName->text = TextOf(row->TeamNameId);
  Common::SetOvrNumberUI(ovr, team.Ovr);
  teamTexture->Load("Texture/Club/" + std::string(row->TeamThu));
}

void ClubCooperationTeamUI::SetPhase(int phase) {
  phaseStep = phase;
  lb_Phase->text = Format(TextOf(SysMessageType::Club_Cooperation_Phase), phase);
}

void ClubCooperationTeamUI::SetGauge(int current, int most) {
  lb_Gauge->text = Format("{0}/{1}", current, most);
  // Multiplying first keeps the share from being lost in whole numbers: 382 * 20 / 80 gives 95,
  // but 20 / 80 alone would give 0. The check avoids a division by zero.
  gauge->size.x = most == 0 ? 0 : gaugeSize * current / most;
  gauge->object->SetActive(current > 0);
}
