/*
 * Draws one card of the club's team with its owner's name and rank, and a mark if it is the
 * player's own. Both Set overloads build card data from the record and share ShowCard; a batter
 * then gets his number, if the layout has a label for it.
 */
#include "ui/clubleague/ConfrontationLineUpUI.h"

#include "app/common/Cards.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "model/team/ConfrontationTeamManager.h"
#include "tables/SysMessageTable.h"
#include "ui/cards/CardUI.h"

SCREEN(ConfrontationLineUpUI, Screen,
  WIDGETS(card, iconMe, nickName, grades)
  OPTIONAL(numberLb, changeEffObj))

void ConfrontationLineUpUI::Set(const Ref<Zez::UserAndBatter>& batter) {
  const auto data = New<UserBatterData>(*batter);
  ShowCard(batter, data);
  // Follows ShowCard, which sets the card up; the icon is then replaced for a designated hitter
  // only.
  if (ConfrontationTeamManager::GetDefencePosition(*data) == PositionType::DH) {
    card->PositionIconSet(Common::GetPositionString(DefencePosition::DH));
  }
  if (numberLb) numberLb->text = ToText(ConfrontationTeamManager::GetNumber(*batter));
}

void ConfrontationLineUpUI::Set(const Ref<Zez::UserAndPitcher>& pitcher) {
  ShowCard(pitcher, New<UserPitcherData>(*pitcher));
}

// The same card may have another rating by now, because the team has changed its uniform.
void ConfrontationLineUpUI::ShowCard(const Ref<Zez::Player>& record, const Ref<UserPlayerData>& data) {
  // The first card plays no effect, since oldPlayer is still empty.
  if (changeEffObj && oldPlayer && oldPlayer != record) changeEffObj->Reshow();
  oldPlayer = record;
  iconMe->SetActive(data->suid == UserData::Instance()->Suid);
  card->Setting(data);
  card->SetXPEnable(false);
  const bool isStandIn = data->suid == 0;
  nickName->text = isStandIn ? TextOf(SysMessageType::Club_Confrontation_Default) : std::string(data->userNickname);
  SetGrade(grades, isStandIn ? Zez::ClubPositionType::None : data->clubPositionType);
}

void ConfrontationLineUpUI::SetGrade(const std::vector<Ref<SceneObject>>& grades, Zez::ClubPositionType type) {
  // Ranks count from 1 here: a value of 2 lights grades[1] alone, and one outside the list lights
  // nothing.
  for (int i = 0; i < std::ssize(grades); ++i) grades[i]->SetActive(+type == i + 1);
}
