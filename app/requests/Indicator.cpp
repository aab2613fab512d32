#include "app/requests/Indicator.h"

#include "app/global/Global.h"
#include "app/scenes/ControllerManager.h"
#include "core/ui/UIManager.h"
#include "engine/render/DepthBand.h"

SCREEN(Indicator, Screen, WIDGETS(Spinner))
SCREEN_PATH(Indicator, "UI/Prefabs/Indicator")

namespace {

// On the title it stays clear of the logo, in the lower right corner.
constexpr int TitleMargin = 80;
constexpr float TitleHeight = -370;

PerApp<Ref<Indicator>> current;

Vec3 Place() {
  if (ControllerManager::Instance()->currentState != GameState::Title) return {};
  return {float(*UIManager::CUSTOM_WIDTH / 2 - TitleMargin), TitleHeight, 0};
}

}  // namespace

Indicator::Token::Token() : indicator(FindOrMake()) {
  if (!indicator) return;
  round = indicator->round;
  ++indicator->tokens;
  indicator->Refresh();
}

Indicator::Token::~Token() {
  if (!indicator || indicator->round != round || App::Current().IsClosing()) return;
  --indicator->tokens;
  indicator->Refresh();
}

void Indicator::Set(bool visible) {
  Ref<Indicator> indicator = visible ? FindOrMake() : *current;
  if (!indicator) return;
  indicator->wanted = visible;
  indicator->Refresh();
}

void Indicator::Dismiss() {
  if (!*current) return;
  ++(*current)->round;
  (*current)->tokens = 0;
  Set(false);
}

bool Indicator::IsVisible() { return *current && (*current)->object->IsActive(); }

// Absent while a scene or the application ends.
Ref<Indicator> Indicator::FindOrMake() {
  if (*current || App::Current().IsClosing() || Scenes::Current().IsEnding()) return *current;
  return *current = Open<Indicator>({.layer = UIPanelName::Default});
}

// Under one of the SDK's dialogs it is the player who is waited for: the cover stays, the spinner goes.
void Indicator::OnLateFrame() {
  const bool isAsking =
      Global::IsValidInstance() && std::ranges::any_of(Global::Instance()->canvas->Children(),
                                                       [](const auto& dialog) { return dialog->IsActive(); });
  Spinner->SetActive(!isAsking);
}

void Indicator::Refresh() {
  object->SetActive(wanted || tokens > 0);
  if (!object->IsActive()) return;
  object->position = Place();
  DepthBand::Set(*object, UIDepth::Indicator);
}
