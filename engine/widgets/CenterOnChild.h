// Springs the scroll view above it so that one of its object's children stands in the middle: the nearest, at the
// start and after every drag. A flick goes on to the next.
#pragma once

#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Spring.h"

class CenterOnChild : public Component {
 public:
  void Recenter();
  void CenterOn(const Ref<SceneObject>& target);
  // `centre` is the middle of the view, in the world.
  virtual void CenterOn(const Ref<SceneObject>& target, Vec3 centre);

  void OnStart() override;
  void Release() override;
  void Fill(Layout& layout) override;

  Action<Ref<SceneObject>> centering;  // At every centring, before it has moved; with nothing if there is no child.
  Action<> finished;
  Ref<SceneObject> centered;
  float strength = Spring::Gentle;

 protected:
  Ref<ScrollView> Scroll() const { return object->GetAbove<ScrollView>(); }
  // The scroll view's local position that brings the target there.
  Vec3 PositionFor(const SceneObject& target, Vec3 centre) const;

 private:
  Ref<SceneObject> Nearest(Vec2 flick) const;
};
