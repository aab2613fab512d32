// The two parts of the home run's banner. Each fills itself whenever the banner is shown.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class NumberUI;
class Texture;

// How far it flew.
class HomerunText : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnShow() override;

  Ref<Label> distance;
};

// Who hit it, a second later.
class HomerunBatter : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnShow() override { Start(Co_Show()); }
  Sequence Co_Show();

  Ref<SceneObject> obj;
  Ref<Texture> playerTexture, teamLogo;
  Ref<Label> position, playerName;
  Ref<NumberUI> ovr;
  Ref<SceneObject> blue, red;  // For the away side, and for the home side.
};
