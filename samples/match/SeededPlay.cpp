// One play of a seeded match, to be filmed. A variable says whose it is (new, practised or any), the match's seed, and
// the turn, counted from 0:
//   PLAY=new:95500014:0 out/play/bin/pelandrix --screen SeededPlay --size 480x270 --strip 30@0.2 --shot play.png
#include <cstdlib>

#include "engine/base/Failure.h"
#include "engine/base/Strings.h"
#include "engine/base/Xml.h"
#include "engine/scene/Sample.h"
#include "samples/Stage.h"
#include "samples/match/trials/Trial.h"

SAMPLE(SeededPlay) {
  const char* wanted = std::getenv("PLAY");
  const std::vector<std::string> words = Split(wanted ? wanted : "practised:1:0", ':');
  Trial trial{.anythingGoes = words[0] == "any"};
  int64_t seed{};
  int32_t turn{};
  if (words[0] == "practised") trial.user = Person::Practised;
  if (words[0] == "new") trial.user = Person::Newcomer;
  if (words.size() != 3 || !FromText(words[1], seed) || !FromText(words[2], turn)) Fail("PLAY is like new:95500014:0");
  Stage::StartClient();
  (*Samples::startedUp)();
  trial.PlayTo(seed, turn);
}
