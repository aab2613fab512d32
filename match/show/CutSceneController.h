// Not called by the game.
// A short scene played by the people of the match. Its layout holds a timeline, a track for each actor and a camera;
// content/Samples/CutSceneCatch.xml is one to copy. The match itself starts none.
#pragma once

#include <string>

#include "engine/base/Geometry.h"
#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class Animator;

// A mark that the timeline moves, and on which its actor stands. The tracks named Batter, Pitcher and BallCatcher get
// the match's figures; any other keeps the actor that the layout names.
class CutSceneTrack : public Screen {
 public:
  void Bind(const Ref<SceneObject>& figure);

 private:
  void Fill(Layout& layout) override;
  void OnLateFrame() override;
  void OnHide() override;

  Ref<SceneObject> actor;
  std::string state;  // Of the actor's animator. It plays whenever the timeline changes it.
  std::string played;
  bool isBorrowed = false;  // From the match, which gets it back as it stood.
  Vec3 homePosition;
  Quat homeRotation;
};

class CutSceneController : public Screen {
 public:
  // The caller holds the play up meanwhile.
  void CutScenePlay(Action<> finished);
  // The timeline's last event.
  void CutSceneFinish();

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void SetActor();

  Ref<Animator> timelinePlayer;
  Held<> endCallBack{this};
  bool wasPlayed = false;
};
