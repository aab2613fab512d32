/*
 * Compares the number of games played with four opening counts from the constant table, lights the
 * markers that match and hides the whole alert if none does.
 */
#include "ui/ending/ContentsOpenAlert.h"

#include "tables/ConstantTable.h"

SCREEN(ContentsOpenAlert, Screen, WIDGETS(POM, WorlLeague, Situation, Lesson))

void ContentsOpenAlert::Setting(int gameCount) {
  const auto& opens = ConstantTable::Values();
  const std::pair<Ref<SceneObject>, int> markers[] = {{POM, opens.ChallengeOpen_POM},
                                                      {WorlLeague, opens.ChallengeOpen_WorldLeague},
                                                      {Situation, opens.ChallengeOpen_Situation},
                                                      {Lesson, opens.ChallengeOpen_Lesson}};
  bool any = false;
  for (const auto& [marker, games] : markers) {
    // A mode that opens at 10 games is announced at 10 and no longer at 11. Modes that share a
    // count light up together.
    marker->SetActive(games == gameCount);
    any |= games == gameCount;
  }
  object->SetActive(any);
}
