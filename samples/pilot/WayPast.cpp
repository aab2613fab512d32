/*
 * Picks the next pixel to tap from a Sight. Each target gets a look from its size, its Button, the
 * widgets below it and its face, and those that come out as Never are dropped. The rest are
 * ordered by how often their name was tapped, then by look, and the first with a reachable pixel
 * wins. The counts outlive the call, so repeated calls work through the alternatives until Forget
 * clears them.
 */
#include "samples/pilot/WayPast.h"

#include "core/text/TextManager.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "samples/pilot/Sight.h"
#include "ui/common/CurrencyUI.h"

namespace {

// The first is the likeliest to lead on.
enum Look { Cross, No, WholeScreen, OtherButton, AnythingElse, Never };

constexpr std::pair<std::string_view, Look> LooksOfButtons[] = {
    {"Btn_Close", Cross}, {"Btn_Grey", No}, {"Btn_Price", Never}};

bool Reads(const SceneObject& button, std::string_view text) {
  const auto labels = button.GetAllBelow<Label>(SceneObject::Hidden::Skip);
  return std::ranges::any_of(labels, [&](const auto& label) { return label->text == text; });
}

bool HasPrice(const SceneObject& button) {
  const auto pictures = button.GetAllBelow<Sprite>(SceneObject::Hidden::Skip);
  return !button.GetAllBelow<CurrencyUI>(SceneObject::Hidden::Skip).empty() ||
         std::ranges::any_of(pictures, [](const auto& one) { return one->image.starts_with("Money_"); });
}

Look LookOf(const Sight::Target& target) {
  // Has to come first: the whole screen has no area, and the next line follows it.
  if (target.fillsScreen) return WholeScreen;
  const SceneObject& object = *target.area->object;
  if (!object.Get<Button>()) return AnythingElse;
  // Comes before the face is looked up, so even a Btn_Close stays untouched if it carries a price.
  if (HasPrice(object) || Reads(object, Vastel::TextManager::GetString(Vastel::StringTag::Quit))) return Never;
  const Ref<Sprite> face = object.Get<Sprite>();
  const auto known = std::ranges::find(LooksOfButtons, face ? face->image : "", [](auto& row) { return row.first; });
  return known == std::end(LooksOfButtons) ? OtherButton : known->second;
}

}  // namespace

Vec2 WayPast::Next(const Sight& sight) {
  std::multimap<std::pair<int, Look>, const Sight::Target*> ranked;
  for (const Sight::Target& target : sight.targets) {
    // A Cross tapped once ranks {1, Cross}, behind an untapped AnythingElse at {0, AnythingElse}.
    if (const Look look = LookOf(target); look != Never) ranked.emplace(std::pair(tries[target.name], look), &target);
  }
  for (const auto& [rank, target] : ranked) {
    // Only a tap that can land is counted; a covered target keeps its rank.
    if (const std::optional<Vec2> pixel = target->Aim(chance)) return ++tries[target->name], *pixel;
  }
  Fail("Not even the screen can be touched");
}
