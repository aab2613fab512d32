// What must hold in the match for a skill to be applied.
#include "match/Match.h"
#include "match/field/Ball.h"
#include "match/running/Runner.h"
#include "match/skills/InGameSkillManager.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"

namespace InGameSkillManager {
namespace {

bool IsFlyBall(const BallData& ball) { return ball.m_startAngleY >= 25 && ball.m_startHitV >= 26; }

bool IsOutfieldHit(const BallData& ball) {
  return ball.m_startHitAngleY >= 30 && ball.m_startHitAngleY <= 60 && ball.m_startHitV >= 25;
}

// The tables count the bases up from first.
Ref<UserPlayerData> RunnerOn(int nthBase) { return Runners().GetBatterDataCurrentBase(BattersBox - nthBase); }

}  // namespace

bool CheckCondition(const SkillOwner& owner, ApplyConditionType condition, int value) {
  using enum ApplyConditionType;
  const GameManager& game = Game();
  const PlayData& count = game.m_data;
  const int own = game.GetTeamScore(owner.side), other = game.GetTeamScore(OtherSide(owner.side));
  const bool attacks = owner.side == game.GetHomeAwayAttack();
  const bool isUp = owner.card->basicId == game.GetNowHitter()->basicId;
  switch (condition) {
    case None:
    case AC_AllTime: return true;

    case AC_nStrike_Until: return count.m_strikeCount <= value;
    case AC_nStrike_From: return count.m_strikeCount >= value;
    case AC_nBall_Until: return count.m_ballCount <= value;
    case AC_nBall_From: return count.m_ballCount >= value;
    case AC_FullCount: return count.IsFullCount();
    case AC_nOutCount:
    case AC_FirstBatter: return count.m_outCount == value;

    case AC_nPointOverLosing: return other >= own + value;
    case AC_nPointOverWinning: return own - value >= other;
    case AC_NoLosePoint: return other == 0;
    case AC_nLosePoint_Under: return other <= value;
    case AC_WhenWinning: return other < own;
    case AC_WhenLosing: return own < other;

    case AC_LeftPitcher: return game.GetNowPitcher()->throwHand == ThrowHand::Left;
    case AC_RightPitcher: return game.GetNowPitcher()->throwHand == ThrowHand::Right;
    case AC_LeftBatter: return game.GetNowHitter()->hitterPos == HitterPosition::Right;
    case AC_RightBatter: return game.GetNowHitter()->hitterPos == HitterPosition::Left;

    case AC_NoRunner: return Runners().Count() == 0;
    case AC_SetRunner: return Runners().Count() > 0;
    case AC_nBaseSetRunner: return bool(RunnerOn(value));
    case AC_nBaseRunner: return owner.type == PlayerType::Runner && RunnerOn(value) == owner.card;
    case AC_HitRunner: return owner.type == PlayerType::Batter && attacks && isUp;
    case AC_HitRunner_Not: return owner.type == PlayerType::Runner && attacks && !isUp;
    case AC_Runner: return owner.type == PlayerType::Batter || owner.type == PlayerType::Runner;
    case AC_ThrowingBall: return owner.type >= PlayerType::Fielder && owner.type <= PlayerType::RF;

    case AC_DefenceFlyBall: return IsFlyBall(TheFlight());
    case AC_DefenceGroundBall: return TheFlight().IsGroundBall();
    case AC_OutfieldHit: return IsOutfieldHit(TheFlight());
    default: return false;
  }
}

}  // namespace InGameSkillManager
