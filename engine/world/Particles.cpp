/*
 * Gives birth to particles, moves them and draws them as quads. Play resets the state; each frame
 * Move ages the living and EmitDue then bears what falls between the old and the new time, by
 * bursts and by rate, through Emit. Particles live in the world or in the object's space, so the
 * object's scale enters at birth and in Move for the first, in Draw for the second.
 */
#include "engine/world/Particles.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/paint/Picture.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Layout.h"

COMPONENT("particles", Particles, Drawable,
  SETTINGS(delay, duration, loop, rate, most, unscaled)
  SETTINGS(inWorld, area, direction, spread, flat, speed, lifetime, size, spin, colors)
  SETTINGS(gravity, drag, growth, endColor, fadeFrom, fadeIn, stretch, picture, additive)
  for (const XmlNode* burst : layout.Data("burst")) bursts.push_back({burst->Get<float>("time"), burst->Get("count", 1)});)

namespace {

constexpr float ShortestRound = 0.01f;

}  // namespace

void Particles::Play() {
  // The id above and the count of plays below, so each showing draws a stream of its own.
  chance = Random(object->id << 32 | ++plays);
  particles.clear();
  emitting = true;
  time = -delay;
  owed = 0;
}

void Particles::Emit(int count) {
  Mat4 toSpace = inWorld ? object->WorldMatrix() : Mat4();
  float scale = inWorld ? Scale() : 1;
  // Those beyond `most` are dropped, not put off.
  for (int i = 0; i < count && std::ssize(particles) < most; ++i) {
    Particle& born = particles.emplace_back();
    Vec2 half{-0.5f, 0.5f};
    born.position = toSpace.Point(area * Vec3{DrawFrom(half), DrawFrom(half), DrawFrom(half)});
    born.velocity = toSpace.Direction(DrawDirection());
    born.velocity *= DrawFrom(speed);
    born.size = DrawFrom(size) * scale;
    born.remainingLife = born.lifetime = DrawFrom(lifetime);
    born.spin = DrawFrom(spin);
    born.angle = spin == Vec2() ? 0 : DrawFrom({0, 360});
    if (!colors.empty()) born.color = colors[chance.Range(0, static_cast<int>(colors.size()))];
  }
}

float Particles::Length() const {
  float lastBirth = rate > 0 ? duration : 0;
  for (const Burst& burst : bursts) lastBirth = std::max(lastBirth, burst.time);
  // With a delay of 0.5, a rate over a duration of 2 and lifetimes from 1 to 3, this is 5.5.
  return delay + lastBirth + std::max(lifetime.x, lifetime.y);
}

void Particles::OnShow() {
  Drawable::OnShow();
  Play();
}

void Particles::OnHide() {
  Drawable::OnHide();
  Stop();
  particles.clear();
}

void Particles::Release() { picture = {}; }

// Late, so that an effect which is shown and then placed starts in its place.
void Particles::OnLateFrame() {
  float seconds = unscaled ? Clock::Current().realDelta : Clock::Current().delta;
  Move(seconds);
  if (!emitting) return;

  // A round of 1 at 0.9 that runs for 0.3 emits from 0.9 to 1 and then from 0 to 0.2. The shortest
  // round keeps a duration of 0 from looping for ever.
  float round = std::max(duration, ShortestRound), from = std::exchange(time, time + seconds);
  for (; loop && time >= round; time -= round) EmitDue(std::exchange(from, 0), round);
  EmitDue(from, time);
  auto isToCome = [this](const Burst& burst) { return burst.time >= time; };
  emitting = loop || (rate > 0 && time < round) || std::ranges::any_of(bursts, isToCome);
}

void Particles::Move(float seconds) {
  if (particles.empty()) return;
  Vec3 pull = gravity * (inWorld ? Scale() * seconds : seconds);
  float kept = Exp(-drag * seconds);
  for (Particle& particle : particles) {
    particle.velocity = (particle.velocity + pull) * kept;
    particle.position += particle.velocity * seconds;
    particle.angle += particle.spin * seconds;
    particle.remainingLife -= seconds;
  }
  std::erase_if(particles, [](const Particle& particle) { return particle.remainingLife <= 0; });
}

void Particles::EmitDue(float from, float to) {
  for (const Burst& burst : bursts) {
    // The end is left out, so a burst on the border of two frames fires once.
    if (burst.time >= from && burst.time < to) Emit(burst.count);
  }
  // Clamped, so that the delay gives nothing. At a rate of 30, a frame of 1/60 owes half a
  // particle, and one is born every second frame.
  owed += rate * (Clamp(to, 0.0f, duration) - Clamp(from, 0.0f, duration));
  int whole = FloorToInt(owed);
  owed -= whole;
  Emit(whole);
}

Vec3 Particles::DrawDirection() {
  Vec3 middle = direction.Normalized();
  if (flat) return Quat::About(Vec3::Forward, DrawFrom({-spread, spread})) * middle;
  // Evenly over the cap of a ball.
  float up = DrawFrom({Cos(spread * DegreesToRadians), 1}), around = DrawFrom({0, 2 * Pi});
  // Equal steps in height cut equal areas from a ball, so an even `up` spreads evenly. Rounding
  // could push the root below 0.
  float out = std::sqrt(std::max(1 - up * up, 0.0f));
  return Quat::Between(Vec3::Up, middle) * Vec3{out * Cos(around), up, out * Sin(around)};
}

float Particles::Scale() const { return std::fabs(object->WorldScale().y); }

void Particles::Draw(DrawList& list, const Camera& camera) {
  Mat4 toWorld = inWorld ? Mat4() : object->WorldMatrix();
  float scale = inWorld ? 1 : Scale();
  Quat facing = camera.object->WorldRotation();
  for (const Particle& particle : particles) {
    if (particle.remainingLife <= 0) continue;
    float age = InverseLerp(particle.lifetime, 0, particle.remainingLife);
    float half = particle.size * scale * Mix(1.0f, growth, age) / 2;
    // The movement as the camera sees it, half to each side: at a speed of 4, a stretch of 0.1
    // adds 0.4 in all.
    Vec2 streak = (facing.Inverse() * toWorld.Direction(particle.velocity)).XY() * (stretch / 2);
    float radians = particle.angle * DegreesToRadians;
    Vec2 along = streak == Vec2() ? Vec2{Sin(radians), Cos(radians)} : streak.Normalized();
    Vec3 up = facing * ToVec3(along * half + streak), right = facing * Vec3{along.y * half, -along.x * half, 0};

    Vec3 centre = toWorld.Point(particle.position);
    Quad quad{{centre - right - up, centre - right + up, centre + right + up, centre + right - up}};
    Color color = particle.color * Mix(Color::White, endColor, InverseLerp(fadeFrom, 1, age));
    // With a fadeIn of 0 this is skipped, so nothing is divided by it.
    if (age < fadeIn) color.a *= age / fadeIn;
    quad.colors.fill(color);
    list.Add(quad, picture, {.additive = additive, .behindSolids = true});
  }
}
