// What a test does as a player. Touches go through the display like a real finger's, so covers and clipping count.
// Every act runs the frames that it takes. Before each press, and on seeing a text, the player inspects the screen
// (engine/widgets/Inspection.h), so every walk fails on a broken one.
//
//   Player player{app};
//   player.Tap("ShopItemPopUpUI/btn_Buy");
//   EXPECT_TRUE(player.Sees("Sold out"));
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Strings.h"
#include "engine/device/Input.h"
#include "engine/scene/App.h"
#include "engine/scene/Hierarchy.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Inspection.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TouchRouter.h"
#include "tests/support/Test.h"

class Player {
 public:
  // An object, a component of it, or a path as Find takes it.
  struct Target {
    Target(const char* path) : path(path) {}
    Target(std::string path) : path(std::move(path)) {}
    Target(Ref<SceneObject> object) : object(std::move(object)) {}
    template <std::derived_from<Component> T>
    Target(const Ref<T>& component) : object(component->object) {}

    std::string path;
    Ref<SceneObject> object;
  };

  enum class Inspects { Yes, No };  // No is for the tests of single widgets, whose layouts are no screens.

  explicit Player(App& app, Inspects inspects = Inspects::Yes) : app(app), inspects(inspects) {}

  // Each name of the path may lie at any depth below the one before. Of several, the last that is shown; else the
  // last; else absent.
  Ref<SceneObject> Find(std::string_view path) const {
    std::vector<std::string> names = Split(path, '/');
    Ref<SceneObject> best;
    for (const Ref<SceneObject>& root : app.hierarchy->roots) Search(root, names, 0, best);
    return best;
  }
  template <class T>
  Ref<T> Find(std::string_view path) const {
    Ref<SceneObject> found = Find(path);
    return found ? found->Get<T>() : Ref<T>();
  }

  // The printed texts on the screen, or of a part of it, in the order of the tree.
  std::vector<std::string> Texts() const {
    App::Enter in(app);
    std::vector<std::string> texts;
    for (const Ref<Label>& label : SeenLabels()) texts.push_back(label->PrintedText());
    return texts;
  }
  std::vector<std::string> Texts(const Target& below) const {
    App::Enter in(app);
    std::vector<std::string> texts;
    for (const Ref<Label>& label : SeenLabels()) {
      if (label->object->IsWithin(*Resolve(below))) texts.push_back(label->PrintedText());
    }
    return texts;
  }
  bool Sees(std::string_view part) const {
    const bool sees = std::ranges::any_of(Texts(), [&](const std::string& text) { return Contains(text, part); });
    if (sees) Inspect();
    return sees;
  }
  void Inspect() const {
    App::Enter in(app);
    if (inspects == Inspects::Yes) Inspection::Run();
  }

  // Whether a touch on the middle of the target reaches it, something in it, or the area that it is part of.
  bool CanTap(const Target& target) const {
    App::Enter in(app);
    Ref<SceneObject> object = Resolve(target);
    Ref<TouchArea> taker = object->IsShown() && Canvas::Of(*object) ? TouchRouter::Pick(PixelOf(object)) : nullptr;
    if (!taker) return false;
    return taker->object->IsWithin(*object) || taker == object->GetAbove<TouchArea>();
  }

  // These fail the test when the target cannot be reached.
  void Tap(const Target& target) {
    if (Press(target)) Release();
  }
  // The last text that reads exactly so.
  void TapText(std::string_view text) {
    App::Enter in(app);
    Ref<SceneObject> found;
    for (const Ref<Label>& label : SeenLabels()) {
      if (label->PrintedText() == text && (!found || CanTap(label))) found = label->object;
    }
    if (found) return Tap(found);
    ADD_FAILURE() << "Nothing reads \"" << text << "\" among " << testing::PrintToString(Texts());
  }
  bool Press(const Target& target, int finger = 0) {
    if (!CanTap(target)) {
      ADD_FAILURE() << Resolve(target)->Path() << " cannot be touched: " << Obstacle(Resolve(target));
      return false;
    }
    PressAt(PixelOf(target), finger);
    return true;
  }
  // By that many pixels, coming to rest before letting go. A flick lets go at full speed.
  void Drag(const Target& target, Vec2 pixels) { Swipe(target, pixels, 10); }
  void Flick(const Target& target, Vec2 pixels) { Swipe(target, pixels, 0); }

  // These touch whatever is there.
  void TapOver(const Target& target) { TapAt(PixelOf(target)); }
  void TapAt(Vec2 pixel) {
    PressAt(pixel);
    Release();
  }
  void PressAt(Vec2 pixel, int finger = 0) {
    Inspect();
    Report(Touch{finger, Touch::Stage::Began, fingers[finger] = pixel});
  }
  void MoveBy(Vec2 pixels, int finger = 0) { Report(Touch{finger, Touch::Stage::Moved, fingers[finger] += pixels}); }
  void Release(int finger = 0) { Report(Touch{finger, Touch::Stage::Ended, fingers[finger]}); }
  void TurnWheel(const Target& over, float turns) { Report(Wheel{PixelOf(over), turns}); }

  // Into the field that is being edited.
  void Type(std::string text) {
    App::Enter in(app);
    Input::Current().ReportText(std::move(text));
    app.Frame();
  }
  void Type(const Target& field, std::string text) {
    Tap(field);
    Type(std::move(text));
  }
  void PressKey(Key key) {
    Inspect();
    Report(key);
  }
  void Back() { PressKey(Key::Back); }

  // The middle of its touch area, else of its widgets.
  Vec2 PixelOf(const Target& target) const {
    App::Enter in(app);
    Ref<SceneObject> object = Resolve(target);
    Ref<TouchArea> area = object->Get<TouchArea>();
    Rect bounds = area ? area->Bounds() : Widget::BoundsBelow(*object, *object).value_or(Rect());
    return object->GetAbove<Canvas>()->ToPixel(object->ToWorld(ToVec3(bounds.Centre())));
  }

 private:
  static void Search(const Ref<SceneObject>& at, const std::vector<std::string>& names, size_t matched,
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

  static bool IsSeen(const Label& label) {
    if (!label.IsLive() || label.text.empty() || !Canvas::Of(*label.object)) return false;
    if (Widget::AlphaAt(*label.object) * label.color.a <= 0) return false;
    std::optional<Rect> clip = label.object->GetAbove<Panel>()->WorldClip();
    std::array<Vec3, 4> corners = label.WorldCorners();
    return !clip || !clip->Overlap(Rect{corners[0].XY(), corners[0].XY()}.Including(corners[2].XY())).IsEmpty();
  }

  std::vector<Ref<Label>> SeenLabels() const {
    App::Enter in(app);
    std::vector<Ref<Label>> seen;
    for (const Ref<SceneObject>& root : app.hierarchy->roots) {
      std::ranges::copy_if(root->GetAllBelow<Label>(), std::back_inserter(seen),
                           [](auto& one) { return IsSeen(*one); });
    }
    return seen;
  }

  Ref<SceneObject> Resolve(const Target& target) const {
    Ref<SceneObject> object = target.path.empty() ? target.object : Find(target.path);
    if (!object) Fail("The player finds no object " + target.path);
    return object;
  }

  std::string Obstacle(const Ref<SceneObject>& object) const {
    App::Enter in(app);
    if (!object->IsShown()) return "it is hidden";
    if (!Canvas::Of(*object)) return "it stands on no canvas";
    Ref<TouchArea> taker = TouchRouter::Pick(PixelOf(object));
    return taker ? "the touch goes to " + taker->object->Path() : "nothing takes a touch there";
  }

  void Swipe(const Target& target, Vec2 pixels, int restingFrames) {
    constexpr int Steps = 5;
    if (!Press(target)) return;
    for (int i = 0; i < Steps; ++i) MoveBy(pixels / Steps);
    for (int i = 0; i < restingFrames; ++i) app.Frame();
    Release();
  }

  template <class What>
  void Report(What what) {
    App::Enter in(app);
    Input::Current().Report(what);
    app.Frame();
  }

  App& app;
  const Inspects inspects;
  std::map<int, Vec2> fingers;
};
