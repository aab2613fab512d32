// Opens a club's co-op match with the visitors. Its end leads on to the first pitch.
#pragma once

#include <array>

#include "engine/scene/Screen.h"

class Label;
class Texture;

class ClubMatchUI : public Screen {
 public:
  void Setting();
  // Other matches show the runners before each half. Here they are on their bases when it begins.
  static void TakeBases();

 private:
  void Fill(Layout& layout) override;

  void AniEnd() { Start(Co_PlayBall()); }
  Sequence Co_PlayBall();

  std::array<Ref<SceneObject>, 2> homeAway;  // The user's side, by HomeAway.
  Ref<Label> teamName;
  Ref<Texture> texture;
};
