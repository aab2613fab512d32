/*
 * Listens for changes of cards and deck and passes both on to the UpdateUI of the derived tab. It
 * also opens the change popup for a tapped player.
 */
#include "ui/team/LineUpManageUI.h"

#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "ui/players/PlayerChangePop.h"

void LineUpManageUI::Fill(Layout& layout) { WIDGETS(lb_Ovr) }

void LineUpManageUI::OnCreate() {
  WhileShown(&LobbyController::playerCardUpdate, &LineUpManageUI::OnTeamChanged);
  WhileShown(&LobbyController::deckUpdate, &LineUpManageUI::OnTeamChanged);
}

void LineUpManageUI::OpenChangePop(const Ref<UserPlayerData>& player) {
  AudioManager::Instance()->PlayUINormalClk();
  Open<PlayerChangePop>()->SetPopList(player);
}
