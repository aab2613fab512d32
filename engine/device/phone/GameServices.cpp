/*
 * Keeps achievements in memory and answers every question through AnswerLater. Both `fails` and
 * the answer's value are taken at the call, so changing them before the answer arrives does not
 * alter it.
 */
#include "engine/device/phone/GameServices.h"

namespace Phone {

void GameServices::MakeUsable(Action<> done) {
  Note("GameServices.MakeUsable");
  // The callback carries no result: the caller has to look at `status` again to learn whether the
  // repair worked.
  if (!fails) status = 0;
  AnswerLater(done);
}

void GameServices::ShowAchievements() { Note("GameServices.ShowAchievements"); }

void GameServices::LoadAchievements(Action<std::optional<Achievements>> answer) {
  Note("GameServices.LoadAchievements");
  AnswerLater(answer, fails ? std::nullopt : std::optional(achievements));
}

void GameServices::Unlock(const std::string& id, Action<bool> answer) {
  Note("GameServices.Unlock", {id});
  // An unknown id gets a new entry here, as it does in Increment.
  if (!fails) achievements[id].unlocked = true;
  AnswerLater(answer, !fails);
}

void GameServices::Increment(const std::string& id, int steps, Action<bool> answer) {
  Note("GameServices.Increment", {id, std::to_string(steps)});
  // Only adds up steps. No number of them sets `unlocked`, which is left to Unlock.
  if (!fails) achievements[id].steps += steps;
  AnswerLater(answer, !fails);
}

void GameServices::ShowLeaderboard(const std::string& id) { Note("GameServices.ShowLeaderboard", {id}); }

// The score goes into the record and nowhere else.
void GameServices::SubmitScore(const std::string& id, int64_t score, Action<bool> answer) {
  Note("GameServices.SubmitScore", {id, std::to_string(score)});
  AnswerLater(answer, !fails);
}

void GameServices::LoadPlayer(Action<std::optional<GamePlayer>> answer) {
  Note("GameServices.LoadPlayer");
  AnswerLater(answer, fails ? std::nullopt : player);
}

void GameServices::AskSocialNetwork(const std::string& path, Action<std::optional<SocialAnswer>> answer) {
  Note("GameServices.AskSocialNetwork", {path});
  // A path must match its key exactly, query included, or the answer is nothing. The check also
  // keeps operator[] from adding an empty entry.
  AnswerLater(answer, fails || !socialAnswers.contains(path) ? std::nullopt : std::optional(socialAnswers[path]));
}

}  // namespace Phone
