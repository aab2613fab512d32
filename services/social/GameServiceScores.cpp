/*
 * Passes achievements and scores on to the platform's game service, each call behind the sign-in
 * check. Where the service reports success or failure, WhateverTheOutcome drops it, since the
 * callbacks here take no argument.
 */
#include "services/social/GameServiceScores.h"

#include "engine/base/Numbers.h"
#include "engine/device/phone/GameServices.h"
#include "net/account/Account.h"

using Phone::GameServices;
using Vastel::Account::IsLoggedInGameService;

namespace {

Action<bool> WhateverTheOutcome(Pending<> callback) {
  return {Nobody, [callback] { callback(); }};
}

}  // namespace

void GameServiceAchievements::ShowAchievementsUI() {
  if (IsLoggedInGameService()) GameServices::Current().ShowAchievements();
}

void GameServiceAchievements::UnlockAchievement(const std::string& id, OnAchievementChanged callback) {
  if (IsLoggedInGameService()) GameServices::Current().Unlock(id, WhateverTheOutcome(callback));
}

// The service adds steps rather than setting them, so the present count is loaded first. If the
// player has reached 7 and the service holds 4, 3 are added. When the list does not load or lacks
// the id, the callback runs without any change.
void GameServiceAchievements::ProgressAchievement(const std::string& id, int currentStep, int,
                                                  OnAchievementChanged callback) {
  if (!IsLoggedInGameService()) return;
  auto loaded = [id, currentStep, callback = Pending(callback)](std::optional<Phone::Achievements> achievements) {
    if (!achievements || !achievements->contains(id)) return callback();
    GameServices::Current().Increment(id, currentStep - achievements->at(id).steps, WhateverTheOutcome(callback));
  };
  GameServices::Current().LoadAchievements({Nobody, loaded});
}

void GameServiceLeaderboards::ShowLeaderboardUI(const std::string& id) {
  if (IsLoggedInGameService()) GameServices::Current().ShowLeaderboard(id);
}

void GameServiceLeaderboards::SubmitScore(const std::string& id, double score, OnScoreSubmit callback) {
  // The fraction is cut off: 12.9 goes out as 12.
  if (IsLoggedInGameService()) GameServices::Current().SubmitScore(id, Trunc64(score), WhateverTheOutcome(callback));
}
