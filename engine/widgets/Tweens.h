// The tweens of alpha, scale, position, colour and rotation. An object has one of each kind.
//
//   TweenAlpha::Begin(page, 0.2f, 0)->finished = {this, &Page::Hidden};
#pragma once

#include "engine/base/Numbers.h"
#include "engine/widgets/Tween.h"

template <class Kind, class T>
class TweenOf : public Tween {
 public:
  // From the present value. It replaces what the object's tween of this kind was doing; 0 seconds arrive at once.
  static Ref<Kind> Begin(const Ref<SceneObject>& object, float seconds, T to) {
    T from = Kind::Read(*object);
    Ref<Kind> tween = object->GetOrAdd<Kind>();
    tween->from = from;
    tween->to = to;
    tween->BeginOnce(seconds);
    return tween;
  }

  T from{}, to{};

 protected:
  TweenOf() = default;
  explicit TweenOf(T both) : from(both), to(both) {}
  void Apply(float share) override { Kind::Write(*object, share == 1 ? to : Mix(from, to, share)); }
};

// Of the object's panel, else of its widget, and so of everything below.
class TweenAlpha : public TweenOf<TweenAlpha, float> {
 public:
  TweenAlpha() : TweenOf(1) {}
  static float Read(const SceneObject& object);
  static void Write(SceneObject& object, float alpha);
  void Fill(Layout& layout) override;
};

class TweenScale : public TweenOf<TweenScale, Vec3> {
 public:
  TweenScale() : TweenOf(Vec3::One) {}
  static Vec3 Read(const SceneObject& object) { return object.scale; }
  static void Write(SceneObject& object, Vec3 scale) { object.scale = scale; }
  void Fill(Layout& layout) override;
};

class TweenPosition : public TweenOf<TweenPosition, Vec3> {
 public:
  static Vec3 Read(const SceneObject& object) { return object.position; }
  static void Write(SceneObject& object, Vec3 position) { object.position = position; }
  void Fill(Layout& layout) override;
};

class TweenColor : public TweenOf<TweenColor, Color> {
 public:
  static Color Read(const SceneObject& object);
  static void Write(SceneObject& object, Color color);
  void Fill(Layout& layout) override;
};

// In degrees about z, counter-clockwise; it may take several turns.
class TweenRotation : public TweenOf<TweenRotation, float> {
 public:
  static float Read(const SceneObject& object) { return DeltaAngle(0, object.rotation.ToEuler().z); }
  static void Write(SceneObject& object, float degrees) { object.rotation = Quat::Euler({0, 0, degrees}); }
  void Fill(Layout& layout) override;
};
