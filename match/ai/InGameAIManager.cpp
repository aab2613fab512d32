#include "match/ai/InGameAIManager.h"

#include "core/common/Chance.h"
#include "match/Match.h"
#include "match/play/DefenceManager.h"
#include "match/running/Runner.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"

namespace {

// With auto-play on, neither side steals or picks off.
bool IsPlayingTheUser() { return Game().IsAiPlay && !Game().IsUserAutoPlay; }

// The chance nears `most` percent as the weighted stat grows, and is half of that at `halfway`.
bool Dares(float most, float weightedStat, float halfway) {
  return Common::RandRatio(most * weightedStat / (weightedStat + halfway));
}

}  // namespace

void InGameAIManager::Init() {
  const BotDifficulty chosen = Game().difficulty_AI;
  difficulty = chosen > BotDifficulty::None && chosen < BotDifficulty::End ? chosen : BotDifficulty::Normal;
}

BotDifficulty InGameAIManager::GetAiDifficulty(bool isAttack) const {
  return Game().IsMyAttack() != isAttack ? difficulty : BotDifficulty::Normal;
}

void InGameAIManager::CheckAISteal() const {
  if (!IsPlayingTheUser() || Game().IsMyAttack() || Game().IsForbidden(ClubCooperationNoRule::StolenBase)) return;
  if (!Game().m_data.IsOnBase(FirstBase) || Game().m_data.IsOnBase(SecondBase)) return;
  STRunner& runner = Runners()[Runners().GetRunnerCurrentBase(FirstBase)];
  const auto speed = float(runner.batter->GetStat(StatusType::Agility, E_STATFLAG::BASE));
  runner.stealFlag = Dares(Tuning(GMAi::AiStealProbability3), Tuning(GMAi::AiStealProbability1) * speed,
                           Tuning(GMAi::AiStealProbability2_VeryEasy, GetAiDifficulty(true)));
}

bool InGameAIManager::CheckAiPickOff() const {
  if (!IsPlayingTheUser() || !Game().IsMyAttack() || Game().m_data.m_outCount > 1) return false;
  const auto fielding = float(Game().GetNowPitcher()->GetStat(StatusType::Defence, E_STATFLAG::BASE));
  if (!Dares(Tuning(GMAi::AiCheckProbability3), Tuning(GMAi::AiCheckProbability1) * fielding,
             Tuning(GMAi::AiCheckProbability2_VeryEasy, GetAiDifficulty(false))))
    return false;

  for (int base : {ThirdBase, SecondBase, FirstBase}) {
    if (!Game().m_data.IsOnBase(base)) continue;
    Defence().PickOff(base);
    break;
  }
  return true;
}
