// Not called by the game: CatchBack.
// The catcher behind the plate, until the ball is in play: then he is a fielder.
#pragma once

#include "match/control/InGameMember.h"

class Animator;

class Catcher : public InGameMember {
 public:
  void Init() override;
  void Show(bool show) { object->SetActive(show); }
  bool IsShown() const { return object->IsActive(); }
  void SetPosition();

  void AwaitEntrance();
  void CatcherStart();
  void Idle(bool crossFade);
  void CatchReady();
  void Receive();
  void Catch();
  void CatchBack();

  bool IsCatch = false;  // He has the pitch, and keeps his pose until the next is thrown.
  int animLayer = -1;

 private:
  Ref<Animator> anim;
};
