// Not called by the game: ShowDirect.
// The base of the lobby's pages: each fades in and out together with the two bars, and takes no touches meanwhile.
#pragma once

#include "engine/scene/Screen.h"

class LobbyBaseUI : public Screen {
 public:
  void Show();
  void ShowDirect();
  // The touch cover stays up afterwards: the next page takes it down.
  void Hide();

  void ShowAniEnd();  // Takes the cover down and runs showEnd.
  void HideAniEnd() { hideEnd(); }

  // The lobby's controller sets them.
  Action<> showEnd, hideEnd;

 private:
  Sequence ShowAni(float seconds);
  Sequence HideAni(float seconds);
  std::vector<Ref<SceneObject>> FadingObjects() const;
};
