// A line-up's figures on a page of their own.
#pragma once

#include "core/ui/Open.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Texture.h"
#include "samples/Stage.h"

template <class Render>
void ShowRenderedLineUp() {
  Stage::StartInLobby();
  const auto render = Make<Render>(Template::Named(ComponentKinds::PathOf(typeid(Render))));
  render->SetActiveModels(true);
  Open({.path = "Samples/RenderedLineUp"})->template GetBelow<Texture>()->picture = render->GetTexture();
}
