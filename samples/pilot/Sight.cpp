/*
 * Turns one survey of the widgets into a Sight: what a finger might tap, what can be read, and a
 * hash over both. The topmost full-screen area is found first, and whatever stands lower is left
 * out of targets and texts alike. Areas and then texts add to one string, so the fingerprint
 * follows their order as well as their words. Aim later tests a target against the touch router,
 * because the survey alone does not tell what overlaps it.
 */
#include "samples/pilot/Sight.h"

#include "engine/device/Display.h"
#include "engine/scene/Whereabouts.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Survey.h"
#include "engine/widgets/TouchRouter.h"

namespace {

constexpr int TriesToAim = 3;

using Height = std::pair<int, int>;

// Pairs compare by canvas rank first, so {2, 0} stands above {1, 50}.
Height HeightOf(const Survey::Standing& one) { return {one.canvasRank, one.panel->sortingOrder}; }

Height HeightOfTopCover(const Survey& survey) {
  Height top{-1, 0};
  for (const Survey::Area& area : survey.areas) {
    // An area in world space never counts as a cover, however large it is.
    if (area.FillsScreen() && area.canvas->space != Canvas::Space::World) top = std::max(top, HeightOf(area));
  }
  return top;
}

// Empty for what is scrolled away.
Rect PixelsOf(const Survey::Standing& one, Rect screen) {
  const Rect seen = one.Seen();
  if (seen.IsEmpty()) return {};
  auto pixel = [&](Vec2 corner) { return one.canvas->ToPixel(ToVec3(corner, one.object->WorldPosition().z)); };
  return Rect{pixel(seen.min), pixel(seen.min)}.Including(pixel(seen.max)).Overlap(screen);
}

}  // namespace

std::optional<Vec2> Sight::Target::Aim(Random& chance) const {
  for (int tries = 0; tries < TriesToAim; ++tries) {
    // Keeps a tenth of the size clear at each edge: for x from 50 to 250, the tap falls between 70
    // and 230.
    const Vec2 pixel = pixels.min + pixels.Size() * Vec2{chance.Range(0.1f, 0.9f), chance.Range(0.1f, 0.9f)};
    // The screen as a whole has no area and takes the first pixel. Anything else must be what the
    // router itself would pick there.
    if (!area || TouchRouter::Pick(pixel) == area) return pixel;
  }
  return std::nullopt;
}

Sight Sight::Take() {
  const Survey survey = Survey::Take();
  const Height cover = HeightOfTopCover(survey);
  const Rect screen{{}, Display::Current().Size()};
  Sight sight{.targets = {{"the screen", {}, screen, true}}};
  std::string looks;
  auto note = [&](const Survey::Standing& one, const std::string& what) {
    looks += what + (one.moving || one.waiting ? "~" : "|");
  };

  for (const Survey::Area& one : survey.areas) {
    // Only what is strictly lower goes, so the cover itself stays a target.
    const Rect pixels = HeightOf(one) < cover ? Rect() : PixelsOf(one, screen);
    if (pixels.IsEmpty()) continue;
    sight.targets.push_back({Whereabouts(*one.object), one.object->Get<TouchArea>(), pixels, one.FillsScreen()});
    note(one, sight.targets.back().name);
  }
  for (const Survey::Text& one : survey.texts) {
    if (HeightOf(one) < cover || one.Seen().IsEmpty()) continue;
    sight.texts.push_back(one.label->PrintedText());
    // A clock that runs is nothing new to see, nor is what the player has typed.
    std::string words = one.object->GetAbove<InputField>() ? "" : sight.texts.back();
    // "Wave 3" and "Wave 4" hash alike, while sight.texts keeps the digits.
    std::erase_if(words, [](char letter) { return letter >= '0' && letter <= '9'; });
    note(one, words);
  }
  sight.fingerprint = std::hash<std::string>()(looks);
  return sight;
}
