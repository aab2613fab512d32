// Not called by the game: Value.
// Fills the sprite on its object by percent.
#pragma once

#include "engine/scene/Component.h"

class Sprite;

namespace Vastel {

// Until it has started, and without a sprite, it reads 0 and takes no value.
class Progress : public Component {
 public:
  int Value() const;
  void SetValue(int percent);

 private:
  void OnStart() override;

  Ref<Sprite> foregroundImage;
};

}  // namespace Vastel
