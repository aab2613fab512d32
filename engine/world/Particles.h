// Sparks, dust, coins: small pictures that face the camera. They start afresh whenever they are shown, run with or
// without a window, and draw their chances from a stream of their own.
#pragma once

#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Random.h"
#include "engine/render/Drawable.h"

class Picture;

struct Particle {
  Vec3 position, velocity;  // In the world, or relative to the object: see Particles::inWorld.
  float size = 0;
  float remainingLife = 0;  // At 0 it is gone by the next frame.
  float lifetime = 0;
  float angle = 0, spin = 0;
  Color color;
};

class Particles : public Drawable {
 public:
  struct Burst {
    float time = 0;  // In the round.
    int count = 1;
  };

  // From the beginning, with none alive.
  void Play();
  // No more are born; those that live go on.
  void Stop() { emitting = false; }
  // At once, beside what the rate and the bursts give.
  void Emit(int count);

  bool IsAlive() const { return emitting || !particles.empty(); }
  // Seconds from its start until the last particle of one round is gone, at most.
  float Length() const;

  void OnShow() override;
  void OnLateFrame() override;
  void OnHide() override;
  void Release() override;
  void Draw(DrawList& list, const Camera& camera) override;
  void Fill(Layout& layout) override;

  // The living ones, oldest first. Others may change them.
  std::vector<Particle> particles;

  // When they are born. A round lasts `duration`.
  float delay = 0;
  float duration = 1;
  bool loop = false;
  float rate = 0;  // A second.
  std::vector<Burst> bursts;
  int most = 500;
  bool unscaled = false;  // By real time.

  // How they are born. A pair is a range to draw from. Lengths grow with the object's scale.
  bool inWorld = false;  // They stay behind when the object moves.
  Vec3 area;             // The size of the box in which they appear.
  Vec3 direction = Vec3::Up;
  float spread = 180;  // Degrees off the direction, at most.
  bool flat = false;   // They keep to x and y, as on a screen.
  Vec2 speed{1, 1}, lifetime{1, 1}, size{1, 1}, spin;
  std::vector<Color> colors;  // One by chance; white without any.

  // How they change and look.
  Vec3 gravity;
  float drag = 0;              // At 1 they lose two thirds of their speed in a second.
  float growth = 1;            // Their size at the end, in sizes at birth.
  Color endColor{1, 1, 1, 0};  // What their colour is multiplied by in the end.
  float fadeFrom = 0.5f;       // The share of their life at which that begins.
  float fadeIn = 0;            // The share of their life in which they appear.
  float stretch = 0;           // They are longer by the way they go in so many seconds.
  Ref<Picture> picture;
  bool additive = false;

 private:
  void Move(float seconds);
  void EmitDue(float from, float to);
  Vec3 DrawDirection();
  float DrawFrom(Vec2 range) { return chance.Range(range.x, range.y); }
  float Scale() const;

  Random chance;
  uint32_t plays = 0;
  bool emitting = false;
  float time = 0;  // In the round; negative during the delay.
  float owed = 0;  // Parts of a particle that the rate has given.
};
