// Knows which scene the client is in, and changes it behind a fade and, where one is due, a loading screen.
#pragma once

#include "core/Singleton.h"
#include "core/settings/GameState.h"

class ControllerBase;

class ControllerManager : public BaseSingleton<ControllerManager> {
 public:
  static bool IsOnTitle() { return Instance()->currentState == GameState::Title; }
  // The title from its beginning, also when it is the current scene.
  static void RestartTitle() { Instance()->ChangeState(GameState::Title, true); }

  // Dropped while a loading screen runs or a scene ends, and for the current state unless forced. A second change
  // during the fade replaces the first, unless that leads to the title: the session has then been given up.
  void ChangeState(GameState state, bool force = false);
  // The way out after a lost connection. During a loading screen it is not dropped, but waits for its end.
  void ReturnToTitle();
  // The current scene anew, by way of an empty one: another match of the same mode.
  void ReLoadScene();

  // False from an accepted change until the new scene's controller has woken.
  bool IsSceneLoad() const { return currentState == reserveState; }

  GameState& currentState = *currentGameState = GameState::Title;
  GameState reserveState = GameState::Title;  // The one being entered.
  GameState prevState = GameState::Title;     // The one that the last change left.
  Ref<ControllerBase> controller;

 private:
  void OnFadeOutCallback();
  void OnFadeOutCallback_ReLoad();
  Sequence ReLoadSequence();
};
