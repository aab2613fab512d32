// One of the people in the sample "field": takes his place, runs where he is sent and keeps an eye on the ball.
#pragma once

#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"

class Animator;
class Figure;

class FieldActor : public Component {
 public:
  enum class Catch { Thrown = 0, Fly = 1, Grounder = 2 };  // Values of "CatchType".

  // Back to the place and pose that the layout gave him.
  void TakePlace();

  // Into the layer of another role.
  void Become(std::string_view role);
  void Play(std::string_view state, float fadeSeconds = 0.15f);
  // A state whose kind is in a parameter.
  void Play(std::string_view state, std::string_view parameter, float kind);
  void Face(Vec3 point);
  // Sets off, and is done when he is that near. He goes on running until he is told something else.
  Sequence Co_Run(Vec3 goal, float near, float metresASecond = TopSpeed);
  // Runs there after a moment, then stands ready toward a point.
  void Cover(Vec3 goal, Vec3 toward, float delay, float metresASecond = TopSpeed);
  // Runs to where the ball will be after that long, and makes his move so that the glove closes just then.
  void Field(Vec3 spot, float seconds, Catch kind) { Start(Co_Field(spot, seconds, kind)); }

  void OnCreate() override;
  void OnLateFrame() override;

  static constexpr float TopSpeed = 7;

  Ref<Figure> figure;
  Ref<Animator> animator;
  Ref<SceneObject> watches;

 private:
  Sequence Co_Cover(Vec3 goal, Vec3 toward, float delay, float metresASecond);
  Sequence Co_Field(Vec3 spot, float seconds, Catch kind);
  void Stride();

  Vec3 home, watched;
  float homeHeading = 0, heading = 0, attention = 0;
  int homeLayer = 0, layer = 0;
  float pace = 0;        // Metres a second, while he runs.
  float strideTime = 0;  // The normalised time up to which he has moved.
};
