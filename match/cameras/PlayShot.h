// A shot that films a play as a broadcast does. It holds both sides of what the play is about in the picture, as large
// as they can be. When that changes it cuts to another place, unless it has only just done so.
#pragma once

#include <string_view>
#include <vector>

#include "match/cameras/Composition.h"
#include "match/cameras/InGameVirtualCamera.h"
#include "match/cameras/PlayPlaces.h"
#include "protocol/core/PlayerEnums.h"

class PlayShot : public InGameVirtualCamera {
 public:
  void OnShow() override;
  void Track(float seconds) override;
  void Fill(Layout& layout) override;

  // There has not been much to see yet.
  bool IsNew() const;
  // Why the picture stays as it is, whatever the play is about by now. Empty if it is to cut.
  std::string_view WhatHolds(const PlayStory& now) const;

  PlayStory story;

  // While the ball is chased it leaves its place by these shares of the play's distance from home plate: across the
  // field, upward, and out into it.
  Vec3 dolly;

 private:
  void ReadStations(Layout& layout);
  void TakeOver(const PlayShot& before);
  void Follow(const PlayStory& now, float seconds);
  bool Shows(const PlayStory& now) const;
  bool IsBeingDecided(const PlayStory& now) const;
  bool IsLastStride(const PlayStory& now) const;
  bool IsWorthACut(const PlayStory& now) const;
  void CutTo(PlayStory next);
  std::optional<Vec3> PlaceFor(const PlayStory& next) const;
  Vec3 ChasingPlace(Vec3 goal) const;

  // Beside a base, for what is decided there:
  //   <station base="Base1" at="30 3.2 10"/>
  std::vector<PlayPlaces::Station> stations;
  std::optional<Vec3> place;  // The layout's.

  float storySeconds = 0, decidedSeconds = 0;
  bool holdsFly = false;  // From where it has cut to, the fly is in the picture all the way down.
  Composition composition;
  Vec3 pace, turning;  // Its own speed, and the composition's.
};
