#include "engine/world/Clip.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Assets.h"
#include "engine/base/Numbers.h"
#include "engine/base/Xml.h"

namespace {

bool IsAmong(std::string_view name, std::initializer_list<std::string_view> names) {
  return std::ranges::count(names, name) > 0;
}

Track ReadTrack(const XmlNode& element, const std::string& property, Track::Ease ease, float delay = 0) {
  Track track{.property = property, .place = element.place};
  if (!track.Read(*element.Find(property), element.Get("ease", ease), delay)) element.FailAttribute(property);
  return track;
}

void ReadAnimate(Clip& clip, const XmlNode& element) {
  float delay = element.Get<float>("delay");
  for (const std::string& target : element.Get<std::vector<std::string>>("on", {""})) {
    for (const XmlNode::Attribute& attribute : element.attributes) {
      if (IsAmong(attribute.name, {"on", "ease", "delay", "stagger"})) continue;
      clip.tracks.push_back(ReadTrack(element, attribute.name, Track::Ease::Smooth, delay));
      clip.tracks.back().target = target;
    }
    delay += element.Get<float>("stagger");
  }
}

// A pose with what it takes from the stance that it is like.
XmlNode WithStance(XmlNode pose, const XmlNode* sheet) {
  const std::string* like = pose.Find("like");
  if (!like) return pose;
  if (!sheet) pose.FailAttribute("like");
  auto stance =
      std::ranges::find(sheet->children, *like, [](const XmlNode& one) { return one.Get<std::string>("id"); });
  if (stance == sheet->children.end()) pose.FailAttribute("like");
  for (const auto& [name, value] : stance->attributes) {
    if (!pose.Find(name)) pose.Set(name, value);
  }
  return pose;
}

void ReadPose(Clip& clip, const XmlNode& pose) {
  for (const auto& [control, value] : pose.attributes) {
    if (IsAmong(control, {"time", "ease", "like", "id"})) continue;
    if (std::vector<float> numbers; !FromText(value, numbers)) pose.FailAttribute(control);
    auto track = std::ranges::find(clip.poses, control, &Track::property);
    if (track == clip.poses.end()) track = clip.poses.insert(track, {.property = control, .place = pose.place});
    track->AddKey(pose.Get<float>("time"), pose.Get("ease", Track::Ease::Smooth), value);
  }
}

void ReadRoot(Clip& clip, const XmlNode& element) {
  clip.planted = element.Get<bool>("planted");
  if (element.Find("at")) clip.rootMove = ReadTrack(element, "at", Track::Ease::Linear);
  if (element.Find("turn")) clip.rootTurn = ReadTrack(element, "turn", Track::Ease::Linear);
}

std::vector<Track*> AllTracks(Clip& clip) {
  std::vector<Track*> all;
  for (Track& track : clip.tracks) all.push_back(&track);
  for (Track& track : clip.poses) all.push_back(&track);
  if (clip.rootMove) all.push_back(&*clip.rootMove);
  if (clip.rootTurn) all.push_back(&*clip.rootTurn);
  return all;
}

float LastMoment(Clip& clip, const XmlNode& element) {
  float last = 0;
  for (const Track* track : AllTracks(clip))
    last = std::max(last, std::ranges::max(track->keys, {}, &Track::Key::time).time);
  for (const XmlNode& child : element.children) last = std::max(last, child.Get<float>("time"));
  return last > 0 ? last : Clip::DefaultLength;
}

void ReadCues(Clip& clip, const XmlNode& element) {
  for (const XmlNode& child : element.children) {
    if (child.tag != "event") continue;
    Clip::Cue cue{child.Get("time", clip.length), child.Get<std::string>("name"), child.Get<std::string>("argument")};
    if (cue.event.empty()) child.Fail("an event needs a name");
    if (cue.time < 0 || cue.time > clip.length) child.Fail("this event lies outside its clip");
    clip.cues.push_back(cue);
  }
  std::ranges::stable_sort(clip.cues, {}, &Clip::Cue::time);
}

// Within one run through the clip.
void AddStride(Clip::Stride& stride, const Clip& clip, float from, float to) {
  float facing = clip.rootTurn ? clip.rootTurn->At(from)[0] : 0;
  if (clip.rootMove) {
    stride.move +=
        Quat::About(Vec3::Up, stride.turn - facing) * (clip.rootMove->Vec3At(to) - clip.rootMove->Vec3At(from));
  }
  if (clip.rootTurn) stride.turn += clip.rootTurn->At(to)[0] - facing;
}

}  // namespace

std::shared_ptr<const Clip> Clip::Named(std::string_view name) {
  Asset asset = Assets::Find(AssetKind::Clip, name);
  if (!asset) return nullptr;
  return asset.Cached<Clip>([&] {
    Clip clip = Read(asset.Xml(), &asset.Sheet());
    clip.name = asset.name;
    return clip;
  });
}

Clip Clip::Read(const XmlNode& element, const XmlNode* sheet) {
  Clip clip{.name = element.Get<std::string>("name"), .loops = element.Get<bool>("loop")};
  for (const XmlNode& child : element.children) {
    if (child.tag == "animate") {
      ReadAnimate(clip, child);
    } else if (child.tag == "pose") {
      ReadPose(clip, WithStance(child, sheet));
    } else if (child.tag == "root") {
      ReadRoot(clip, child);
    } else if (!IsAmong(child.tag, {"event", "go"})) {
      child.Fail("a clip has no " + child.tag);
    }
  }
  clip.length = element.Get("length", LastMoment(clip, element));
  if (clip.length <= 0) element.FailAttribute("length");
  ReadCues(clip, element);

  for (Track& track : clip.poses) {
    bool open = clip.loops && track.keys.back().time < clip.length;
    if (open) track.AddKey(clip.length, track.keys[0].ease, std::string(track.keys[0].text));
  }
  for (Track* track : AllTracks(clip)) track->Finish(clip.loops ? clip.length : 0);
  return clip;
}

float Clip::SecondsAt(double progress) const {
  return static_cast<float>((loops ? progress - std::floor(progress) : Clamp(progress, 0.0, 1.0)) * length);
}

Clip::Stride Clip::RootMotion(double fromProgress, double toProgress) const {
  Stride stride;
  if (!rootMove && !rootTurn) return stride;
  float from = SecondsAt(fromProgress);
  for (int seams = loops ? FloorToInt(toProgress) - FloorToInt(fromProgress) : 0; seams > 0; --seams) {
    AddStride(stride, *this, std::exchange(from, 0), length);
  }
  AddStride(stride, *this, from, SecondsAt(toProgress));
  return stride;
}
