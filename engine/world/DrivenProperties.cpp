/*
 * Lays animation samples over one another in memory and writes each driven property once at the
 * end. A track is bound on first sight to an entry in `properties`, which tracks for the same
 * place share, so that clips blend instead of overwriting each other. Apply first lays all samples
 * in their order, later ones over earlier, and then writes the touched entries. Between calls an
 * entry keeps `held`, the last value laid at full weight, as the ground for partial weights.
 */
#include "engine/world/DrivenProperties.h"

#include <algorithm>

#include "engine/base/Numbers.h"

namespace {

Track::Value ValueOf(Vec3 v) { return {v.x, v.y, v.z}; }

// Below the animator, else below the nearest parent that has it.
Ref<SceneObject> FindTarget(const Ref<SceneObject>& root, std::string_view target) {
  // Where Parent gives nothing, Bind treats the target as not found.
  if (target.empty() || target == ".") return root;
  if (target == "..") return root->Parent();
  for (Ref<SceneObject> at = root; at; at = at->Parent()) {
    if (Ref<SceneObject> found = at->Find(target)) return found;
    if (Ref<SceneObject> found = at->FindBelow(target)) return found;
    if (at->name == target) return at;
  }
  return {};
}

}  // namespace

void DrivenProperties::Apply(const std::vector<ClipSample>& samples, const Ref<SceneObject>& root) {
  for (const ClipSample& sample : samples) {
    for (const Track& track : sample.clip->tracks) {
      auto [binding, isNew] = bound.try_emplace(&track);
      // The answer is kept by the track's address, -1 included, so the search through objects and
      // layouts is not repeated for each frame.
      if (isNew) binding->second = Bind(track, root);
      if (binding->second >= 0) Lay(track, sample, properties[binding->second]);
    }
  }
  // Clearing `touched` makes the next Apply start again from `held` instead of piling onto this
  // frame's mix.
  for (Property& property : properties) {
    if (!property.touched) continue;
    property.touched = false;
    if (property.object) property.Write();
  }
}

int DrivenProperties::Bind(const Track& track, const Ref<SceneObject>& root) {
  Property property{.object = FindTarget(root, track.target)};
  // A property that is no word of Kind is taken for a setting's name, and the first component that
  // has it wins.
  if (property.object && !FromText(track.property, property.kind)) {
    for (const Ref<Component>& component : property.object->Components()) {
      Layout layout(*component);
      const Layout::Setting* setting = layout.FindSetting(track.property);
      if (!setting) continue;
      property.owner = component;
      property.setting = *setting;
      break;
    }
  }
  if (!property.object || (property.kind == Property::Kind::setting && !property.owner)) {
    Scaffolding::Forgot(*root, track.property + " of " + track.target + ", which " + track.place + " animates");
    return -1;
  }

  // For kinds other than setting the place is left at its default, so object and kind alone
  // decide.
  auto same = std::ranges::find_if(properties, [&](const Property& other) {
    return other.object == property.object && other.kind == property.kind &&
           other.setting.place == property.setting.place;
  });
  if (same != properties.end()) return static_cast<int>(same - properties.begin());
  property.home = property.object->position;
  // A move reads as zero, since it counts from `home`: an offset of 2 at weight 0.5, laid over
  // nothing else, puts the object 1 from home.
  property.held = property.Read();
  properties.push_back(property);
  return static_cast<int>(properties.size()) - 1;
}

void DrivenProperties::Lay(const Track& track, const ClipSample& sample, Property& property) {
  if (!property.touched) {
    property.touched = true;
    property.value = property.held;
    property.key = nullptr;
  }
  // Widening comes before `held` is replaced below, because a track of two numbers borrows its
  // third from there.
  Track::Value sampled = property.Widen(track, track.At(sample.seconds));
  for (int i = 0; i < 4; ++i)
    property.value[i] = sample.weight < 1 ? Mix(property.value[i], sampled[i], sample.weight) : sampled[i];
  // Partial samples leave `held` alone. With 10 laid in full and 20 over it at 0.25, the value is
  // 12.5 and `held` stays 10.
  if (sample.weight >= 1) property.held = sampled;
  // Texts and switches cannot be mixed, so the last sample with at least half the weight decides.
  if (sample.weight >= 0.5f) property.key = &track.KeyAt(sample.seconds);
}

Track::Value DrivenProperties::Property::Read() const {
  if (kind == Kind::at) return ValueOf(object->position);
  if (kind == Kind::scale) return ValueOf(object->scale);
  if (kind == Kind::turn) {
    // Brought to the short way round: 350 becomes -10, and mixing it evenly with 10 gives 0
    // instead of 180.
    Vec3 angles = object->rotation.ToEuler();
    return {DeltaAngle(0, angles.x), DeltaAngle(0, angles.y), DeltaAngle(0, angles.z)};
  }
  Track::Value read{};
  if (kind != Kind::setting) return read;
  if (setting.kind == Layout::Setting::Kind::Int) read[0] = static_cast<float>(*static_cast<int*>(setting.place));
  std::copy_n(static_cast<float*>(setting.place), setting.floatCount, read.begin());
  return read;
}

// Short forms mean what they mean in a layout.
Track::Value DrivenProperties::Property::Widen(const Track& track, Track::Value written) const {
  if (kind == Kind::turn && track.width == 1) return {0, 0, written[0]};
  if (track.width == 2) written[2] = kind == Kind::move ? 0 : held[2];
  return written;
}

void DrivenProperties::Property::Write() {
  Vec3 vector{value[0], value[1], value[2]};
  if (kind == Kind::at) object->position = vector;
  if (kind == Kind::move) object->position = home + vector;
  if (kind == Kind::turn) object->rotation = Quat::Euler(vector);
  if (kind == Kind::scale) object->scale = vector;
  // Without a key no sample reached half weight, and the object stays as shown or hidden as it
  // was.
  if (kind == Kind::shown && key) object->SetActive(key->value[0] != 0);
  if (kind == Kind::setting && owner) WriteSetting();
}

void DrivenProperties::Property::WriteSetting() {
  if (setting.kind == Layout::Setting::Kind::Floats) {
    std::copy_n(value.begin(), setting.floatCount, static_cast<float*>(setting.place));
  } else if (setting.kind == Layout::Setting::Kind::Int) {
    *static_cast<int*>(setting.place) = RoundHalfAway(value[0]);
  } else if (key && (key != writtenKey || setting.kind == Layout::Setting::Kind::Bool)) {
    // Reading a text may look a picture up, so it is done once for each key.
    writtenKey = key;
    // A Bool gets here on every write, even with an unchanged key, so it overrides what others
    // have set meanwhile.
    if (!setting.read(key->text, setting.place, *owner)) Fail(key->text + " is no " + std::string(setting.name));
  }
}
