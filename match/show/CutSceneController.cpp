#include "match/show/CutSceneController.h"

#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/character/CharacterManager.h"
#include "match/control/InGameController.h"
#include "match/fielding/Fielder.h"

SCREEN(CutSceneTrack, Screen, OPTIONAL(actor) SETTINGS(state))
SCREEN(CutSceneController, Screen, WIDGETS(timelinePlayer) EVENTS(CutSceneFinish))

void CutSceneTrack::Bind(const Ref<SceneObject>& figure) {
  actor = figure;
  if (!actor) return;
  actor->Show();
  actor->Get<CharacterManager>()->SetAnimatorLayer("");
  if (isBorrowed) return;
  isBorrowed = true;
  homePosition = actor->position;
  homeRotation = actor->rotation;
}

void CutSceneTrack::OnHide() {
  played.clear();
  if (!isBorrowed) return;
  isBorrowed = false;
  if (!actor) return;
  actor->position = homePosition;
  actor->rotation = homeRotation;
  actor->Get<CharacterManager>()->SetLayerOfRole();
}

void CutSceneTrack::OnLateFrame() {
  if (!actor) return;
  actor->SetWorldPosition(object->WorldPosition());
  actor->SetWorldRotation(object->WorldRotation());
  if (state == played) return;
  played = state;
  actor->Get<Animator>()->CrossFade(state, 0.2f);
}

// One that its layout hides is created only when it is played.
void CutSceneController::OnCreate() {
  if (wasPlayed) return;
  timelinePlayer->SetEnabled(false);
  object->Hide();
}

void CutSceneController::CutScenePlay(Action<> finished) {
  wasPlayed = true;
  object->Show();
  if (InGameController::Instance()) SetActor();
  endCallBack = std::move(finished);
  timelinePlayer->SetEnabled(true);
}

void CutSceneController::CutSceneFinish() {
  object->Hide();  // First, so that the callback may play it again.
  endCallBack();
}

void CutSceneController::SetActor() {
  const DefencePosition catcher = Fielders().CheckCatchInfo().def;
  for (const Ref<CutSceneTrack>& track : object->GetAllBelow<CutSceneTrack>()) {
    const std::string& stream = track->object->name;
    if (stream == "Batter") track->Bind(InGame().GetNowBatterObject());
    if (stream == "Pitcher") track->Bind(InGame().GetNowPitcherObject());
    if (stream == "BallCatcher")
      track->Bind(catcher == DefencePosition::NONE ? nullptr : InGame().GetDefenderObject(catcher));
  }
}
