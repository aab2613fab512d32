#include "match/field/StadiumFence.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Template.h"
#include "engine/world/Model.h"

SCREEN(StadiumFence, Component,
  SETTINGS(createpos, selectIDX, nodes, nodeCount, startBlockIDX, endBlockIDX)
  OPTIONAL(blockObject)
  layout.Set("model", model);
  if (layout.Element() && model) TakeNodesOfModel(*layout.Element());)

void StadiumFence::TakeNodesOfModel(const XmlNode& element) {
  auto fence = model->paths.find("Fence");
  if (fence == model->paths.end()) element.Fail("its model has no path \"Fence\"");
  nodes = fence->second;
}
