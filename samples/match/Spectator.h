// Watches the picture of whatever match is being played, and counts what can be seen of it.
#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Sequence.h"
#include "match/running/Runner.h"

class Spectator : public Component {
 public:
  struct Sights {
    double outs = 0, outsSeen = 0;        // Of runners, who stay in the picture until the call has been read.
    double winners = 0, winnersSeen = 0;  // Who touch the plate with the run that ends the match; no home runs.
    double cuts = 0, hastyCuts = 0;       // Within plays, and of those the ones before there was anything to see.
  };

  // Stays from scene to scene.
  static Ref<Spectator> Attend();

  // A share of the picture's height; 0 outside of it.
  static float HeightOf(const SceneObject& person);

  void OnStart() override { Start(Co_Watch()); }

  Sights sights;

 private:
  Sequence Co_Watch();
  void WatchCuts(float seconds);
  void WatchOuts(float seconds);
  void WatchRuns();
  void NoteOut();

  Vec3 eye;
  float pictureSeconds = 0;
  bool wasOver = false;

  std::array<bool, Runner::MostRunners> wasOut{}, wasHome{}, wasSeenHome{};
  Ref<SceneObject> calledOut;
  float calledSeconds = 0, leastHeight = 0;
};
