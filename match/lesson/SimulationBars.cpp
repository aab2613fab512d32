#include "match/lesson/SimulationBars.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "model/cards/UserPlayerData.h"

namespace {

constexpr const char* Lit = "PLNameBarAni";
constexpr const char* Dimmed = "PLNameBarOffAni";

int MarkOf(Simulation::HitResult result) {
  using enum Simulation::HitResult;
  constexpr int OutMark = 4, WalkMark = 5;
  return result <= HR ? +result : result <= Fly ? OutMark : result == BB ? WalkMark : -1;
}

}  // namespace

SCREEN(SimulationNameBar, Screen, WIDGETS(playerName, ClassBg, ani))
SCREEN(SimulationBatterBar, SimulationNameBar, WIDGETS(hitNum, hitNumLesson, selectBatter, hitResult))
KNOWN_TO_LAYOUTS(SimulationPitcherBar)

void SimulationNameBar::Setting(const UserPlayerData& card) {
  playerName->text = card.name();
  ClassBg->SetEnabled(card.rarity != Rarity::Normal);
  if (ClassBg->IsEnabled()) ClassBg->Load("Texture/ThumbnailEtc/NameBarBG_" + ToText(card.rarity));
}

void SimulationPitcherBar::OnOff(bool on) {
  if (onoff != on) {
    onoff = on;
    ani->Play(on ? Lit : Dimmed);
  }
}

void SimulationBatterBar::Setting(int number, const UserPlayerData& card, bool isLessonBatter) {
  SimulationNameBar::Setting(card);
  hitNum->text = hitNumLesson->text = Format("{0}", number);
  selectBatter->SetActive(isLessonBatter);
}

void SimulationBatterBar::OnOff(bool on) {
  if (on) SetResult(Simulation::HitResult::None);
  ani->Play(on ? Lit : Dimmed);
}

void SimulationBatterBar::SetResult(Simulation::HitResult result) {
  for (int mark = 0; mark < std::ssize(hitResult); ++mark) hitResult[mark]->SetActive(mark == MarkOf(result));
}
