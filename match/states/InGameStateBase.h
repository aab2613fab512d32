// A match is always in one play state, which hears its events. A state never ends itself, and its sequences run on the
// controller: a change of state does not stop them.
#pragma once

#include "engine/base/Ref.h"

class InGameStateBase : public Object {
 public:
  virtual void Start() {}
  virtual void End() {}

  virtual void Next() {}  // The next pitch is to begin.
  virtual void OppornentReady() {}
  virtual void ReadyAll() {}
  virtual void PitchingBallEnd() {}  // It has reached the catcher, on both phones.
  virtual void PitcherChangeEnd() {}
  virtual void OppornentDisconnect() {}  // The computer has taken his place.
};
