/*
 * Shows nine batters, three starters and three relievers, and runs an XP animation for each card
 * that gained. Setting fills the cards and SetCardXp starts the animations, with xpAniCount
 * holding how many still run. While it is above zero a tap goes to Skip; at zero the tap label is
 * shown and a tap destroys the screen. OnDestroy then runs the end action, which carries the
 * caller on.
 */
#include "ui/ending/GameEndPlayerXpEffect.h"

#include "app/common/Cards.h"
#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "model/account/UserData.h"
#include "model/cards/UserPitcherData.h"
#include "model/team/UserTeamData.h"
#include "protocol/economy/DoubleGoldMessages.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "ui/cards/CardUI.h"

namespace {

// All cards gain XP at one rate, so a shorter bar is full sooner.
constexpr float AllStarBarSeconds = 6;
constexpr float FillingDelay = 0.5f;

float BarLength(Rarity rarity) { return static_cast<float>(Tables().playerXpTable.GetMaxXP(+rarity)); }

}  // namespace

SCREEN(GameEndPlayerXpEffect, Screen,
  WIDGETS(BatterCard, StartPitcherCard, RelayPitcherCard, tapLbl)
  EVENTS(OnClickTap))
SCREEN_PATH(GameEndPlayerXpEffect, "UI/Prefabs/ending/XpAcheivePopUpUI")

void GameEndPlayerXpEffect::Place::Fill(Layout& layout) {
  WIDGETS(card, bar)
  OPTIONAL(hitNum)
}

void GameEndPlayerXpEffect::OnCreate() { AudioManager::Instance()->PlaySFX("Sound/FX/Effect_XpGet"); }

void GameEndPlayerXpEffect::OnDestroy() {
  // Taking the action out of its holder lets it run once only. It is not run when the whole
  // application is closing.
  if (!App::Current().IsClosing()) endCallback.Take()();
}

void GameEndPlayerXpEffect::Setting(const ZezGame::DoubleGoldCheckRes& res, Action<> end) {
  endCallback = end;
  const UserTeamData& team = *UserData::Instance()->team;
  for (int i = 0; i < std::ssize(BatterCard); ++i) {
    // The slots follow the enum's order, so slot 0 is C and each next slot is the next position.
    const Ref<UserPlayerData> batter = team.CurrentHitterDefence(DefencePosition(+DefencePosition::C + i));
    SetCardXp(BatterCard[i], batter, res);
    // The order counts from 0, so the batter at index 0 is shown as 1.
    BatterCard[i].hitNum->text = ToText(team.GetCurrentDeck()->GetHitterOrderFromID(batter->basicId) + 1);
  }
  // Comes after the card has been set up, to replace the position it shows. Skip has to do the
  // same.
  BatterCard.back().card->PositionIconSet(Common::GetPositionString(DefencePosition::DH));
  for (int i = 0; i < std::ssize(StartPitcherCard); ++i) {
    SetCardXp(StartPitcherCard[i], team.CurrentStartPitcherFromOrder(i), res);
    SetCardXp(RelayPitcherCard[i], team.CurrentRelayPitcherFromOrder(i), res);
  }
  // If no card gained anything, no AniEnd will come, so the label must be shown here.
  tapLbl->SetActive(xpAniCount == 0);
}

void GameEndPlayerXpEffect::SetCardXp(Place& place, const Ref<UserPlayerData>& player,
                                      const ZezGame::DoubleGoldCheckRes& res) {
  // The card gets a copy, so the new XP written to the account below does not show on it before
  // its animation.
  place.card->Setting(player->Clone());
  // Cards without a gain are listed too, as OnLateFrame sets their bars as well. The pointers stay
  // valid because the places are members in fixed arrays.
  filled.push_back(&place);
  for (const Ref<Zez::PlayerXp>& gain : res.PlayerXps) {
    if (gain->BasicId != player->basicId) continue;
    UserData::Instance()->SetPlayerXp(*gain);
    if (gain->AddXp <= 0) return;
    ++xpAniCount;
    // An AllStar bar takes 6 seconds, and one half as long takes 3.
    const float barSeconds = AllStarBarSeconds * BarLength(player->rarity) / BarLength(Rarity::AllStar);
    const Action<Ref<Zez::PlayerXp>> ended{this, &GameEndPlayerXpEffect::AniEnd};
    return Restart(place.filling, place.card->PlayXpAni(gain, ended, barSeconds, FillingDelay));
  }
}

void GameEndPlayerXpEffect::OnLateFrame() {
  // The large bar has no animation of its own; it copies the card's share on each late frame.
  for (const Place* place : filled) place->bar->SetValue(place->card->ShownXpShare());
}

void GameEndPlayerXpEffect::AniEnd(Ref<Zez::PlayerXp>) {
  if (--xpAniCount == 0) tapLbl->Show();
}

void GameEndPlayerXpEffect::OnClickTap() {
  if (xpAniCount > 0) return Skip();
  object->Destroy();
}

void GameEndPlayerXpEffect::Skip() {
  for (Place* place : filled) {
    // Stopped first, so that no animation cut short here goes on to report its end and take the
    // count below zero.
    place->filling.Stop();
    // The account already holds the gains, so its player data is the final state to jump to.
    place->card->XpAniSkip(UserData::Instance()->team->GetPlayerData(place->card->playerData->basicId));
  }
  BatterCard.back().card->PositionIconSet(Common::GetPositionString(DefencePosition::DH));
  xpAniCount = 0;
  tapLbl->Show();
}
