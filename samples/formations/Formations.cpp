// The formations at hand, and the choice of another.
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "samples/Stage.h"
#include "samples/cards/RenderedLineUp.h"
#include "ui/formations/DefenceLineupRender.h"
#include "ui/formations/FormationChangePop.h"
#include "ui/formations/ShiftSettingUI.h"

SAMPLE(ShiftSettingUI) {
  Stage::StartInLobby();
  Open<ShiftSettingUI>();
}

SAMPLE(FormationChangePop) {
  Stage::StartInLobby();
  Open<FormationChangePop>()->Set(1, 2);
}

SAMPLE(FormationForAnEmptySlot) {
  Stage::StartInLobby();
  Open<FormationChangePop>()->Set(3, 0);
}

// No screen shows it yet.
SAMPLE(DefenceLineupRender) { ShowRenderedLineUp<DefenceLineupRender>(); }
