#include "engine/render/Drawable.h"

#include "engine/render/DepthBand.h"
#include "engine/render/Showing.h"
#include "engine/scene/Layout.h"

void Drawable::OnShow() {
  FollowBand();
  Showing<Drawable>::Join(this);
}

// What leaves a band for none is left with its last two digits.
void Drawable::FollowBand() {
  const std::optional<int> base = DepthBand::BaseOf(*object);
  if (base || isInBand) sortingOrder = base.value_or(0) + sortingOrder % DepthBand::Width;
  isInBand = base.has_value();
}

void Drawable::OnHide() { Showing<Drawable>::Leave(this); }

void Drawable::Fill(Layout& layout) { SETTINGS(sortingOrder) }
