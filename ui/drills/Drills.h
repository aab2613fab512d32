// Today's drill, and the ways into its match and out of it.
#pragma once

#include <string>

#include "engine/base/Action.h"

struct SituationTrainingData;

namespace QuintaroTable {
struct SituationTrainingBasic;
}

namespace Drills {

SituationTrainingData& Offer();
const QuintaroTable::SituationTrainingBasic& Today();
std::string DayName(int basicId);
std::string StepName(int difficulty);

// Asks for a new day's offer.
void Renew(Action<> renewed);

// Against the selected team. The server is asked first, and may refuse.
void Play();
// The match that is being played, from its beginning.
void PlayAgain();
// From that match to the drills' page.
void Leave();

}  // namespace Drills
