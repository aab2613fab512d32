#include "match/link/RelayedPlay.h"

#include "match/Match.h"
#include "match/batting/HitCursor.h"
#include "match/batting/SwingModel.h"
#include "match/control/InGameController.h"
#include "match/control/Progress.h"
#include "match/hud/UIInGame.h"
#include "match/hud/shifts/InGameShiftUI.h"
#include "match/pitch/Pitcher.h"
#include "match/play/DefenceManager.h"
#include "match/running/Runner.h"
#include "match/skills/InGameSkillManager.h"
#include "model/team/BattleTeamData.h"
#include "protocol/battle/PlayMessages.h"
#include "protocol/battle/TurnMessages.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"

namespace {

using Role = InGameSkillManager::PlayerType;

// False for what is not a number, too.
bool IsWithin(double value, double least, double most) { return value >= least && value <= most; }

bool IsAtThePlate(double x, double y, double z) {
  constexpr double Reach = 5, ToTheMound = 20;
  return IsWithin(x, -Reach, Reach) && IsWithin(y, -Reach, Reach) && IsWithin(z, -Reach, ToTheMound);
}

// Absent for a role that has no turn skills on that side.
Ref<UserPlayerData> CardInRole(Role role, bool bats) {
  if (!bats) {
    if (role == Role::Pitcher) return Game().GetNowPitcher();
    return role == Role::C ? Game().GetFielder(DefencePosition::C) : nullptr;
  }
  if (role == Role::Batter) return Game().GetNowHitter();
  if (role < Role::Runner3B || role > Role::Runner1B) return nullptr;
  return Runners().GetBatterDataCurrentBase(+role - +Role::RunnerBatter);
}

// A card gets no skill that it does not have.
void ApplyTurnSkills(const ZezBattle::TurnStartAll& turn, HomeAway side) {
  for (const auto& [skillId, role] : side == HomeAway::Home ? turn.HomeApplySkills : turn.AwayApplySkills) {
    const Ref<UserPlayerData> card = CardInRole(Role(role), side == Game().GetHomeAwayAttack());
    if (!card) continue;
    for (const Row<QuintaroTable::Skill>& skill : card->GetAllSkillList()) {
      if (skill->SkillId == skillId) InGameSkillManager::ApplySkill({card, side, Role(role)}, skill);
    }
  }
}

}  // namespace

void RelayedPlay::OpenTurn(const ZezBattle::TurnStartAll& turn) {
  if (std::ranges::any_of(turn.RandomSeeds.ToVector(), [](int value) { return value < 0; }))
    Fail("A random value is negative");
  GameManager& game = Game();
  InGame().receive = game.IsTurnStart = true;
  InGame().turnEndCount = 0;
  game.IsBotPlay = turn.IsBotPlay;
  game.InitRandomValue(turn.RandomSeeds);

  if (turn.IsBotPlay) {
    InGameSkillManager::CheckSkill(ApplyTimingType::AT_BatterTurn, true);
    InGameSkillManager::CheckSkill(ApplyTimingType::AT_PitcherTurn, true);
  } else {
    ApplyTurnSkills(turn, game.GetHomeAwayDefence());
    ApplyTurnSkills(turn, game.GetHomeAwayAttack());
  }
  InGameSkillManager::SkillDisplay(AppearTimingType::Appear_Turn_Start);

  if (!game.m_data.m_nextHitter) return;
  game.m_data.m_nextHitter = false;
  InGameSkillManager::SkillDisplay(AppearTimingType::Appear_BatterSet);
  Progress::CountNewDuel();
  if (game.IsMyAttack()) Progress::Count(CardMission::PA, game.GetNowHitter());
}

void RelayedPlay::TakePitch(const ZezBattle::Pitch& thrown) {
  constexpr int SlowestPitch = 20, FastestPitch = 400, FarthestSpot = 1000;
  const auto ball = Tables().pitchingBallTable[thrown.BallId];
  if (!ball || !IsWithin(thrown.BallSpeed, SlowestPitch, FastestPitch) ||
      !IsAtThePlate(thrown.ArrivePosX, thrown.ArrivePosY, thrown.ArrivePosZ) ||
      !IsWithin(thrown.SpotX, -FarthestSpot, FarthestSpot) || !IsWithin(thrown.SpotY, -FarthestSpot, FarthestSpot))
    Fail("Nobody throws such a pitch");

  CurrentPitch& pitch = ThePitch();
  pitch.ballData = ball;
  pitch.pitchingArrive = {{thrown.ArrivePosX, thrown.ArrivePosY, thrown.ArrivePosZ}, thrown.SpotX, thrown.SpotY};
  pitch.IsBadBall = thrown.IsBadBall;
  pitch.PitchTiming = thrown.IsBadBall ? PitchingTiming::Miss : thrown.PitchingTiming;
  InGame().pitcher->BallSpeed = thrown.BallSpeed;
  InGame().pitcher->SetAngleUp();  // Both phones know his card.
}

void RelayedPlay::TakeSwing(const ZezBattle::Swing& swing) {
  constexpr int FastestHit = 100;
  const ZezBattle::HittingBallData ball = swing.BallData.value_or(ZezBattle::HittingBallData{});
  if (!IsWithin(ball.X, -180, 360) || !IsWithin(ball.Y, -90, 120) || !IsWithin(ball.V, 0, FastestHit) ||
      !IsAtThePlate(ball.BallPosX, ball.BallPosY, ball.BallPosZ) ||
      !IsWithin(+swing.SwingTiming, 0, +SwingTiming::End) || !IsWithin(+swing.HitSpot, 0, +HitSpot::End))
    return;

  TheSwing().HittingData = {ball, swing.SwingBallZ, swing.SwingTiming, swing.HitSpot, swing.IsBunt, swing.IsPower};
  InGame().hitCursor->SetHittingType(swing.IsPower ? HittingType::Power : HittingType::Contact);
  if (swing.IsBunt) TheSwing().MakeBuntBall();
}

void RelayedPlay::ClickBase(const ZezBattle::ClickBaseA& click) {
  if (!IsWithin(+click.Base, ThirdBase, FirstBase) || !InGame().IsAtThePlate()) return;
  if (click.HomeAway != Game().GetHomeAwayAttack()) return Defence().PickOff(+click.Base);
  Defence().StealRunner(+click.Base);
  Hud().SetInfo();
}

void RelayedPlay::ChangeShift(int shiftId) {
  if (Game().GetDefenceTeam()->equipShiftList.Contains(shiftId)) Hud().inGameShiftUI->ChangeFormation(shiftId);
}

void RelayedPlay::ChangePitcher(int basicId) {
  const BattleTeamData& team = *Game().GetDefenceTeam();
  if (std::ranges::count(team.GetCurrentDeck()->pitcherRelayID, basicId) == 0 || !team.pitchers.Find(basicId))
    Fail("The team has no such reliever");
  InGame().ChangePitcherSelected(basicId);
}
