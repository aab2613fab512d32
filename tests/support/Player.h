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
  Ref<SceneObject> Find(std::string_view path) const;
  template <class T>
  Ref<T> Find(std::string_view path) const {
    Ref<SceneObject> found = Find(path);
    return found ? found->Get<T>() : Ref<T>();
  }

  // The printed texts on the screen, or of a part of it, in the order of the tree.
  std::vector<std::string> Texts() const;
  std::vector<std::string> Texts(const Target& below) const;
  bool Sees(std::string_view part) const;
  void Inspect() const;

  // Whether a touch on the middle of the target reaches it, something in it, or the area that it is part of.
  bool CanTap(const Target& target) const;

  // These fail the test when the target cannot be reached.
  void Tap(const Target& target);
  // The last text that reads exactly so.
  void TapText(std::string_view text);
  bool Press(const Target& target, int finger = 0);
  // By that many pixels, coming to rest before letting go. A flick lets go at full speed.
  void Drag(const Target& target, Vec2 pixels);
  void Flick(const Target& target, Vec2 pixels);

  // These touch whatever is there.
  void TapOver(const Target& target);
  void TapAt(Vec2 pixel);
  void PressAt(Vec2 pixel, int finger = 0);
  void MoveBy(Vec2 pixels, int finger = 0);
  void Release(int finger = 0);
  void TurnWheel(const Target& over, float turns);

  // Into the field that is being edited.
  void Type(std::string text);
  void Type(const Target& field, std::string text);
  void PressKey(Key key);
  void Back();

  // The middle of its touch area, else of its widgets.
  Vec2 PixelOf(const Target& target) const;

 private:
  static void Search(const Ref<SceneObject>& at, const std::vector<std::string>& names, size_t matched,
                     Ref<SceneObject>& best);
  static bool IsSeen(const Label& label);
  std::vector<Ref<Label>> SeenLabels() const;
  Ref<SceneObject> Resolve(const Target& target) const;
  std::string Obstacle(const Ref<SceneObject>& object) const;
  void Swipe(const Target& target, Vec2 pixels, int restingFrames);
  template <class What>
  void Report(What what);

  App& app;
  const Inspects inspects;
  std::map<int, Vec2> fingers;
};
