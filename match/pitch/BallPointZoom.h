// The ring at the point that the user has aimed at, in the colour of his release.
#pragma once

#include "match/control/InGameMember.h"

class BallPointZoom : public InGameMember {
 public:
  void Init() override;
};
