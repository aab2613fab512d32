#include "engine/render/Drawable.h"

#include "engine/render/Showing.h"
#include "engine/scene/Layout.h"

void Drawable::OnShow() { Showing<Drawable>::Join(this); }

void Drawable::OnHide() { Showing<Drawable>::Leave(this); }

void Drawable::Fill(Layout& layout) { SETTINGS(sortingOrder) }
