// Trades a ticket for one card of the player's choice.
#pragma once

#include "engine/scene/Screen.h"
#include "ui/inventory/InventoryData.h"

class Label;
class PlayerListUI;
class Texture;
class UIModelView;
class UserPlayerData;

namespace ZezGame {
struct PlayerChoiceTicketUseRes;
}

class InventoryCardSelectPop : public Screen {
 public:
  // Takes a ticket that came by mail: selecting a card reads its mailItem.
  void SetPop(const InventoryData& cardSelectItem);

 private:
  void Fill(Layout& layout) override;

  // Moves the choice and shows it. SetPop also calls it, for the first card.
  void PickPlayer(Ref<UserPlayerData> player);
  void OnClickSelect();
  void RcvPlayerChoiceTicketUse(Ref<ZezGame::PlayerChoiceTicketUseRes> answer);

  Ref<Label> lb_Title, lb_Name;
  Ref<Texture> tx_ItemIcon;
  Ref<PlayerListUI> playerListUI;
  Ref<UIModelView> modelView;

  InventoryData selectItem;
  // The card that OnClickSelect will ask for. Null until one is picked, and then no request is
  // sent.
  Ref<UserPlayerData> targetPlayer;
};
