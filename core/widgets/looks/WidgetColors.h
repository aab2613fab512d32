// The colours that some widgets had at one moment, from which they can be tinted any number of times.
#pragma once

#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

class Widget;

class WidgetColors {
 public:
  void Remember(const std::vector<Ref<Widget>>& widgets);

  // The second colour is for the outlines and shadows of labels.
  void Tint(Color tint, Color effectTint) const { Apply(tint, effectTint, false); }
  void TintOpaque(Color tint, Color effectTint) const { Apply(tint, effectTint, true); }
  void Restore() const { Tint(Color::White, Color::White); }

 private:
  struct Source {
    Ref<Widget> widget;
    Color color, effectColor;
  };

  void Apply(Color tint, Color effectTint, bool opaque) const;

  std::vector<Source> sources;
};
