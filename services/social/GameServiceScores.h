// Not called by the game.
// The achievements and leaderboards of the platform's game service. For a player who is not signed in to it nothing
// happens and no callback runs. A callback does not tell success from failure.
#pragma once

#include <string>

#include "engine/base/Action.h"

namespace GameServiceAchievements {

using OnAchievementChanged = Action<>;

void ShowAchievementsUI();
void UnlockAchievement(const std::string& id, OnAchievementChanged callback);
// `currentStep` is the count that the player has reached, not what is added. The service knows the goal itself.
void ProgressAchievement(const std::string& id, int currentStep, int goalStep, OnAchievementChanged callback);

}  // namespace GameServiceAchievements

namespace GameServiceLeaderboards {

using OnScoreSubmit = Action<>;

// Without an id, the list of all.
void ShowLeaderboardUI(const std::string& id = {});
void SubmitScore(const std::string& id, double score, OnScoreSubmit callback);

}  // namespace GameServiceLeaderboards
