// A box of text with an arrow that points at a spot. The next touch closes it.
#pragma once

#include <string_view>

#include "engine/base/Enum.h"
#include "engine/scene/Screen.h"

class Label;
class Sprite;

class SimpleTooltipUI : public Screen {
 public:
  // The side of the spot on which the box stands.
  ENUM_IN_CLASS(E_DIR, int32_t, NONE, LEFT, RIGHT, TOP, BOTTOM)

  // Opens one. Lines break at `widthSize`; `arrowPos` is a share of the box's edge, from the left or the top.
  static Ref<SimpleTooltipUI> SetToolTip(Vec3 worldPosition, E_DIR pivot, std::string_view desc, int widthSize = 300,
                                         float arrowPos = 0);

  void Set(E_DIR pivot, std::string_view desc, int widthSize = 300, float arrowPos = 0);
  void BackSpriteSetPos(E_DIR pivot, float arrowPos = 0);
  void ArrowDirSet(E_DIR pivot);

  Ref<Sprite> sp_Back;  // With its pivot at the top left.
  Ref<Label> lb_Desc;
  Ref<SceneObject> arrowTrans;  // Points up when it is not turned.

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void Close() { object->Destroy(); }
};
