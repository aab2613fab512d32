/*
 * Carries scene objects and components from adoption to freeing. A new component waits as a
 * newcomer until StartNewcomers takes it, then stands in the list of each phase in its mask, and
 * Run walks those lists. What is destroyed hears of its end first, is then marked and laid in a
 * grave, and is freed by EndFrame once nothing in that grave is pinned. Hooks may change the tree
 * while it is being walked, hence the many copies and repeated searches.
 */
#include "engine/scene/Hierarchy.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/TypeName.h"

namespace {

using Hook = void (Component::*)();

// In the order of Phase. Input and drawing belong to services.
constexpr Hook Hooks[PhaseCount] = {
    &Component::OnNetwork,
    nullptr,
    &Component::OnFixedStep,
    &Component::OnFixedAnimate,
    &Component::OnFrame,
    &Component::OnAnimate,
    &Component::OnLateFrame,
    &Component::OnCameras,
    nullptr,
};

bool IsPinned(const Ref<Object>& thing) { return thing.GetLife()->pins > 0; }

size_t CountPins(const std::vector<Ref<Object>>& things) {
  size_t pins = 0;
  for (const Ref<Object>& thing : things) pins += thing.GetLife()->pins;
  return pins;
}

}  // namespace

// Objects and components draw their numbers from one counter, so a higher number means a later
// adoption; BuryWithOffspring relies on that.
void Hierarchy::Adopt(SceneObject& object) {
  object.life->inScene = true;
  object.id = nextSerial++;
  if (offspring) offspring->push_back(Self(&object));
  // A late answer may still add rows to its closed screen.
  if (object.parent.Get() && !object.parent) object.Destroy();
}

void Hierarchy::Adopt(Component& component, SceneObject& object, uint16_t phases) {
  component.life->inScene = true;
  component.object = Self(&object);
  component.serial = nextSerial++;
  component.phases = phases;
  if (object.life->destroyed) return component.Remove();
  component.CreateIfDue();
  component.ShowOrHideIfDue();
}

void Hierarchy::ShowAsRoots(SceneObject& holder) {
  std::vector<Ref<Component>> affected;
  for (const Ref<SceneObject>& root : std::exchange(holder.children, {})) {
    root->parent = {};
    roots.push_back(root);
    if (root->active) root->SetShownBelow(true, affected);
  }
  // Two passes, so each affected component has had its chance to be created before the first show
  // hook runs.
  for (const Ref<Component>& component : affected) component->CreateIfDue();
  for (const Ref<Component>& component : affected) component->ShowOrHideIfDue();
}

// Searches from the top after each step, because the hooks that run here may have changed the
// tree. A shown object ends the search for its whole branch.
void Hierarchy::FinishHiding(const SceneObject& object) {
  while (Ref<Component> component = FirstHalfHidden(object)) {
    component->StopAll();
    component->ShowOrHideIfDue();
  }
}

Ref<Component> Hierarchy::FirstHalfHidden(const SceneObject& object) {
  if (object.shown) return {};
  for (const Ref<Component>& component : object.components) {
    if (component->live || !component->sequences.empty()) return component;
  }
  for (const Ref<SceneObject>& child : object.children) {
    if (Ref<Component> found = FirstHalfHidden(*child)) return found;
  }
  return {};
}

void Hierarchy::CameAlive(Component& component) {
  if (component.started) return Enlist(component);
  newcomers.push_back(Self(&component));
}

// Only noted here: taking it out of the lists now would shift the positions that Run is counting
// through.
void Hierarchy::WentQuiet(Component& component) {
  if (component.listed) quietOnes.push_back(Self(&component));
}

// Bit n of the mask stands for phase n: a mask of 20 has bits 2 and 4, so the component joins the
// lists of OnFixedStep and OnFrame.
void Hierarchy::Enlist(Component& component) {
  if (component.listed || !component.phases) return;
  component.listed = true;
  for (int phase = 0; phase < PhaseCount; ++phase) {
    if (!(component.phases >> phase & 1)) continue;
    phaseLists[phase].components.push_back(&component);
    phaseLists[phase].sorted = false;
  }
}

void Hierarchy::StartNewcomers() {
  while (!newcomers.empty()) {
    for (const Ref<Component>& component : std::exchange(newcomers, {})) {
      if (!component || !component->live || component->started) continue;
      // Set before the hook, so a component that is hidden and shown again inside its OnStart is
      // not queued a second time.
      component->started = true;
      Enlist(*component);
      Guard([&] { component->OnStart(); });
    }
  }
}

// At equal frameOrder the older component goes first. Enlist only appends, so positions stay valid
// if a list grows during the run, and the cleared flag has it sorted next time.
void Hierarchy::Run(Phase phase) {
  PhaseList& list = phaseLists[static_cast<int>(phase)];
  if (!list.sorted) {
    list.sorted = true;
    std::ranges::sort(list.components, {}, [](Component* one) { return std::pair(one->frameOrder, one->serial); });
  }
  // By position: a hook may show further components, which then have their turn next time.
  Hook hook = Hooks[static_cast<int>(phase)];
  for (size_t i = 0, count = list.components.size(); i < count; ++i) {
    Component* component = list.components[i];
    if (component->live) Guard([&] { (component->*hook)(); });
  }
  if (phase == Phase::Cameras) PoseNewcomers();
}

// What a sequence has just opened starts in the next frame, but is drawn in this one.
void Hierarchy::PoseNewcomers() {
  for (const Ref<Component>& component : std::vector(newcomers)) {
    if (component && component->live && !component->started) Guard([&] { component->OnCameras(); });
  }
}

void Hierarchy::EndFrame() {
  BuryDoomed();
  // Must come before the freeing below, because the phase lists hold bare pointers that keep
  // nothing in memory.
  DropQuietOnes();
  for (Grave& grave : std::exchange(graves, {})) {
    if (std::ranges::any_of(grave, IsPinned)) {
      graves.push_back(std::move(grave));
    } else {
      Free(std::move(grave));
    }
  }
}

void Hierarchy::DropQuietOnes() {
  if (quietOnes.empty()) return;
  // One that has come alive again since it was noted keeps its place.
  for (const Ref<Component>& component : std::exchange(quietOnes, {})) component->listed = component->live;
  for (PhaseList& list : phaseLists) std::erase_if(list.components, [](Component* one) { return !one->listed; });
}

std::vector<Ref<Component>> Hierarchy::AllComponents() const {
  std::vector<Ref<Component>> all;
  for (const Ref<SceneObject>& root : roots) root->Collect(SceneObject::Hidden::Skip, SIZE_MAX, all);
  return all;
}

void Hierarchy::TellPause(bool paused) {
  for (const Ref<Component>& component : AllComponents()) {
    if (component->live) Guard([&] { component->OnPause(paused); });
  }
}

// Higher levels stand first and, at equal level, the latest: with levels 3, 2, 1 a new 2 goes in
// front of the old 2. Adding a listener again moves it to the front of its level.
void Hierarchy::AddBackKeyListener(const Ref<Component>& listener) {
  std::erase_if(backKeyListeners, [&](const Ref<Component>& old) { return !old || old == listener; });
  auto before = std::ranges::find_if(backKeyListeners,
                                     [&](const auto& old) { return old->backKeyLevel <= listener->backKeyLevel; });
  backKeyListeners.insert(before, listener);
}

bool Hierarchy::OfferBackKey() {
  for (const Ref<Component>& listener : std::vector(backKeyListeners)) {
    if (!listener || !listener->live || listener->backKeyLevel == BackKeyLevel::None) continue;
    bool used = true;  // Also by a listener that fails.
    Guard([&] { used = listener->OnBackKey(); });
    if (used) return true;
  }
  return false;
}

void Hierarchy::Doom(const Ref<SceneObject>& object) { doomed.push_back(object); }
void Hierarchy::Doom(const Ref<Component>& component) { doomedComponents.push_back(component); }

void Hierarchy::BuryDoomed() {
  while (!doomed.empty() || !doomedComponents.empty()) {
    for (const Ref<Component>& component : std::exchange(doomedComponents, {})) Bury(component);
    for (const Ref<SceneObject>& object : std::exchange(doomed, {})) Bury(std::vector{object});
  }
}

void Hierarchy::Bury(const Ref<Component>& component) {
  if (!component) return;
  TellOfEnd(*component);
  if (!component) return;  // Its hooks destroyed the whole object.
  std::erase_if(component->object->components, [&](const auto& other) { return other.Get() == component.Get(); });
  Grave grave;
  Mark(component, grave);
  graves.push_back(std::move(grave));
}

// Objects already on their way out are dropped first, so a hook that buries one of them again does
// nothing twice. In the telling loop count_if visits each object in a round, where any_of would
// stop at the first that was told.
void Hierarchy::Bury(std::vector<Ref<SceneObject>> objects) {
  std::erase_if(objects, [](const Ref<SceneObject>& object) { return !object || std::exchange(object->ending, true); });
  for (const Ref<SceneObject>& object : objects) object->Refresh();
  for (const Ref<SceneObject>& object : objects) FinishHiding(*object);
  // Again and again, since a hook may move a further object in below one that was told already.
  while (std::ranges::count_if(objects, [this](const auto& object) { return TellOfEnd(object); }) > 0) continue;

  Grave grave;
  // If a parent stands before its own child in the list, the parent's Mark has already laid the
  // child in the grave.
  for (const Ref<SceneObject>& object : objects) {
    if (!object) continue;  // It stood below another one.
    std::erase_if(object->Siblings(), [&](const auto& sibling) { return sibling.Get() == object.Get(); });
    object->parent = {};
    Mark(object, grave);
  }
  if (!grave.empty()) graves.push_back(std::move(grave));
}

// Buries in rounds, each taking what the one before it made. The counter splits old from new: if
// it stands at 50, a kept root with id 52 is spared with all below it, while a new row under a
// kept root with id 7 is buried.
void Hierarchy::BuryWithOffspring(std::vector<Ref<SceneObject>> objects) {
  std::vector<Ref<SceneObject>> made;
  auto* outer = std::exchange(offspring, &made);
  uint64_t firstOffspringId = nextSerial;
  while (!objects.empty()) {
    Bury(std::move(objects));
    objects = std::exchange(made, {});
    // A singleton that was first asked for on the way out is no part of the scene.
    std::erase_if(objects, [&](const Ref<SceneObject>& object) {
      if (!object) return true;
      Ref<SceneObject> root = object->Root();
      return root->kept && root->id >= firstOffspringId;
    });
  }
  offspring = outer;
}

void Hierarchy::BuryScene() {
  std::vector<Ref<SceneObject>> leaving = roots;
  std::erase_if(leaving, [](const Ref<SceneObject>& root) { return root->kept; });
  BuryWithOffspring(std::move(leaving));
}

// Returns true also when a nested call did the telling, so that Bury goes another round. The flag
// is set before OnDestroy, which therefore runs at most once, and only for a component that was
// created.
bool Hierarchy::TellOfEnd(Component& component) {
  if (component.toldOfEnd) return false;
  component.ending = true;
  component.StopAll();
  component.ShowOrHideIfDue();
  if (component.toldOfEnd) return true;  // By a hook of the hiding.
  component.toldOfEnd = true;
  if (component.created) Guard([&] { component.OnDestroy(); });
  return true;
}

// Parent first. A child that a hook has moved elsewhere before its turn survives; after that it cannot be moved.
bool Hierarchy::TellOfEnd(const Ref<SceneObject>& object) {
  object->ending = true;
  bool told = false;
  for (const Ref<Component>& component : std::vector(object->components)) told |= TellOfEnd(*component);
  for (const Ref<SceneObject>& child : std::vector(object->children)) {
    if (object && child->parent.Get() == object.Get()) told |= TellOfEnd(child);
  }
  return told;
}

// The destroyed flag goes first: from then on a Held refuses new actions, so nothing that Release
// sets off can fill one again. LetGo then drops the Pending inside, which would go on holding its
// owner in memory.
void Hierarchy::Mark(const Ref<Component>& component, Grave& grave) {
  component->life->destroyed = true;
  grave.push_back(component);
  component->watchers.clear();
  Guard([&] { component->Release(); });
  for (Component::Holding* holding = component->holdings; holding; holding = holding->next) holding->LetGo();
}

void Hierarchy::Mark(const Ref<SceneObject>& object, Grave& grave) {
  object->life->destroyed = object->ending = true;
  grave.push_back(object);
  for (const Ref<Component>& component : std::vector(object->components)) Mark(component, grave);
  for (const Ref<SceneObject>& child : std::vector(object->children)) Mark(child, grave);
}

void Hierarchy::Free(Grave grave) {
  for (const Ref<Object>& thing : grave) thing.GetLife()->End();
}

// An OnDestroy may still make new roots, so burying repeats until none are left.
void Hierarchy::Close() {
  for (const Ref<Component>& component : AllComponents()) {
    if (component->created) Guard([&] { component->OnQuit(); });
  }
  // Nothing is shown any more, so what is made from here on runs no hooks and makes nothing in its turn.
  while (!roots.empty()) Bury(roots);
  BuryDoomed();
}

// Frees pinned graves too, and names what pinned its own. If a grave counts 2 pins and ending one
// thing brings that to 1, the thing is logged and the next one is measured against 1.
void Hierarchy::FreeAll() {
  phaseLists = {};
  for (Grave& grave : std::exchange(graves, {})) {
    // Pins that go when a thing of the grave goes were its own: in a running game it would have stayed for good.
    size_t pins = CountPins(grave);
    for (const Ref<Object>& thing : grave) {
      const Object& dying = *thing;
      const std::type_info& kind = typeid(dying);
      thing.GetLife()->End();
      if (pins == 0 || CountPins(grave) == pins) continue;
      pins = CountPins(grave);
      Log::Error(TypeName(kind) + " keeps its own screen in memory: give it an Action or a Held, not a Pending");
    }
  }
}
