/*
 * Keeps the tree of objects and works out from it which of them are shown and where they stand in
 * the world. Making an object, switching it on or off and changing its parent all lead to Refresh,
 * which marks the subtree and then calls on its components. Roots are listed in the Hierarchy of
 * the current App, so an App must exist, and destruction is passed on to that Hierarchy as well.
 * World values are not stored but computed up the chain of parents.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/scene/App.h"
#include "engine/scene/Hierarchy.h"
#include "engine/scene/Layout.h"

namespace {

Hierarchy& TheHierarchy() { return *App::Current().hierarchy; }

// Nothing can be divided by a scale of 0, so the number stays as it is: 6 by 0 gives 6, not
// infinity.
float Quotient(float a, float b) { return b == 0 ? a : a / b; }

}  // namespace

Ref<SceneObject> SceneObject::Make(std::string name, const Ref<SceneObject>& parent) {
  auto made = New<SceneObject>();
  made->name = std::move(name);
  if (parent.Get()) {
    made->parent = parent;
    made->layer = parent->layer;
  }
  // Siblings goes by the parent, so the parent has to be set by now, or this would join the roots.
  made->Siblings().push_back(made);
  TheHierarchy().Adopt(*made);
  made->Refresh();
  return made;
}

void SceneObject::SetActive(bool on) {
  active = on;
  Refresh();
}

void SceneObject::Reshow() {
  Hide();
  Show();
}

void SceneObject::Refresh() {
  auto isWanted = [this] { return active && !ending && (parent.Get() ? parent->shown : !App::Current().IsClosing()); };
  if (isWanted() && !shown) TheHierarchy().FinishHiding(*this);
  bool wanted = isWanted();
  if (wanted == shown) return;

  // All of the subtree changes before the first hook runs. Each step looks again, since hooks show and hide too.
  std::vector<Ref<Component>> affected;
  SetShownBelow(wanted, affected);
  // All go through CreateIfDue before the first is shown, so a show hook does not run ahead of its
  // neighbours' creation. An earlier hook may have shown a component again, hence the second look
  // before StopAll.
  for (const Ref<Component>& component : affected) {
    if (wanted) component->CreateIfDue();
    if (!wanted && !component->IsShown()) component->StopAll();
  }
  for (const Ref<Component>& component : affected) component->ShowOrHideIfDue();
}

void SceneObject::SetShownBelow(bool on, std::vector<Ref<Component>>& affected) {
  shown = on;
  affected.insert(affected.end(), components.begin(), components.end());
  for (const Ref<SceneObject>& child : children) {
    // Showing skips a child that is switched off or ending, with all below it; hiding skips what
    // is not shown anyway.
    if (on ? child->active && !child->ending : child->shown) child->SetShownBelow(on, affected);
  }
}

void SceneObject::Attach(const Ref<Component>& component, uint16_t phases) {
  components.push_back(component);
  TheHierarchy().Adopt(*component, *this, phases);
}

void SceneObject::Destroy() { TheHierarchy().Doom(Self(this)); }

void SceneObject::DestroyAfter(float gameSeconds) {
  auto destroy = [doomed = Self(this)] {
    if (doomed) doomed->Destroy();
  };
  App::Current().AfterGameTime(Clock::Span(gameSeconds), {Nobody, destroy});
}

void SceneObject::DestroyNow() { TheHierarchy().Bury({Self(this)}); }

void SceneObject::DestroyChildren() {
  for (const Ref<SceneObject>& child : children) child->Destroy();
}

Ref<SceneObject> SceneObject::Root() { return parent.Get() ? parent->Root() : Self(this); }

const Ref<SceneObject>& SceneObject::Child(int index) const {
  if (index < 0 || index >= ChildCount()) FailIndex(index, children.size());
  return children[index];
}

std::vector<Ref<SceneObject>>& SceneObject::Siblings() const {
  return parent.Get() ? parent->children : TheHierarchy().roots;
}

void SceneObject::SetParent(const Ref<SceneObject>& newParent, Placement placement) {
  if (ending || newParent.Get() == parent.Get()) return;
  if (newParent.Get() && newParent->IsWithin(*this)) Fail(Path() + " cannot become its own descendant");

  Ref<SceneObject> self = Self(this);
  // Read while the old parent still counts; the same goes for taking over the old root's kept mark
  // below.
  Vec3 worldPosition = WorldPosition(), worldScale = WorldScale();
  Quat worldRotation = WorldRotation();
  if (!newParent.Get()) kept = kept || Root()->kept;

  // A copy first: the caller may have passed an element of the list that changes.
  Ref<SceneObject> adopter = newParent.Get() ? newParent : Ref<SceneObject>();
  // Siblings means the old list here and the new one after the parent is set, so these three steps
  // cannot change places.
  std::erase_if(Siblings(), [&](const Ref<SceneObject>& sibling) { return sibling.Get() == this; });
  parent = adopter;
  Siblings().push_back(self);

  if (placement == Placement::KeepWorld) {
    SetWorldPosition(worldPosition);
    SetWorldRotation(worldRotation);
    Vec3 outer = parent.Get() ? parent->WorldScale() : Vec3::One;
    scale = {Quotient(worldScale.x, outer.x), Quotient(worldScale.y, outer.y), Quotient(worldScale.z, outer.z)};
  }
  // Get still gives an object here though the Ref tests false; under such a parent this object is
  // destroyed too.
  if (parent.Get() && !parent) Destroy();
  Refresh();
  for (const Ref<Component>& component : GetAllBelow<Component>(Hidden::Skip)) {
    if (component->IsLive()) Guard([&] { component->OnMoved(); });
  }
}

int SceneObject::SiblingIndex() const {
  const auto& siblings = Siblings();
  auto found = std::ranges::find(siblings, this, &Ref<SceneObject>::Get);
  return found == siblings.end() ? 0 : static_cast<int>(found - siblings.begin());
}

bool SceneObject::IsWithin(const SceneObject& other) const {
  return this == &other || (parent.Get() && parent->IsWithin(other));
}

std::string SceneObject::Path() const {
  std::string above = parent.Get() ? parent->Path() : "";
  return above.empty() || name.empty() ? above + name : above + "/" + name;
}

Ref<SceneObject> SceneObject::Find(std::string_view path) const {
  size_t slash = path.find('/');
  for (const Ref<SceneObject>& child : children) {
    Ref<SceneObject> found;
    // A nameless child uses up no step of the path. When the first child A has no B, "A/B" goes on
    // to the next child A.
    if (child->name.empty()) {
      found = child->Find(path);
    } else if (child->name == path.substr(0, slash)) {
      found = slash == path.npos ? child : child->Find(path.substr(slash + 1));
    }
    if (found.Get()) return found;
  }
  return {};
}

Ref<SceneObject> SceneObject::FindBelow(std::string_view wanted) const {
  for (const Ref<SceneObject>& child : children) {
    Ref<SceneObject> found = child->name == wanted ? child : child->FindBelow(wanted);
    if (found.Get()) return found;
  }
  return {};
}

bool SceneObject::Send(std::string_view event, std::string_view argument) {
  bool heard = false;
  // Each component hears the event, even after another has taken it, and the copy keeps the loop
  // steady if a handler adds one. The parent is asked only if none here heard it.
  for (const Ref<Component>& component : std::vector(components)) heard |= Layout(*component).Raise(event, argument);
  return heard || (parent.Get() && parent->Send(event, argument));
}

Mat4 SceneObject::WorldMatrix() const {
  // The placer runs before position and rotation are read, and parents do the same on the way up.
  if (placer) placer->Place();
  return parent.Get() ? parent->WorldMatrix() * LocalMatrix() : LocalMatrix();
}
Vec3 SceneObject::WorldPosition() const {
  if (placer) placer->Place();
  return parent.Get() ? parent->ToWorld(position) : position;
}
Quat SceneObject::WorldRotation() const {
  if (placer) placer->Place();
  return parent.Get() ? parent->WorldRotation() * rotation : rotation;
}
Vec3 SceneObject::WorldScale() const { return parent.Get() ? parent->WorldScale() * scale : scale; }

Vec3 SceneObject::ToWorld(Vec3 local) const {
  if (placer) placer->Place();
  // Scale, then turn, then move: without a turn, 3 at scale 2 and position 5 gives 11. ToLocal
  // undoes this in reverse, the outermost parent first: 11 less 5 is 6, by 2 is 3.
  Vec3 inParent = position + rotation * (local * scale);
  return parent.Get() ? parent->ToWorld(inParent) : inParent;
}

Vec3 SceneObject::ToLocal(Vec3 world) const {
  if (placer) placer->Place();
  Vec3 unscaled = rotation.Inverse() * ((parent.Get() ? parent->ToLocal(world) : world) - position);
  return {Quotient(unscaled.x, scale.x), Quotient(unscaled.y, scale.y), Quotient(unscaled.z, scale.z)};
}

void SceneObject::SetWorldPosition(Vec3 world) { position = parent.Get() ? parent->ToLocal(world) : world; }
void SceneObject::SetWorldRotation(Quat world) {
  rotation = parent.Get() ? parent->WorldRotation().Inverse() * world : world;
}
void SceneObject::LookAt(Vec3 worldPoint) { SetWorldRotation(Quat::Looking(worldPoint - WorldPosition())); }

void SceneObject::ResetPlacement() {
  position = {};
  rotation = {};
  scale = Vec3::One;
}

void SceneObject::SetLayerBelow(int newLayer) {
  layer = newLayer;
  // Overwrites layers that descendants had of their own.
  for (const Ref<SceneObject>& child : children) child->SetLayerBelow(newLayer);
}
