/*
 * Reads a sound's XML into a Recipe and works out how long it lasts. The Reader does its work in
 * its constructor: it settles the settings of the whole sound first, then turns the children into
 * voices and notes. For music, tempo and chords must be known before the children, because the
 * notes are laid out on them. A sound that plays another gets that one's recipe from a further
 * Reader, one level deeper. The lengths follow the same tree downwards.
 */
#include "engine/device/sound/Recipe.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Assets.h"
#include "engine/base/Random.h"
#include "engine/base/Xml.h"
#include "engine/device/sound/Score.h"

namespace Sound {
namespace {

constexpr int MaxNesting = 8;

// A misspelt attribute would otherwise be silently without effect.
void AllowOnly(const XmlNode& node, std::string_view names) {
  std::vector<std::string_view> known = ListParts(names);
  for (const XmlNode::Attribute& attribute : node.attributes) {
    if (std::ranges::find(known, attribute.name) == known.end()) node.Fail("Unknown attribute " + attribute.name);
  }
}

Glide ReadGlide(const XmlNode& node, std::string_view attribute, const Glide& usual = {}) {
  Glide glide{node.Get(attribute, usual.points)};
  // Glide::At divides neighbouring points by one another, so 0 and negative values are refused. An
  // empty glide passes and means that nothing was asked for.
  if (std::ranges::any_of(glide.points, [](float point) { return point <= 0; })) node.FailAttribute(attribute);
  return glide;
}

float ReadTime(const XmlNode& node, std::string_view attribute, float usual) {
  float time = node.Get(attribute, usual);
  // Only a written time is refused: the usual hold is -1, which stands for the note's own.
  if (time < 0 && node.Find(attribute)) node.FailAttribute(attribute);
  return time;
}

Swing ReadSwing(const XmlNode& node, std::string_view attribute) {
  Vec2 pair = node.Get<Vec2>(attribute);
  return {pair.x, pair.y};
}

Voice ReadVoice(const XmlNode& node, Wave wave) {
  AllowOnly(node,
            "pitch ratio glide vibrato tremolo ring at attack hold decay sustain release lowpass highpass bandpass "
            "resonance level pan");
  Voice voice{wave};
  voice.pitch = ReadGlide(node, "pitch");
  voice.ratio = ReadGlide(node, "ratio", voice.ratio);
  voice.glide = ReadTime(node, "glide", 0);
  voice.vibrato = ReadSwing(node, "vibrato");
  voice.tremolo = ReadSwing(node, "tremolo");
  voice.ringRatio = node.Get<Vec2>("ring").x;
  voice.ringDepth = node.Get<Vec2>("ring").y;
  voice.at = ReadTime(node, "at", 0);
  voice.attack = ReadTime(node, "attack", voice.attack);
  voice.hold = ReadTime(node, "hold", voice.hold);
  voice.decay = ReadTime(node, "decay", 0);
  // Must follow the decay, on which its default rests: a voice with only decay="0.5" dies away to
  // 0, while one without a decay stays at full level.
  voice.sustain = node.Get("sustain", voice.decay > 0 ? 0.f : 1.f);
  voice.release = ReadTime(node, "release", voice.release);
  voice.lowpass = ReadGlide(node, "lowpass");
  voice.highpass = ReadGlide(node, "highpass");
  voice.bandpass = ReadGlide(node, "bandpass");
  // The filter divides by the resonance, so it is kept well above 0.
  voice.resonance = std::max(0.1f, node.Get("resonance", voice.resonance));
  voice.level = node.Get("level", 1.f);
  voice.pan = node.Get("pan", 0.f);
  return voice;
}

class Reader {
 public:
  Reader(const Asset& asset, int nesting) : nesting(nesting) {
    const XmlNode& node = asset.Xml();
    // The first asset counts as 0, so eight levels below it are read and the ninth fails, be it a
    // circle or just a long chain.
    if (nesting > MaxNesting) node.Fail("A sound plays itself");
    AllowOnly(node, "name loudness room echo loop tempo chords swing");
    recipe.loop = ReadTime(node, "loop", 0);
    // Has to come before loudness and room are read, as it changes their defaults. It also sets
    // the loop from the chords, in place of the attribute.
    if (node.tag == "music" || node.tag == "style") BeginMusic(node);
    recipe.loudness = node.Get("loudness", recipe.loudness);
    recipe.room = node.Get("room", recipe.room);
    recipe.echoDelay = std::max(0.f, node.Get<Vec2>("echo").x);
    recipe.echoLevel = node.Get<Vec2>("echo").y;
    for (const XmlNode& child : node.children) Add(child);
  }

  Recipe recipe;

 private:
  void BeginMusic(const XmlNode& node) {
    float tempo = node.Get("tempo", 120.f);
    if (tempo <= 0) node.FailAttribute("tempo");
    // At a tempo of 120 a bar takes 4 * 60 / 120 = 2 seconds, so the four usual chords loop after
    // 8.
    score.barTime = Score::BeatsPerBar * 60 / tempo;
    score.swing = node.Get("swing", 0.f);
    score.chords = ReadChords(node);
    recipe.loop = score.barTime * score.chords.size();
    recipe.loudness = -22;
    recipe.room = 0.25f;
  }

  void Add(const XmlNode& node) {
    Wave wave;
    if (node.tag == "play") return AddPlay(node);
    if (node.tag == "notes") return AddNotes(node, WholePiece());
    if (node.tag == "band") return AddBand(node);
    // Whatever is not one of the tags above must be the name of a wave.
    if (!FromText(node.tag, wave)) node.Fail("Unknown element " + node.tag);
    recipe.voices.push_back(ReadVoice(node, wave));
  }

  Vec2 WholePiece() const { return {0, float(score.chords.size())}; }

  Note ReadNote(const XmlNode& node) {
    Asset played = Assets::Find(AssetKind::Sound, node.Get<std::string>("with"));
    if (!played) node.FailAttribute("with");
    Note note{played.Cached<Recipe>([&] { return Reader(played, nesting + 1).recipe; })};
    note.at = ReadTime(node, "at", 0);
    note.level = node.Get("level", 1.f);
    note.pan = node.Get("pan", 0.f);
    return note;
  }

  void AddPlay(const XmlNode& node) {
    AllowOnly(node, "with at level pan note hold count within stray");
    Note first = ReadNote(node);
    first.hold = ReadTime(node, "hold", first.hold);
    int key = ReadKey(node, node.Get<std::string>("note", "C4"));
    first.pitch = PitchOf(key);
    recipe.notes.push_back(first);

    int stray = node.Get("stray", 0);
    // The first note stands exactly as written, and a count of 5 adds four copies. Each copy
    // starts from it, is moved by up to a random share of "within", and gets its own pitch, a
    // changed level and a new pan.
    for (int copy = 1; copy < node.Get("count", 1); ++copy) {
      Note note = first;
      note.at += random.Value() * ReadTime(node, "within", 0);
      note.pitch = PitchOf(key + random.Range(-stray, stray + 1));
      note.level *= random.Range(0.4f, 1.f);
      note.pan = random.Range(-0.7f, 0.7f);
      recipe.notes.push_back(note);
    }
  }

  void AddNotes(const XmlNode& node, Vec2 bars) {
    AllowOnly(node, "with at level pan step per bars octave transpose");
    // The bars passed in are only a default: a part's own attribute wins, even inside a band that
    // names others.
    std::vector<Note> notes = score.Play(node, ReadNote(node), node.Get("bars", bars));
    recipe.notes.insert(recipe.notes.end(), notes.begin(), notes.end());
  }

  void AddBand(const XmlNode& node) {
    AllowOnly(node, "with bars");
    Asset style = Assets::Find(AssetKind::Sound, node.Get<std::string>("with"));
    if (!style || style.Xml().tag != "style") node.FailAttribute("with");
    // The style lends only its patterns. They are played on this piece's score, so its chords,
    // tempo and swing apply and not those of the style.
    for (const XmlNode& part : style.Xml().children) AddNotes(part, node.Get("bars", WholePiece()));
  }

  int nesting;
  Score score;
  Random random;
};

}  // namespace

float Glide::At(float progress) const {
  // Needs at least one point; callers test the glide first. From 200 to 800, halfway is 200 *
  // 4^0.5 = 400, which the ear takes as the middle.
  float place = std::clamp(progress, 0.f, 1.f) * (points.size() - 1);
  size_t index = size_t(place);
  // At full progress the place is the last point itself, which has no next one to glide to.
  if (index + 1 >= points.size()) return points.back();
  return points[index] * std::pow(points[index + 1] / points[index], place - index);
}

float Voice::Length(float noteHold) const {
  // Without sustain the voice ends with its decay, however long the note is held.
  if (sustain <= 0) return attack + decay;
  // A short note still completes its attack before the release: with the defaults, a hold of 0.3
  // gives 0.35 seconds.
  return std::max(attack, hold < 0 ? noteHold : hold) + release;
}

std::shared_ptr<const Recipe> Recipe::Read(const Asset& asset) {
  return asset.Cached<Recipe>([&] { return Reader(asset, 0).recipe; });
}

float Recipe::RingingLength(float noteHold) const {
  float end = 0;
  for (const Voice& voice : voices) end = std::max(end, voice.at + voice.Length(noteHold));
  // A note inside brings its own hold; the one passed in reaches only this recipe's voices.
  for (const Note& note : notes) end = std::max(end, note.at + note.recipe->RingingLength(note.hold));
  // Leaves space for the tails that the mixing adds: an echo delay of 0.25 lengthens the sound by
  // 1 second, a room by 0.9.
  return end + EchoCount * echoDelay + (room > 0 ? RoomTime : 0);
}

float Recipe::Length() const { return loop > 0 ? loop : RingingLength(Note::UsualHold); }

}  // namespace Sound
