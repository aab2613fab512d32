/*
 * Remembers which children got a place, and calls the derived class's Place again when that list
 * is due or no longer matches the tree.
 */
#include "engine/widgets/Arrangement.h"

#include "engine/scene/Layout.h"

void Arrangement::Fill(Layout& layout) { SETTINGS(pivot, skipsHidden) }

void Arrangement::Reposition() {
  // Reset before Place runs, so a RepositionLater called from there still counts.
  due = false;
  placed.clear();
  for (const Ref<SceneObject>& child : object->Children()) {
    if (GetsPlace(child)) placed.push_back(child);
  }
  if (!placed.empty()) Place(placed);
}

bool Arrangement::IsOutdated() const {
  size_t at = 0;
  for (const Ref<SceneObject>& child : object->Children()) {
    // Compares in order. With A and B placed, children B, A differ at once, while A alone leaves
    // `at` at 1 of 2.
    if (GetsPlace(child) && (at == placed.size() || placed[at++] != child)) return true;
  }
  return at < placed.size();
}

// And once more when the screen's opener has filled it.
void Arrangement::OnShow() {
  Reposition();
  RepositionLater();
}

void Arrangement::RepositionIfDue() {
  if (due || IsOutdated()) Reposition();
}
