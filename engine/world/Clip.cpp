/*
 * Reads clips from XML and computes the root motion between two moments of one. Read gathers
 * tracks, shifts and root from the child elements, settles the length, reads the cues that depend
 * on it, finishes the tracks, fills gaps from the model and last applies the pace. Named caches
 * the result with its asset, so named clips are shared and const, and Part works on a copy.
 * Progress counts runs through a clip, while tracks and cues are in seconds.
 */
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
    // The delay grows from target to target: a delay of 0.1 and a stagger of 0.2 start three of
    // them at 0.1, 0.3 and 0.5.
    delay += element.Get<float>("stagger");
  }
}

// A pose with what it takes from those that it is like: stances of its sheet, or the first poses of clips.
XmlNode WithStances(XmlNode pose, const XmlNode* sheet) {
  for (const std::string& like : pose.Get<std::vector<std::string>>("like")) {
    const XmlNode *stance = nullptr, *itsSheet = sheet;
    // The sheet is searched first, so a stance hides a clip of the same name.
    for (size_t i = 0; sheet && !stance && i < sheet->children.size(); ++i) {
      const std::string* id = sheet->children[i].Find("id");
      if (id && *id == like) stance = &sheet->children[i];
    }
    Asset clip = stance ? Asset() : Assets::Find(AssetKind::Clip, like);
    if (clip) {
      stance = clip.Xml().Child("pose");
      // What the found pose is itself like must be looked up in the sheet that it came from.
      itsSheet = &clip.Sheet();
    }
    if (!stance) pose.FailAttribute("like");
    XmlNode whole = WithStances(*stance, itsSheet);
    for (const auto& [name, value] : whole.attributes) {
      // The pose's own values win, then those of the first name in `like`. Time and ease are not
      // taken over, as they belong to the moment and not to the stance.
      if (!pose.Find(name) && !IsAmong(name, {"time", "ease"})) pose.Set(name, value);
    }
  }
  return pose;
}

// Each control has one track for the whole clip, to which each pose that names it adds a key. A
// pose that leaves a control out adds none, so the track runs on past it.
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

void ReadShift(Clip& clip, const XmlNode& element) {
  // RootMotion takes an amount for each shift by index, so there must not be more shifts than
  // amounts.
  if (clip.shifts.size() == Clip::Amounts().size()) element.Fail("a clip has two shifts at most");
  Clip::Shift& shift = clip.shifts.emplace_back();
  shift.parameter = element.Get<std::string>("by");
  shift.about = element.Get<float>("about");
  shift.within = element.Get("within", shift.within);
  shift.sideways = element.Get<bool>("sideways");
  for (const auto& [control, keys] : element.attributes) {
    if (IsAmong(control, {"by", "about", "within", "sideways"})) continue;
    Track track = ReadTrack(element, control, Track::Ease::Smooth);
    // Here `turn` is the root's turn and not a control of the figure.
    if (control == "turn") {
      shift.rootTurn = std::move(track);
    } else {
      shift.poses.push_back(std::move(track));
    }
  }
}

// Gathers pointers into the clip's own lists, so they hold only until a track is added or removed.
std::vector<Track*> AllTracks(Clip& clip) {
  std::vector<Track*> all;
  for (Track& track : clip.tracks) all.push_back(&track);
  for (Track& track : clip.poses) all.push_back(&track);
  for (Clip::Shift& shift : clip.shifts) {
    for (Track& track : shift.poses) all.push_back(&track);
    if (shift.rootTurn) all.push_back(&*shift.rootTurn);
  }
  if (clip.rootMove) all.push_back(&*clip.rootMove);
  if (clip.rootTurn) all.push_back(&*clip.rootTurn);
  return all;
}

// Moves `start` to 0 and then divides by the pace: with start 0.5 and pace 2, a cue at 1.5 comes
// to 0.5. Tracks, cues and length must change together to stay in step.
void Retime(Clip& clip, float start, float pace) {
  for (Track* track : AllTracks(clip)) track->Retime(start, pace);
  for (Clip::Cue& cue : clip.cues) cue.time = (cue.time - start) / pace;
  clip.length = (clip.length - start) / pace;
}

// Control by control and kind by kind, what a clip leaves unsaid is as in its model.
void TakeAfter(Clip& clip, const Clip& model) {
  for (const Track& track : model.poses) {
    if (std::ranges::count(clip.poses, track.property, &Track::property) == 0) clip.poses.push_back(track);
  }
  for (const Track& track : model.tracks) {
    auto drivesTheSame = [&](const Track& own) { return own.target == track.target && own.property == track.property; };
    if (std::ranges::none_of(clip.tracks, drivesTheSame)) clip.tracks.push_back(track);
  }
  if (clip.shifts.empty()) clip.shifts = model.shifts;
  if (clip.cues.empty()) clip.cues = model.cues;
  // The root is taken as a whole: with a move or a turn of its own, a clip gets neither the other
  // nor `planted` from its model.
  if (clip.rootMove || clip.rootTurn) return;
  clip.rootMove = model.rootMove;
  clip.rootTurn = model.rootTurn;
  clip.planted = model.planted;
}

// The latest key or child time is the length: keys up to 0.8 and an event at 1.2 give 1.2. Without
// counting the events, ReadCues would refuse that one. Each track needs a key here, as the largest
// of none does not exist.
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
    // An event without a time falls on the end, so the length must be settled before.
    Clip::Cue cue{child.Get("time", clip.length), child.Get<std::string>("name"), child.Get<std::string>("argument")};
    if (cue.event.empty()) child.Fail("an event needs a name");
    if (cue.time < 0 || cue.time > clip.length) child.Fail("this event lies outside its clip");
    clip.cues.push_back(cue);
  }
  // Events at the same time keep the order in which they are written.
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
    // The asset's name replaces whatever name the element gives.
    clip.name = asset.name;
    return clip;
  });
}

Clip Clip::Read(const XmlNode& element, const XmlNode* sheet) {
  std::shared_ptr<const Clip> model = element.Find("like") ? Named(*element.Find("like")) : nullptr;
  if (element.Find("like") && !model) element.FailAttribute("like");
  Clip clip{.name = element.Get<std::string>("name"), .loops = element.Get("loop", model && model->loops)};
  for (const XmlNode& child : element.children) {
    if (child.tag == "animate") {
      ReadAnimate(clip, child);
    } else if (child.tag == "pose") {
      ReadPose(clip, WithStances(child, sheet));
    } else if (child.tag == "shift") {
      ReadShift(clip, child);
    } else if (child.tag == "root") {
      ReadRoot(clip, child);
    } else if (!IsAmong(child.tag, {"event", "go"})) {
      child.Fail("a clip has no " + child.tag);
    }
  }
  clip.length = element.Get("length", model ? model->length : LastMoment(clip, element));
  if (clip.length <= 0) element.FailAttribute("length");
  ReadCues(clip, element);

  for (Track& track : clip.poses) {
    bool open = clip.loops && track.keys.back().time < clip.length;
    // A looping clip of 1 second whose last key is at 0.6 gets the first value again at 1, so that
    // the end meets the start. The text is copied, since adding a key may move the one it comes
    // from.
    if (open) track.AddKey(clip.length, track.keys[0].ease, std::string(track.keys[0].text));
  }
  for (Track* track : AllTracks(clip)) track->Finish(clip.loops ? clip.length : 0);
  // The model's tracks were finished when it was read, so they join after the loop above.
  if (model) TakeAfter(clip, *model);
  float pace = element.Get("pace", 1.0f);
  if (pace <= 0) element.FailAttribute("pace");
  // Comes last, so that all times in the element are written as at pace 1; what came from the
  // model is scaled as well.
  Retime(clip, 0, pace);
  return clip;
}

// Cues are in order of time, so this is the first of that name.
float Clip::TimeOf(std::string_view event) const {
  auto cue = std::ranges::find(cues, event, &Cue::event);
  if (cue == cues.end()) Fail("The clip " + name + " has no event " + std::string(event));
  return cue->time;
}

Clip Clip::Part(float from, float until) const {
  Clip part = *this;
  part.loops = false;
  part.length = until;
  // A cue right at `until` is left to the part that follows, unless the clip ends there. Of 2
  // seconds cut at 1, a cue at 1 belongs to the second part, and one at 2 stays in it.
  std::erase_if(part.cues, [&](const Cue& cue) { return cue.time < from || (cue.time >= until && until < length); });
  Retime(part, from, 1);
  return part;
}

// For a length of 2, progress 2.25 is 0.5 seconds if the clip loops and 2 if it does not. A
// looping clip at exactly 1 is back at 0.
float Clip::SecondsAt(double progress) const {
  return static_cast<float>((loops ? progress - std::floor(progress) : Clamp(progress, 0.0, 1.0)) * length);
}

Clip::Stride Clip::RootMotion(double fromProgress, double toProgress, Amounts amounts) const {
  Stride stride;
  float from = SecondsAt(fromProgress);
  // Each crossing of the loop's end first runs to the end and then goes on from 0. From 0.8 to 1.1
  // is the last fifth and then the first tenth, where a plain difference would lead backwards.
  for (int seams = loops ? FloorToInt(toProgress) - FloorToInt(fromProgress) : 0; seams > 0; --seams) {
    AddStride(stride, *this, std::exchange(from, 0), length);
  }
  AddStride(stride, *this, from, SecondsAt(toProgress));
  for (size_t i = 0; i < shifts.size(); ++i) {
    if (const std::optional<Track>& turn = shifts[i].rootTurn)
      stride.turn += amounts[i] * (turn->At(SecondsAt(toProgress))[0] - turn->At(from)[0]);
  }
  return stride;
}
