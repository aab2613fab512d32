// The speech bubble of an emoticon. It plays whenever it is shown, and ends invisible.
#pragma once

#include <array>

#include "engine/base/Enum.h"
#include "engine/scene/Screen.h"

class EmoticonAnimation : public Screen {
 public:
  ENUM_IN_CLASS(ArrowDirection, int32_t, Top, Bottom, Left, Right)

  // The side on which it points at the speaker.
  void Setting(ArrowDirection direction);

 private:
  void Fill(Layout& layout) override;

  std::array<Ref<SceneObject>, 4> arrow;
};
