/*
 * Presents a new card, at first as a copy with a count of zero, and swaps in the real one at
 * ChangeEvent, which comes from the animation or from a skip. SetFlow must set currentPlayer
 * before anything else, because Animate chooses the state by its rarity and by pitcher or batter.
 */
#include "ui/cards/CharGetFlow.h"

#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/world/Animator.h"
#include "match/character/CharacterManager.h"
#include "model/cards/UserPlayerData.h"
#include "ui/cards/CardAboutUI.h"
#include "ui/cards/CardUI.h"
#include "ui/cards/UIModelView.h"

SCREEN(CharGetFlow, CardShow,
  WIDGETS(playerCard, modelView, about)
  EVENTS(ChangeEvent))
SCREEN_PATH(CharGetFlow, "UI/Prefabs/cards/CharGet")

Ref<CharGetFlow> CharGetFlow::Present(const UserPlayerData& card, Action<> closed) {
  const Ref<UserPlayerData> before = card.Clone();
  before->count = 0;
  const Ref<CharGetFlow> flow = Open<CharGetFlow>({.closed = std::move(closed)});
  flow->SetFlow(*before, card);
  return flow;
}

void CharGetFlow::SetFlow(const UserPlayerData& before, const UserPlayerData& current) {
  currentPlayer = current.CloneInBaseCostume();
  Animate(0);  // First, since it brings the way out.
  playerCard->Setting(before.CloneInBaseCostume());
  playerCard->SetXPEnable(false);
  about->Setting(*currentPlayer);
  modelView->Init(UIModelView::E_DEPTH::DEPTH1);
  modelView->ModelSet(currentPlayer);
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_CardLevelUp");
}

void CharGetFlow::Animate(float progress) {
  // A skip replays the same state from 0.9, where the first call starts it at 0.
  animator->Play(Format("CharGet_{0}_{1}", currentPlayer->rarity, currentPlayer->IsPitcher() ? "P" : "B"), 0, progress);
}

void CharGetFlow::ChangeEvent() {
  const Ref<CharacterManager> character = modelView->GetCharacterManager();
  character->SetParam("StayType", 1);
  character->SetLobbyAni("Stay");
  // Replaces the earlier copy on the card. The XP bar stays off, since Setting does not touch it.
  playerCard->Setting(currentPlayer);
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_CardLevelUpComplete");
}
