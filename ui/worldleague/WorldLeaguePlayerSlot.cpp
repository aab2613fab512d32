/*
 * Shows one needed position, either with the chosen card or with the rating that a card must
 * reach, and lets the player pick the card. The slot keeps no choice of its own: AddPlayer writes
 * it into the team's dispatchPlayers, and the screen then calls Setting on its slots, which looks
 * the card up again by position.
 */
#include "ui/worldleague/WorldLeaguePlayerSlot.h"

#include "app/common/Cards.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "model/account/UserData.h"
#include "tables/modes/WorldLeagueTables.h"
#include "ui/cards/CardUI.h"
#include "ui/players/PlayerListUI.h"
#include "ui/worldleague/Abroad.h"
#include "ui/worldleague/WorldLeagueInfoUI.h"
#include "ui/worldleague/WorldLeaguePlayerChangePopupUI.h"

SCREEN(WorldLeaguePlayerSlot, Screen, WIDGETS(card, def, ovr, ovrObject) EVENTS(OnClickSlot))

void WorldLeaguePlayerSlot::Setting(const Ref<WorldLeagueTeamData>& shown, const Ref<WorldLeagueInfoUI>& screen,
                                    PositionType needed) {
  team = shown;
  ui = screen;
  position = needed;
  def->image = Common::GetPositionIcon(position);
  // dispatchPlayers maps a card's basicId to its position, so the search goes by value and takes
  // the first match.
  const auto chosen =
      std::ranges::find_if(team->dispatchPlayers, [this](const auto& entry) { return +entry.second == +position; });
  const bool isEmpty = chosen == team->dispatchPlayers.end();
  ovrObject->SetActive(isEmpty);
  card->object->SetActive(!isEmpty);
  if (isEmpty) {
    ovr->text = ToText(Abroad::TeamRow(team->info->TeamId)->RequireOvr);
    return;
  }
  card->Setting(team->GetPlayerData(chosen->first));
  card->CardGaugeEnable(false);
  if (position == PositionType::DH) card->PositionIconSet(Common::GetPositionString(DefencePosition::DH));
}

Ref<UserPlayerData> WorldLeaguePlayerSlot::Counterpart() const {
  const UserTeamData& mine = *UserData::Instance()->team;
  if (position == PositionType::SP) return mine.GetCurrentStartPitcher();
  if (position == PositionType::RP) return mine.CurrentRelayPitcherFromOrder(0);
  // The cast relies on PositionType and DefencePosition having the same numbers for the positions
  // that get this far.
  return mine.CurrentHitterDefence(DefencePosition(+position));
}

void WorldLeaguePlayerSlot::OnClickSlot() {
  const UserData& user = *UserData::Instance();
  auto candidates =
      List<Ref<UserPlayerData>>::From(user.GetChangeAblePlayers(*Counterpart(), *user.team->GetCurrentDeck(), true));
  // Cards already chosen, for this slot or another, are left out, so one card cannot fill two
  // positions.
  candidates.RemoveIf([this](const auto& player) { return team->dispatchPlayers.Contains(player->basicId); });

  playerListPopup = Open<WorldLeaguePlayerChangePopupUI>();
  playerListPopup->listUI->SetCallBack({this, &WorldLeaguePlayerSlot::AddPlayer});
  playerListPopup->listUI->SetCloseBtn(true, {this, &WorldLeaguePlayerSlot::OnClickClose});
  playerListPopup->listUI->SetCardList(candidates, true);
  AudioManager::Instance()->PlayUINormalClk();
}

void WorldLeaguePlayerSlot::OnClickClose() {
  AudioManager::Instance()->PlayUINormalClk();
  playerListPopup->object->Destroy();
}

// A card that is not owned, is already abroad or is too weak is ignored, and the list stays open.
// With RequireOvr 80, a rating of 80 passes and 79 does not. The choice must be stored before
// OnSlotPlayerChange, which redraws from it.
void WorldLeaguePlayerSlot::AddPlayer(Ref<UserPlayerData> player) {
  const bool isStrongEnough = player->OVR() >= Abroad::TeamRow(team->info->TeamId)->RequireOvr;
  if (!player->IsOwn() || player->IsDispatching() || !isStrongEnough) return;
  team->InsertDispatchPlayer(*player, position);
  ui->OnSlotPlayerChange();
  playerListPopup->object->Destroy();
}
