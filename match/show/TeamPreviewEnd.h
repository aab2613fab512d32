// The banner that sweeps the preview of a half away, and starts its play.
#pragma once

#include "engine/scene/Screen.h"
#include "protocol/core/PlayerEnums.h"

class TeamPreviewEnd : public Screen {
 public:
  void Setting(Zez::HomeAway aboutToBat);

 private:
  void Fill(Layout& layout) override;

  Sequence Co_Close(Zez::HomeAway aboutToBat);

  Ref<SceneObject> defaultLogo, confrontationLogo;
};
