// Shows a picture that it is handed: a photo, a card's face, a camera's target. Without one it shows nothing.
#pragma once

#include <string_view>

#include "engine/paint/Picture.h"
#include "engine/widgets/Widget.h"

class Texture : public Widget {
 public:
  ENUM_IN_CLASS(Fit, int8_t, Stretch,
                Contain,  // all of the picture, in its own proportions
                Cover)    // all of the widget; the picture's edges are cut off

  // The picture at a path, or a stand-in and an error if nobody has drawn it. An empty path clears it.
  void Load(std::string_view path);
  void UseNativeSize();

  void Draw(const Pen& pen) override;
  void Release() override;
  void Fill(Layout& layout) override;

  Ref<Picture> picture;
  Ref<Picture> mask;  // If given, its alpha cuts the picture to shape. It is not mirrored with it.
  Fit fit = Fit::Stretch;
  bool mirror = false;
};
