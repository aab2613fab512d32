// What a widget draws with: it takes shapes in the widget's own space to the draw list.
#pragma once

#include "engine/render/DrawList.h"

Vec2 SizeOf(const Picture& picture);

struct Pen {
  static constexpr Rect WholePicture{{0, 0}, {1, 1}};

  // Without a picture it is plain.
  void Box(const Rect& rect, const Ref<Picture>& picture = {}, const Rect& part = WholePicture) const;
  // A triangle cut out of a picture that fills `rect`.
  void Wedge(const Rect& rect, const Ref<Picture>& picture, std::array<Vec2, 3> shares) const;
  void Add(const std::array<Vec2, 4>& points, const std::array<Vec2, 4>& uvs, const Ref<Picture>& picture) const;

  // Of what it draws from now on; a negative factor mirrors.
  void ScaleAbout(Vec2 centre, Vec2 factor);

  DrawList& list;
  Mat4 world;
  Color tint;  // All but the widget's own colour.
  Color color;
  QuadStyle style;
  float pixelsPerUnit = 1;
  bool disabled = false;  // Within a control that does nothing now.
};
