/*
 * Hangs the mark on the given head and follows it frame by frame, with a place and size that
 * depend on which side the user plays.
 */
#include "match/pitch/MissMark.h"

#include "engine/world/Animator.h"
#include "match/Match.h"

SCREEN(MissMark, InGameMember, WIDGETS(root, anim) SETTINGS(placeForBatter, placeForPitcher, scaleForBatter))

void MissMark::Show(const Ref<SceneObject>& followed) {
  head = followed;
  object->Show();
  root->position = Game().IsMyAttack() ? placeForBatter : placeForPitcher;
  root->scale = Vec3::One * (Game().IsMyAttack() ? scaleForBatter : 1);
  anim->Play("IconExMark");
  // Places it at once, without waiting for the next frame.
  OnFrame();
}

void MissMark::OnFrame() {
  if (head) {
    object->SetWorldPosition(head->WorldPosition());
  } else {
    Hide();
  }
}
