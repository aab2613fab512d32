// A place and lens from which the real camera can film: see Director. The camera stands where this object stands.
#pragma once

#include <optional>

#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"
#include "engine/render/LayerMask.h"
#include "engine/scene/Component.h"

// "In" speaks of arriving at the new shot, "out" of leaving the old one.
ENUM(BlendStyle, int32_t, Cut, EaseInOut, EaseIn, EaseOut, HardIn, HardOut, Linear, Custom)

// What a camera takes over from a shot.
struct Framing {
  Vec3 position;
  Quat rotation;
  float fieldOfView = 0, nearest = 0, farthest = 0;
};

class Shot : public Component {
 public:
  Framing GetFraming() const;
  void SetFraming(const Framing& framing);

  // The director's side. Begin shows the shot; Track moves and turns it after its targets.
  void Begin(const Framing& camera);
  virtual void Track(float seconds);

  void Release() override { begun.Clear(); }
  void Fill(Layout& layout) override;

  int id = 0;
  LayerMask layers = 257;  // Default and Background.
  BlendStyle blend = BlendStyle::Cut;
  float blendSeconds = 0;
  int blendsFrom = 0;  // Only from that shot; any other is left with a cut.

  float fieldOfView = 40;
  float nearest = 0.3f;
  float farthest = 1000;

  // Either may be absent. Offsets are along the world's axes; a lag is the seconds in which two thirds of a gap close.
  Ref<SceneObject> follow, lookAt;
  Vec3 followOffset, lookOffset;
  float followLag = 0, lookLag = 0;

  bool startsAtCamera = false;  // It begins with the real camera's place and lens, and lags from there.
  bool startsAtHome = false;    // It begins where it stood when it first began.

  // Each time it has gone live: the moment to choose its targets.
  Event<> begun;

 protected:
  bool jumps = false;  // To its targets, without lag.

 private:
  std::optional<Vec3> home;
};
