// The panels that the lobby lends. They are costly to make, and several popups show them.
#include "app/lobby/LobbyController.h"
#include "core/settings/ResourceManager.h"
#include "engine/scene/Template.h"
#include "ui/players/PlayerInfoUI.h"
#include "ui/players/PlayerListUI.h"

namespace {

// The panel is passed as a reference to the controller's own field, so making it fills that field.
// Later calls skip the loading and return the same panel.
template <class Panel>
Ref<Panel> MadeOnce(Ref<Panel>& panel, const char* layout, const Ref<SceneObject>& home) {
  if (!panel) panel = MakeHidden(ResourceManager::LoadResource<Template>(layout), home)->Get<Panel>();
  return panel;
}

// A panel that was never made is left alone. The others are emptied and hidden before they move
// back under home.
template <class Panel>
void TakeBack(const Ref<Panel>& panel, const Ref<SceneObject>& home) {
  if (!panel) return;
  panel->ClearData();
  panel->object->Hide();
  panel->object->SetParent(home, SceneObject::Placement::KeepLocal);
}

}  // namespace

// Two panels share one layout. Return a panel with the same isFirst, or the other one is put away.
Ref<PlayerInfoUI> LobbyController::GetPlayerInfoUI(bool isFirst) {
  return MadeOnce(isFirst ? firstInfo : secondInfo, "UI/Prefabs/players/PlayerInForPopUpUI", object);
}

Ref<PlayerListUI> LobbyController::GetPlayerListUI() {
  return MadeOnce(playerListUI, "UI/Prefabs/players/OverallPlayerPopUpUI", object);
}

void LobbyController::ReturenPlayerInfoUI(bool isFirst) { TakeBack(isFirst ? firstInfo : secondInfo, object); }
void LobbyController::ReturenPlayerListUI() { TakeBack(playerListUI, object); }
