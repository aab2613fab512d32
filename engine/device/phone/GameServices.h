// The platform's achievements, leaderboards and player profile, and questions to a social network.
#pragma once

#include <map>
#include <optional>

#include "engine/device/phone/Service.h"

namespace Phone {

struct Achievement {
  int steps = 0;
  bool unlocked = false;
};
using Achievements = std::map<std::string, Achievement>;

struct GamePlayer {
  std::string id, name;
  std::string iconUrl, photoUrl;  // Empty without a picture.
};

// Answers are false, or nothing, when the service fails.
class GameServices : public Service<GameServices> {
 public:
  // Has the platform repair its services when `status` is not 0.
  void MakeUsable(Action<> done);

  void ShowAchievements();
  void LoadAchievements(Action<std::optional<Achievements>> answer);
  void Unlock(const std::string& id, Action<bool> answer);
  void Increment(const std::string& id, int steps, Action<bool> answer);

  void ShowLeaderboard(const std::string& id);  // Empty: the list of all.
  void SubmitScore(const std::string& id, int64_t score, Action<bool> answer);

  void LoadPlayer(Action<std::optional<GamePlayer>> answer);
  // A path with its query; the answer is the network's document or picture as it came.
  void AskSocialNetwork(const std::string& path, Action<std::optional<std::string>> answer);

  int status = 0;

  // The stand-in.
  bool fails = false;
  Achievements achievements;
  std::optional<GamePlayer> player;
  std::map<std::string, std::string> socialAnswers;  // By path.
};

}  // namespace Phone
