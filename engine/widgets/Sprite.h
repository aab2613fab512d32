// Shows a picture by its name: in nine slices if it has a border, and a stand-in, with an error, if nobody has
// drawn it.
#pragma once

#include <string>

#include "engine/widgets/Widget.h"

class Picture;

// Where a partly filled sprite or bar grows to. The round ways start at the top.
ENUM(FillWay, int8_t, Right, Left, Up, Down, Clockwise, CounterClockwise)

class Sprite : public Widget {
 public:
  Vec2 NativeSize() const;  // Zero without an image.
  void UseNativeSize() { size = NativeSize(); }

  Ref<Picture> ShownPicture() const;  // Absent without an image.
  bool IsSliced() const;

  // With no size at all it has its native one.
  Rect Bounds() const override;
  void Draw(const Pen& pen) override;
  void Release() override;
  void Fill(Layout& layout) override;

  std::string image;  // Empty shows nothing.
  float amount = 1;   // How much of it shows, 0 to 1.
  FillWay way = FillWay::Right;
  bool flipX = false;
  bool flipY = false;
  bool tiled = false;
  bool additive = false;

 private:
  const Ref<Picture>& Found() const;

  mutable Ref<Picture> picture;
  mutable std::string pictureName;
};
