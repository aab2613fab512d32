// One play of a seeded match, to be filmed. A variable says whose it is (new, practised, any, or computer for a match
// that it plays alone), the match's seed, and the turn, counted from 0:
//   PLAY=new:95500014:0 out/play/bin/pelandrix --screen SeededPlay --size 480x270 --strip 30@0.2 --shot play.png
#include <cstdio>
#include <cstdlib>

#include "engine/base/Failure.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/base/Xml.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Component.h"
#include "engine/scene/Sample.h"
#include "match/Match.h"
#include "match/cameras/MainCamera.h"
#include "match/cameras/PlayShot.h"
#include "match/control/InGameController.h"
#include "samples/Stage.h"
#include "samples/match/trials/Trial.h"

namespace {

// Prints what the play is about whenever that changes, and what keeps the picture from following.
class Narrator : public Component {
 public:
  void OnLateFrame() override {
    const auto shot = Cameras().live.As<PlayShot>();
    if (!shot || InGame().m_state != InGameController::State::DefenseView) return;
    const PlayStory now = PlayStory::Now();
    const std::string_view holds = shot->WhatHolds(now);
    std::string line =
        Format("{0}, and the picture of {1} {2}", Describe(now), Describe(shot->story), holds.empty() ? "ends" : holds);
    if (line == said) return;
    said = std::move(line);
    std::printf("step %d: %s\n", int(Clock::Current().fixedStep - start), said.c_str());
  }

 private:
  static std::string Describe(const PlayStory& story) {
    if (story.runner < 0) return std::string(ToText(story.question));
    return Format("{0} of {1} to {2}", story.question, story.runner, Zez::Base(story.base));
  }

  std::string said;
  int64_t start = Clock::Current().fixedStep;
};

}  // namespace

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
  SceneObject::Make("Narrator")->Add<Narrator>();
}
