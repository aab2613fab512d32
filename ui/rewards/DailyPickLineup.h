// One card on offer in the daily pick.
#pragma once

#include <string_view>

#include "engine/scene/Screen.h"

class CardUI;
class Label;
class Texture;
class UserPlayerData;

class DailyPickLineup : public Screen {
 public:
  // `order` is a batter's place in the batting order, from 0. Without a card the cell is hidden.
  void SetPlayer(const Ref<UserPlayerData>& card, Action<Ref<UserPlayerData>> call, std::string_view nation = {},
                 int order = 0);

  Ref<CardUI> cardUI;

 private:
  void Fill(Layout& layout) override;

  void OnClickCard() { clkEvnet(playerData); }

  Ref<Label> lb_Order;
  Ref<Texture> tx_Nation;

  Ref<UserPlayerData> playerData;
  Action<Ref<UserPlayerData>> clkEvnet;
};
