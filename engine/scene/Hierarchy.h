// Owns an App's scene objects, runs their hooks and ends their lives. The engine's own: game code uses SceneObject
// and Scenes.
#pragma once

#include <array>
#include <vector>

#include "engine/scene/SceneObject.h"

class Hierarchy {
 public:
  void Adopt(SceneObject& object);
  void Adopt(Component& component, SceneObject& object, uint16_t phases);
  void CameAlive(Component& component);
  void WentQuiet(Component& component);

  // Makes roots of the children of a hidden holder, and shows them as one subtree would be.
  void ShowAsRoots(SceneObject& holder);

  // A hook may show or destroy objects that are hidden but have not been told so yet. This tells them first.
  void FinishHiding(const SceneObject& object);

  // The frame.
  void StartNewcomers();
  static bool AwaitsStart(const Component& component) { return !component.started; }
  void Run(Phase phase);
  void EndFrame();

  void TellPause(bool paused);
  void AddBackKeyListener(const Ref<Component>& listener);
  // Offers one press to the listeners in turn; false if nobody used it.
  bool OfferBackKey();

  void Doom(const Ref<SceneObject>& object);
  void Doom(const Ref<Component>& component);
  // Destroys at once: hides all of them, runs every OnDestroy, then marks what is still below them.
  void Bury(std::vector<Ref<SceneObject>> objects);
  // The same, and what they create on their way out dies with them.
  void BuryWithOffspring(std::vector<Ref<SceneObject>> objects);
  void BuryScene();
  bool IsEnding() const { return offspring != nullptr; }
  // How many burials are still in memory, because something waits to call one of their dead.
  int GraveCount() const { return graves.size(); }

  // The end of the App.
  void Close();
  void FreeAll();

  std::vector<Ref<SceneObject>> roots;

 private:
  // What was destroyed together stays in memory together, while any of it is pinned.
  using Grave = std::vector<Ref<Object>>;

  struct PhaseList {
    std::vector<Component*> components;
    bool sorted = true;
  };

  std::vector<Ref<Component>> AllComponents() const;
  void Enlist(Component& component);
  void DropQuietOnes();
  void PoseNewcomers();
  static Ref<Component> FirstHalfHidden(const SceneObject& object);
  // False if there was nobody left to tell.
  bool TellOfEnd(Component& component);
  bool TellOfEnd(const Ref<SceneObject>& object);
  void Mark(const Ref<Component>& component, Grave& grave);
  void Mark(const Ref<SceneObject>& object, Grave& grave);
  void Bury(const Ref<Component>& component);
  void BuryDoomed();
  void Free(Grave grave);

  std::array<PhaseList, PhaseCount> phaseLists;
  std::vector<Ref<Component>> newcomers, quietOnes, backKeyListeners, doomedComponents;
  std::vector<Ref<SceneObject>> doomed;
  std::vector<Ref<SceneObject>>* offspring = nullptr;
  std::vector<Grave> graves;
  uint64_t nextSerial = 1;
};
