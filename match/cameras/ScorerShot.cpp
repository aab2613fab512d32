#include "match/cameras/ScorerShot.h"

#include "engine/scene/Layout.h"
#include "match/Match.h"
#include "match/cameras/PlayStory.h"
#include "match/running/Runner.h"

SCREEN(ScorerShot, InGameVirtualCamera, )

void ScorerShot::OnShow() {
  InGameVirtualCamera::OnShow();
  follow = lookAt = Runners()[PlayStory::LastScorer()].model;
}
