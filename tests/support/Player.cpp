/*
 * Turns what a player does into input for one App, and reads back what its screen shows. A target
 * is resolved to an object, then to a pixel; Press first asks CanTap whether the touch router
 * would deliver a touch there. The touch then goes through Report, which runs one frame for it.
 * Texts are gathered from the labels that IsSeen lets through, and TapText chooses among the same
 * ones.
 */
#include "tests/support/Player.h"

template <class What>
void Player::Report(What what) {
  App::Enter in(app);
  Input::Current().Report(what);
  app.Frame();
}

Ref<SceneObject> Player::Find(std::string_view path) const {
  std::vector<std::string> names = Split(path, '/');
  Ref<SceneObject> best;
  for (const Ref<SceneObject>& root : app.hierarchy->roots) Search(root, names, 0, best);
  return best;
}

std::vector<std::string> Player::Texts() const {
  App::Enter in(app);
  std::vector<std::string> texts;
  for (const Ref<Label>& label : SeenLabels()) texts.push_back(label->PrintedText());
  return texts;
}

std::vector<std::string> Player::Texts(const Target& below) const {
  App::Enter in(app);
  std::vector<std::string> texts;
  for (const Ref<Label>& label : SeenLabels()) {
    if (label->object->IsWithin(*Resolve(below))) texts.push_back(label->PrintedText());
  }
  return texts;
}

bool Player::Sees(std::string_view part) const {
  const bool sees = std::ranges::any_of(Texts(), [&](const std::string& text) { return Contains(text, part); });
  // Only on success, so waiting for a text by asking again and again does not inspect each time.
  if (sees) Inspect();
  return sees;
}

void Player::Inspect() const {
  App::Enter in(app);
  if (inspects == Inspects::Yes) Inspection::Run();
}

bool Player::CanTap(const Target& target) const {
  App::Enter in(app);
  Ref<SceneObject> object = Resolve(target);
  // The canvas is checked first because PixelOf needs one to turn the place into a pixel.
  Ref<TouchArea> taker = object->IsShown() && Canvas::Of(*object) ? TouchRouter::Pick(PixelOf(object)) : nullptr;
  if (!taker) return false;
  // The second case is a label on a button: the button's area takes the touch, and it is the
  // nearest one above the label.
  return taker->object->IsWithin(*object) || taker == object->GetAbove<TouchArea>();
}

void Player::Tap(const Target& target) {
  if (Press(target)) Release();
}

void Player::TapText(std::string_view text) {
  App::Enter in(app);
  Ref<SceneObject> found;
  for (const Ref<Label>& label : SeenLabels()) {
    // The last match that can be tapped wins. If none can, the first match stays, and Tap then
    // fails with what stands in its way.
    if (label->PrintedText() == text && (!found || CanTap(label))) found = label->object;
  }
  if (found) return Tap(found);
  ADD_FAILURE() << "Nothing reads \"" << text << "\" among " << testing::PrintToString(Texts());
}

bool Player::Press(const Target& target, int finger) {
  if (!CanTap(target)) {
    ADD_FAILURE() << Resolve(target)->Path() << " cannot be touched: " << Obstacle(Resolve(target));
    return false;
  }
  PressAt(PixelOf(target), finger);
  return true;
}

void Player::Drag(const Target& target, Vec2 pixels) { Swipe(target, pixels, 10); }

void Player::Flick(const Target& target, Vec2 pixels) { Swipe(target, pixels, 0); }

void Player::TapOver(const Target& target) { TapAt(PixelOf(target)); }

void Player::TapAt(Vec2 pixel) {
  PressAt(pixel);
  Release();
}

void Player::PressAt(Vec2 pixel, int finger) {
  Inspect();
  // The place is kept for each finger, and MoveBy and Release go on from it: pressed at (100, 200)
  // and moved twice by (10, 0), it is let go at (120, 200).
  Report(Touch{finger, Touch::Stage::Began, fingers[finger] = pixel});
}

void Player::MoveBy(Vec2 pixels, int finger) { Report(Touch{finger, Touch::Stage::Moved, fingers[finger] += pixels}); }

void Player::Release(int finger) { Report(Touch{finger, Touch::Stage::Ended, fingers[finger]}); }

void Player::TurnWheel(const Target& over, float turns) { Report(Wheel{PixelOf(over), turns}); }

void Player::Type(std::string text) {
  App::Enter in(app);
  Input::Current().ReportText(std::move(text));
  app.Frame();
}

void Player::Type(const Target& field, std::string text) {
  Tap(field);
  Type(std::move(text));
}

void Player::PressKey(Key key) {
  Inspect();
  Report(key);
}

void Player::Back() { PressKey(Key::Back); }

Vec2 Player::PixelOf(const Target& target) const {
  App::Enter in(app);
  Ref<SceneObject> object = Resolve(target);
  Ref<TouchArea> area = object->Get<TouchArea>();
  // Both kinds of bounds are in the object's own space, so the centre goes through the world to
  // the canvas's pixels.
  Rect bounds = area ? area->Bounds() : Widget::BoundsBelow(*object, *object).value_or(Rect());
  return object->GetAbove<Canvas>()->ToPixel(object->ToWorld(ToVec3(bounds.Centre())));
}

// Walks the whole tree, with `matched` counting the names already found above. A match moves on to
// the next name for its children only, so one object never stands for two names.
void Player::Search(const Ref<SceneObject>& at, const std::vector<std::string>& names, size_t matched,
                    Ref<SceneObject>& best) {
  if (at->name == names[matched]) {
    if (matched + 1 < names.size()) {
      ++matched;
    } else if (!best || at->IsShown() || !best->IsShown()) {
      best = at;
    }
  }
  for (const Ref<SceneObject>& child : at->Children()) Search(child, names, matched, best);
}

bool Player::IsSeen(const Label& label) {
  if (!label.IsLive() || label.text.empty() || !Canvas::Of(*label.object)) return false;
  if (Widget::AlphaAt(*label.object) * label.color.a <= 0) return false;
  std::optional<Rect> clip = label.object->GetAbove<Panel>()->WorldClip();
  std::array<Vec3, 4> corners = label.WorldCorners();
  // Opposite corners span the label's rectangle. Under a clip, some part of it must overlap; one
  // scrolled fully out is not seen.
  return !clip || !clip->Overlap(Rect{corners[0].XY(), corners[0].XY()}.Including(corners[2].XY())).IsEmpty();
}

std::vector<Ref<Label>> Player::SeenLabels() const {
  App::Enter in(app);
  std::vector<Ref<Label>> seen;
  for (const Ref<SceneObject>& root : app.hierarchy->roots) {
    std::ranges::copy_if(root->GetAllBelow<Label>(), std::back_inserter(seen), [](auto& one) { return IsSeen(*one); });
  }
  return seen;
}

Ref<SceneObject> Player::Resolve(const Target& target) const {
  Ref<SceneObject> object = target.path.empty() ? target.object : Find(target.path);
  // Callers use the result without checking it, so a missing object has to end here.
  if (!object) Fail("The player finds no object " + target.path);
  return object;
}

// Asks in the same order as CanTap, so that the reason given is the one that stopped the touch.
std::string Player::Obstacle(const Ref<SceneObject>& object) const {
  App::Enter in(app);
  if (!object->IsShown()) return "it is hidden";
  if (!Canvas::Of(*object)) return "it stands on no canvas";
  Ref<TouchArea> taker = TouchRouter::Pick(PixelOf(object));
  return taker ? "the touch goes to " + taker->object->Path() : "nothing takes a touch there";
}

// Each step is a frame of its own: 100 pixels go as five moves of 20. The resting frames before
// the release let a drag come to a stop; with 0, the release follows the last move at once and the
// speed remains.
void Player::Swipe(const Target& target, Vec2 pixels, int restingFrames) {
  constexpr int Steps = 5;
  if (!Press(target)) return;
  for (int i = 0; i < Steps; ++i) MoveBy(pixels / Steps);
  for (int i = 0; i < restingFrames; ++i) app.Frame();
  Release();
}
