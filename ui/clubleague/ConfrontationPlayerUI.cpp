/*
 * Shows a roster place as a thumbnail with its rarity and owner. Both Set overloads turn the
 * record into card data and share ShowPlayer.
 */
#include "ui/clubleague/ConfrontationPlayerUI.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"

SCREEN(ConfrontationPlayerUI, Screen, WIDGETS(thumnail, defaultIcon, settingIcon, grades, nickName, iconMe))

void ConfrontationPlayerUI::Set(const Ref<Zez::UserAndBatter>& batter) { ShowPlayer(*New<UserBatterData>(*batter)); }

void ConfrontationPlayerUI::Set(const Ref<Zez::UserAndPitcher>& pitcher) {
  ShowPlayer(*New<UserPitcherData>(*pitcher));
}

void ConfrontationPlayerUI::ShowPlayer(const UserPlayerData& player) {
  thumnail->Load("Texture/CardThumbnail/" + player.playerTexture);
  defaultIcon->SetActive(player.suid == 0);
  settingIcon->SetActive(player.suid != 0);
  if (player.suid != 0) nickName->text = player.userNickname;
  iconMe->SetActive(player.suid == UserData::Instance()->Suid);
  SetRarity(player.rarity);
}

void ConfrontationPlayerUI::SetRarity(Rarity rarity) {
  // Rarity counts from 1 here, so a value of 3 lights grades[2] alone, and one past the list
  // lights nothing.
  for (int i = 0; i < std::ssize(grades); ++i) grades[i]->SetActive(+rarity == i + 1);
}
