// The wait indicator. While it shows, no touch and no back key reaches the game. It is made at first use, and ends with
// its scene.
#pragma once

#include "engine/scene/Screen.h"

class Indicator : public Screen {
 public:
  // Keeps it up for as long as it lives, however its sequence ends:  Indicator::Token waiting;
  class Token {
   public:
    Token();
    Token(const Token&) = delete;
    ~Token();

   private:
    Ref<Indicator> indicator;
    int round = 0;
  };

  // For Quintaro2WebClient, through which the game asks. Hiding leaves it up while a token lives.
  static void Set(bool visible);
  // Hides it whoever holds it, so that the player can answer a message box.
  static void Dismiss();
  static bool IsVisible();

 private:
  static Ref<Indicator> FindOrMake();

  void Fill(Layout& layout) override;
  void OnLateFrame() override;
  void OnCreate() override { HearBackKey(BackKeyLevel::Barrier); }
  bool OnBackKey() override { return true; }

  void Refresh();

  Ref<SceneObject> Spinner;
  bool wanted = false;
  int tokens = 0;
  int round = 0;  // Tokens from before the last dismissal no longer count.
};
