/*
 * Paints a player as a portrait from a line of words. DressOf makes the dress, the constructor
 * poses it, aims the camera and notes where face, hand and bat lie in the picture; Paint then runs
 * the posing work, takes its meshes into the camera's space and paints them. SeatInStudio hands
 * this to the painting code at start.
 */
#include "engine/world/Portrait.h"

#include <algorithm>

#include "engine/base/Assets.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/base/UniqueName.h"
#include "engine/base/Xml.h"
#include "engine/world/Clip.h"

namespace {

// In metres, at a stature of 1.
constexpr float HeadHeight = 0.32f, NeckToFace = 0.13f, BatLength = 0.72f;
constexpr float BallBeyondPalm = 2;  // A ball that is shown lies in the fingers, twice as far out as a thrown one.
// In degrees: two players in one pose are not seen quite alike.
constexpr float CameraSway = 5;
constexpr std::string_view UsualGlow = "#DCEEFF";

// Each trait's word as an attribute.
XmlNode TraitsOf(const Dress& dress) {
  XmlNode traits{.tag = "player", .place = "The traits of " + dress.player};
  for (const auto& [trait, word] : Wardrobe::Shipped()->LookOf(dress).words) {
    // An empty word is left out, so that a default such as UsualGlow takes its place.
    if (!word.empty()) traits.Set(trait, word);
  }
  return traits;
}

Asset PoseOf(const XmlNode& traits) {
  Asset pose = Assets::Find(AssetKind::Clip, "Portrait_" + traits.Get<std::string>("pose"));
  if (!pose) traits.FailAttribute("pose");
  return pose;
}

// The eyes meet the camera, wherever the head is turned.
Vec2 GlanceAtCamera(const XmlNode& pose, bool leftHanded) {
  constexpr float MillimetresPerDegree = 0.36f;
  const Vec3 head = pose.children.at(0).Get<Vec3>("head"), from = pose.Get<Vec3>("from");
  // A head turned 20 degrees with the camera at 5 is 15 off, which gives 5.4 millimetres, or -5.4
  // for a left-hander, whose pose is mirrored.
  const Vec2 glance = Vec2{(head.y - from.x) * (leftHanded ? -1 : 1), -head.x - from.y} * MillimetresPerDegree;
  return {Clamp(glance.x, -7.f, 7.f), Clamp(glance.y, -2.f, 2.f)};
}

std::function<Painting::Sitter()> SeatInStudio(std::string_view who, int side) {
  return [portrait = std::make_shared<const Portrait>(who), side] { return portrait->Paint(side); };
}

AT_START(Painting::studio = SeatInStudio)

}  // namespace

Dress Portrait::DressOf(std::string_view who) {
  const std::vector<std::string> words = Split(who, ' ');
  // The first word names both the player and his costume; the others are traits.
  Dress dress{.player = words.at(0), .costume = words[0], .traits = {words.begin() + 1, words.end()}};
  const XmlNode traits = TraitsOf(dress);
  dress.uniform = traits.Get<std::string>("club");
  dress.away = traits.Get<bool>("away");
  dress.number = traits.Get("backNumber", -1);
  dress.leftHanded = traits.Get<bool>("leftHanded");
  dress.parts = traits.Get<std::vector<std::string>>("wears");
  // What the pose holds becomes a part like those he wears, which is where the constructor looks
  // for the bat.
  for (const std::string& part : PoseOf(traits).Xml().Get<std::vector<std::string>>("holds"))
    dress.parts.push_back(part);
  return dress;
}

Portrait::Portrait(std::string_view who) {
  Likeness likeness(DressOf(who));
  const XmlNode traits = TraitsOf(likeness.Worn());
  const Asset pose = PoseOf(traits);
  const std::shared_ptr<const Clip> clip = Clip::Named(pose.name);
  // Before Posed, which copies the look into its painters.
  likeness.Glance(GlanceAtCamera(pose.Xml(), likeness.Worn().leftHanded));
  figure = likeness.Posed(*clip, 0);

  const auto at = [&](std::string_view bone) { return likeness.BoneAt(*clip, 0, bone); };
  const Vec3 face = at("Bip001 Head") + Vec3::Up * (NeckToFace * likeness.Stature());
  // Before the first Tell, which needs toEye and the scene.
  AimCamera(pose.Xml(), likeness, face);
  const std::string glow = traits.Get("glow", std::string(UsualGlow));
  if (!FromText(glow, scene.rim)) traits.FailAttribute("glow");
  scene.rim = scene.rim + (Color::White - scene.rim) * 0.35f;

  const Vec3 hand = at("Bip001 R Hand");
  const bool hasBat = std::ranges::count(likeness.Worn().parts, "Bat") > 0;
  Tell("face", face);
  Tell("grip", hasBat ? hand : hand + (at("Throw_Dummy_R") - hand) * BallBeyondPalm);
  // Told without a bat as well; `holds` says if there is one.
  Tell("tip", hand + (at("Bat_Mount_R") - at("Bat_R")).Normalized() * BatLength);
  values.Set("holds", hasBat ? "Bat" : std::ranges::count(likeness.Worn().parts, "ShownBall") > 0 ? "Ball" : "");
  values.Set("side", likeness.Worn().leftHanded ? "-1" : "1");
  values.Set("aura", traits.Get<std::string>("aura"));
  values.Set("glow", glow);
}

void Portrait::AimCamera(const XmlNode& pose, const Likeness& likeness, Vec3 face) {
  const float side = likeness.Worn().leftHanded ? -1 : 1;
  // Seeded with the player, so he is swayed alike each time.
  Painting::Dice dice(likeness.Worn().player);
  const auto sway = [&] { return (2 * dice.Throw() - 1) * CameraSway; };
  const Vec3 from = pose.Get<Vec3>("from") + Vec3{sway(), 0, sway() / 2};
  const Vec3 seen = pose.Get<Vec3>("face") / 100;
  const float away = pose.Get("away", 2.f);

  const Quat turn = Quat::Euler({from.y, 180 + from.x * side, from.z * side});
  // The eye stands `away` behind the face along its line of sight, so the face comes to {0, 0,
  // away} in its space.
  toEye = Mat4::Placing(face - turn * Vec3::Forward * away, turn).Inverse();
  // With 30 in the pose, 2 metres away and a stature of 1: 0.3 * 2 / 0.32 = 1.875. More distance
  // or a smaller body zooms in, so the head keeps its share.
  scene.zoom = seen.z * away / (HeadHeight * likeness.Stature());
  scene.centre = {seen.x * side, seen.y};
  scene.subject = {0, 0, away};
  // From the side without bat or ball, which would shade the face.
  scene.litSide = side;
}

void Portrait::Tell(const std::string& name, Vec3 point) {
  // In whole hundredths of the picture: 0.237 becomes 24.
  const Vec3 seen = scene.Project(toEye.Point(point)) * 100;
  values.Set(name + "X", std::to_string(RoundHalfAway(seen.x)));
  values.Set(name + "Y", std::to_string(RoundHalfAway(seen.y)));
  values.Set(name + "Size", std::to_string(RoundHalfAway(seen.z)));
}

Painting::Sitter Portrait::Paint(int side) const {
  // A copy, so that one portrait can be painted again at another size.
  Illustration filled = scene;
  for (Likeness::Surface& surface : figure()) {
    for (Mesh::Vertex& vertex : surface.mesh.vertices) {
      vertex.position = toEye.Point(vertex.position);
      vertex.normal = toEye.Direction(vertex.normal);
    }
    filled.Add(surface.mesh, surface.paint());
  }
  return {filled.Paint(side), values};
}
