#include "engine/widgets/Texture.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Flaw.h"
#include "engine/widgets/Pen.h"

namespace {

constexpr Vec2 UsualTextureStandIn{256, 256};

}  // namespace

COMPONENT("texture", Texture, Widget,
  SETTINGS(picture, mask, fit, mirror)
  if (const XmlNode* element = layout.Element()) {
    // Loaded before the size is settled, since a missing size is taken from the picture.
    if (!picture) Load(element->Get<std::string>("picture"));
    if (size == Vec2()) UseNativeSize();
  })

void Texture::Load(std::string_view path) {
  picture = path.empty() ? nullptr : Picture::Named(path);
  if (picture || path.empty()) return;
  Flaws::ReportStandIn(*object, path);
  Vec2 wanted = Bounds().IsEmpty() ? UsualTextureStandIn : Size();
  picture = Picture::StandIn(path, CeilToInt(wanted.x), CeilToInt(wanted.y));
}

void Texture::UseNativeSize() {
  if (picture) size = SizeOf(*picture);
}

void Texture::Draw(const Pen& given) {
  Rect bounds = Bounds(), part = Pen::WholePicture;
  if (!picture || bounds.IsEmpty()) return;

  Vec2 pixels = SizeOf(*picture), scale{bounds.Size().x / pixels.x, bounds.Size().y / pixels.y};
  if (fit == Fit::Contain) bounds = Rect::Around(bounds.Centre(), pixels * std::min(scale.x, scale.y));
  // A square picture of 100 in a widget of 200 by 100 has scales 2 and 1, so its full width and
  // the middle half of its height are shown.
  if (fit == Fit::Cover) part = Rect::Around(part.Centre(), scale / std::max(scale.x, scale.y));
  // Swapped edges make the box read the picture from right to left.
  if (mirror) std::swap(part.min.x, part.max.x);

  Pen pen = given;
  pen.style.mask = mask;
  pen.list.Uses(picture, RectThrough(pen.world, bounds).Size() * pen.pixelsPerUnit);
  pen.Box(bounds, picture, part);
}

void Texture::Release() {
  picture = {};
  mask = {};
}
