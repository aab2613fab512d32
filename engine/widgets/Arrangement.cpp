#include "engine/widgets/Arrangement.h"

#include "engine/scene/Layout.h"

void Arrangement::Fill(Layout& layout) { SETTINGS(pivot, skipsHidden) }

void Arrangement::Reposition() {
  due = false;
  placed = Cells();
  if (!placed.empty()) Place(placed);
}

std::vector<Ref<SceneObject>> Arrangement::Cells() const {
  std::vector<Ref<SceneObject>> cells = object->Children();
  if (skipsHidden) std::erase_if(cells, [](const Ref<SceneObject>& child) { return !child->IsActive(); });
  return cells;
}

// And once more when the screen's opener has filled it.
void Arrangement::OnShow() {
  Reposition();
  RepositionLater();
}

void Arrangement::RepositionIfDue() {
  if (due || placed != Cells()) Reposition();
}
