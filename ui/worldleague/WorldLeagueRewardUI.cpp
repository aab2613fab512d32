/*
 * Shows what a finished season brought: the rewards for the ratings, the title reward and the
 * cards that won awards. The answer tells what was earned, while the league still holds the
 * promised title reward and the list of sent cards. That list is therefore kept until the screen
 * closes, when OnDestroy empties it.
 */
#include "ui/worldleague/WorldLeagueRewardUI.h"

#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/world/Animator.h"
#include "protocol/league/WorldLeagueMessages.h"
#include "ui/common/CommonItemUI.h"
#include "ui/worldleague/Abroad.h"
#include "ui/worldleague/WorldLeagueResultAwardItem.h"

using Zez::WorldLeagueRewardType;

SCREEN(WorldLeagueRewardUI, Screen,
  WIDGETS(defaultObject, awardObject, ovrRewardItems, champRewardItem, champRewardFail, WorldLeagueResultAwardItems, ani))
SCREEN_PATH(WorldLeagueRewardUI, "UI/Prefabs/worldleague/WorldLeagueReward")

void WorldLeagueRewardUI::OnCreate() { AudioManager::Instance()->PlaySFX("Sound/FX/06_effecf_select"); }

void WorldLeagueRewardUI::OnDestroy() {
  // league is null if Setting never ran.
  if (league) league->info->DispatchPlayers = List<int>::Empty();
  if (const auto lobby = LobbyController::Instance()) lobby->PlayLobbyBGM();
}

void WorldLeagueRewardUI::Setting(const Ref<ZezGame::WorldLeagueCompleteRes>& res) {
  // ShowTitle and ShowAwards read league, so it comes first.
  league = Abroad::League();
  const List<Ref<Zez::Item>>& earned = res->WorldLeagueRewards[WorldLeagueRewardType::Ovr]->Items;
  for (int i = 0; i < std::ssize(ovrRewardItems); ++i) {
    ovrRewardItems[i]->object->SetActive(i < earned.Count());
    if (i < earned.Count()) ovrRewardItems[i]->SetItem(*earned[i]);
  }
  ShowTitle(*res);
  ShowAwards(*res);
  ani->Play("WorldLeageResult_Reward");
}

// The item comes from what was promised, so it is shown after a lost title too, with
// champRewardFail switched on.
void WorldLeagueRewardUI::ShowTitle(const ZezGame::WorldLeagueCompleteRes& res) {
  const auto title = league->info->Rewards.Find(WorldLeagueRewardType::Championship);
  if (!title || title->Item.empty()) return;
  champRewardItem->SetItem(*title->Item[0]);
  champRewardFail->SetActive(!res.WorldLeagueRewards[WorldLeagueRewardType::Championship]->Success);
}

// Only for the player's cards that have won something.
void WorldLeagueRewardUI::ShowAwards(const ZezGame::WorldLeagueCompleteRes& res) {
  const List<int>& sent = league->info->DispatchPlayers;
  bool isAnyUsed = false;
  // Item i belongs to sent card i: if the second of three cards alone has won, item 1 shows and 0
  // and 2 are hidden.
  for (int i = 0; i < std::ssize(WorldLeagueResultAwardItems); ++i) {
    const bool isUsed = i < sent.Count() && std::ranges::any_of(res.AwardPlayers, [&](const auto& award) {
                          return Abroad::IsOwn(*league, *award) && award->BasicId == sent[i];
                        });
    if (isUsed) WorldLeagueResultAwardItems[i]->Setting(res, sent[i]);
    WorldLeagueResultAwardItems[i]->object->SetActive(isUsed);
    isAnyUsed |= isUsed;
  }
  if (isAnyUsed) return;
  // No sent card won an award, so the award part goes and defaultObject moves to the default
  // position.
  awardObject->Hide();
  defaultObject->position = {};
}
