// Draws a figure that moves by fixed steps between its last two places, and lets it turn where the play snaps it round.
// It stands there only while the picture is taken: whatever decides the play finds it where its steps have put it.
#pragma once

#include <optional>

#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"

class BetweenSteps : public Component {
 public:
  BetweenSteps() { frameOrder = -1000; }

  void OnShow() override;
  void OnNetwork() override { PutBack(); }  // The first hook of a frame.
  void OnFixedStep() override;
  void OnLateFrame() override;
  void OnHide() override { PutBack(); }

  void StepBack() { aside = asideBefore = {}; }
  // He is seen turned to that place at once, until his steps have turned him there.
  void SeemToFace(Vec3 place);
  // In the play, whatever is drawn. Nothing if he was put there.
  Vec3 LastStep() const;

  Vec3 aside;             // Drawn so far from his place.
  bool isAtEase = false;  // He turns in his time.

 private:
  void PutBack();
  Quat SeemingFacing();
  Quat Turned(Quat wanted, float seconds) const;

  Vec3 before, asideBefore, stepped, shownPosition;
  Quat facing, shownFacing;
  std::optional<Quat> seeming;
  bool displaced = false;
};
