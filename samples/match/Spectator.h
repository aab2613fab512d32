// Watches the picture of whatever match is being played, and counts what can be seen of it.
#pragma once

#include <algorithm>
#include <array>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Sequence.h"
#include "match/running/Runner.h"

class Spectator : public Component {
 public:
  // Shares of the picture's height. Only their counts are kept, by half percents, so that several add up.
  struct Heights {
    void Note(float height) { ++counts[std::min<size_t>(height * counts.size(), counts.size() - 1)]; }
    double Median() const;
    std::array<double, 200> counts{};
  };

  struct Sights {
    double outs = 0, outsSeen = 0;        // Of runners, who stay in the picture until the call has been read.
    double flies = 0, fliesSeen = 0;      // In the park, whose ball is in the picture as it is caught or comes down.
    double winners = 0, winnersSeen = 0;  // At the plate, after the run that ends the match; no home runs.
    double lasts = 0, lastsSeen = 0;      // Plays that end a match, no home runs, with their fly and their man.
    double cuts = 0, hastyCuts = 0;       // Within plays, and of those the ones before there was anything to see.
    // Plays; those whose picture moves off or stops as no camera with a weight could; and those in which, without a
    // cut, somebody large comes or goes in the middle of the picture, or the fence is cut open.
    double plays = 0, jolts = 0, vanishings = 0, tears = 0;
    double lostBalls = 0;  // Soon after the contact, in as many plays. A ball above the picture is expected back.
    Heights flyCatchers;   // Whoever goes for a long fly, while it comes down.
    double flyPictures = 0, flyPicturesWithBall = 0;  // Of the same flies.
    double flashes = 0;  // Plays, but no fouls, whose last picture is gone before one has seen what it shows.
    double scoringPlays = 0, runsSeen = 0;  // Whoever has scored is in the picture at the plate; no home runs.
  };

  // Stays from scene to scene.
  static Ref<Spectator> Attend();

  // Turns are counted from here.
  void BeginMatch() { turn = -1; }

  // A share of the picture's height; 0 outside of it.
  static float HeightOf(const SceneObject& person);

  void OnStart() override { Start(Co_Watch()); }

  Sights sights;
  std::vector<std::string> missed;  // What he could not follow, each with its turn.

 private:
  Sequence Co_Watch();
  void WatchCuts(float seconds);
  void WatchMovement();
  void WatchPeople();
  void WatchFence();
  void WatchBall(float seconds);
  void WatchFly();
  void WatchFlyCatcher();
  void WatchOuts(float seconds);
  void WatchRuns(float seconds);
  void WatchEnd();
  void NoteLastPicture();
  void NoteRuns();
  void NoteOut();
  void NoteEnd();
  void Miss(std::string_view what);

  Vec3 eye;
  float pictureSeconds = 0;
  int picturesSinceCut = 0;
  Quat direction;
  float fieldOfView = 0;
  Vec3 movement;  // Since the last picture: across and up, in shares of its height, and the lens's, by its logarithm.
  int turn = -1;
  bool wasTurnOpen = false;

  struct Figure {
    Ref<SceneObject> model;
    bool isLarge = false, isDrawn = false;
  };
  std::vector<Figure> people;  // In the last picture.

  // Of the play.
  bool isNew = true, isJolted = false, isVanishing = false, isTorn = false, isFoul = false;
  float secondsSinceContact = 0, secondsWithoutBall = 0;
  bool isBallLost = false;
  bool wasInTheAir = false, isFlySeen = true;
  float sumOfHeights = 0;  // Of whoever goes for the fly that comes down, in so many pictures.
  int picturesOfCatcher = 0;
  std::array<bool, Runner::MostRunners> wasOut{};
  std::array<float, Runner::MostRunners> secondsAtPlate{};  // In the picture, once he is home.
  bool hasScored = false;
  Ref<SceneObject> calledOut;
  float calledSeconds = 0, leastHeight = 0;
  bool isOutSeen = true;  // The latest.
  bool isOver = false;    // The match, by this play.
  int winner = -1;
};
