// The platform's achievements, leaderboards and player profile, and questions to a social network.
#pragma once

#include <map>
#include <optional>

#include "engine/base/Bytes.h"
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

// What a social network answers, as its own library hands it over.
struct SocialAnswer {
  using Fields = std::map<std::string, std::string>;

  Fields fields;
  std::optional<std::vector<Fields>> data;  // The entries, if it is a list.
  Bytes picture;                            // A picture file, if one was asked for.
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
  // A path with its query.
  void AskSocialNetwork(const std::string& path, Action<std::optional<SocialAnswer>> answer);

  int status = 0;

  // The stand-in.
  bool fails = false;
  Achievements achievements;
  std::optional<GamePlayer> player;
  std::map<std::string, SocialAnswer> socialAnswers;  // By path.
};

}  // namespace Phone
