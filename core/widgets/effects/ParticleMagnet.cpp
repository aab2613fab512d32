/*
 * StartMagnet prepares the effect and shows it, and showing it starts ParticleMove through OnShow.
 * After the free flight, ParticleMove calls ParticlePull once a frame until the effect has no
 * particles left, then hides the object and runs endCallback. Particles that come close enough
 * have their life ended and are reported through Arrive.
 */
#include "core/widgets/effects/ParticleMagnet.h"

#include "core/AudioManager.h"
#include "core/ui/UIManager.h"
#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "engine/world/Particles.h"

namespace {

constexpr float HalfScreen = UIManager::RESOULTION_HEIGHT / 2;

}  // namespace

SCREEN(ParticleMagnet, Screen,
  WIDGETS(particle)
  SETTINGS(waitTime, magnetPoint, pullPower, maxDistance, endDistance, startSize, endSize, endCallback))

void ParticleMagnet::StartMagnet(Vec3 start, Vec3 target, Action<> firstArrival, int count,
                                 const Ref<SceneObject>& parent, std::string sound, float size) {
  if (parent) object->SetParent(parent);
  remainingCallback = std::move(firstArrival);
  soundName = std::move(sound);
  object->position = UIManager::Instance()->ChangeToPosition(start);
  object->scale = Vec3::One * size;
  object->Show();
  magnetPoint = target;
  // The effect's own particle counts as one, so 30 emits 29 more, while 1 or the default of -1
  // emits none.
  if (count > 1) particle->Emit(count - 1);
}

void ParticleMagnet::StartMagnet(const Ref<SceneObject>& from, const Ref<SceneObject>& to, Action<> firstArrival,
                                 int count, float size) {
  StartMagnet(from->WorldPosition(), to->WorldPosition(), std::move(firstArrival), count, {}, {}, size);
}

Sequence ParticleMagnet::ParticleMove() {
  co_await Seconds(waitTime);
  while (!ParticlePull()) co_await NextFrame();
  object->Hide();
  endCallback();
}

bool ParticleMagnet::ParticlePull() {
  if (particle->particles.empty()) return true;
  int arrivals = 0;
  for (Particle& one : particle->particles) {
    float way = Distance(one.position, magnetPoint) / HalfScreen;
    float distance = std::min(way, maxDistance);
    // Dividing by `way` turns a length into a share of the way. With the default settings, a way
    // of 1 and a delta of 0.02, the share is 5 * 0.02 / 0.5 / 1 = 0.2, or 90 units. A way of 0 is
    // left out because it would divide by zero.
    if (way > 0) one.position = Lerp(one.position, magnetPoint, pullPower * Clock::Current().delta / distance / way);
    // This blends from the present size, not from startSize, which merely switches the effect on.
    if (startSize > 0) one.size = Lerp(one.size, endSize, 1 - distance / maxDistance);
    // Measured before this frame's move, so a particle that has just been pulled onto the point
    // arrives a frame later.
    if (distance >= endDistance) continue;
    one.remainingLife = 0;
    ++arrivals;
  }
  // Only now, because the callback may hide the effect.
  for (int i = 0; i < arrivals; ++i) Arrive();
  return false;
}

void ParticleMagnet::Arrive() {
  // Take leaves nothing behind, so later arrivals just play the sound.
  remainingCallback.Take()();
  if (!soundName.empty()) AudioManager::Instance()->PlaySFX("Sound/FX/" + soundName);
}
