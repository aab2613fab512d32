// Writes the tracks of clips into the objects and settings that they name. The animator's own.
#pragma once

#include <unordered_map>
#include <vector>

#include "engine/scene/Layout.h"
#include "engine/world/Clip.h"

class DrivenProperties {
 public:
  // What none of the samples has a track for stays as it is.
  void Apply(const std::vector<ClipSample>& samples, const Ref<SceneObject>& root);

 private:
  struct Property {
    ENUM_IN_CLASS(Kind, int8_t, at, move, turn, scale, shown, setting)

    Track::Value Read() const;
    Track::Value Widen(const Track& track, Track::Value written) const;
    void Write();
    void WriteSetting();

    Ref<SceneObject> object;
    Kind kind = Kind::setting;
    Ref<Component> owner;
    Layout::Setting setting{};
    Vec3 home;            // Where the object stood when it was first driven.
    Track::Value held{};  // What a sample of less than full weight is mixed with.
    Track::Value value{};
    const Track::Key* key = nullptr;
    const Track::Key* writtenKey = nullptr;
    bool touched = false;
  };

  // Index into `properties`, or -1 if the layout lacks it.
  int Bind(const Track& track, const Ref<SceneObject>& root);
  void Lay(const Track& track, const ClipSample& sample, Property& property);

  std::vector<Property> properties;
  std::unordered_map<const Track*, int> bound;
};
