#include "ui/team/PitcherLineupRender.h"

#include "engine/widgets/Texture.h"
#include "match/character/CharacterManager.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "ui/cards/UIModelView.h"

namespace {

constexpr int SlotOfThePitchers = -8;

}  // namespace

SCREEN(PitcherLineupRender, Screen,
  WIDGETS(modelView)
  SETTINGS(firstStarter, firstReliever, step))

void PitcherLineupRender::InitModels() {
  modelView->Init(SlotOfThePitchers);
  SetActiveModels(false);
}

void PitcherLineupRender::SetActiveModels(bool active) {
  modelView->GetModelViewTrans()->SetActive(active);
  if (active) LineupSet();
}

void PitcherLineupRender::LineupSet() {
  const UserTeamData& team = *UserData::Instance()->team;
  const UserDeckInfo& deck = *team.GetCurrentDeck();
  std::vector<Ref<UserPlayerData>> pitchers;
  std::vector<Vec3> places;
  for (int i = 0; i < std::ssize(deck.pitcherOrderID); ++i) {
    pitchers.push_back(team.GetPlayerData(deck.GetStartPitcherIDFromUIPos(i)));
    places.push_back(firstStarter + step * static_cast<float>(i));
  }
  for (int i = 0; i < std::ssize(deck.pitcherRelayID); ++i) {
    pitchers.push_back(team.GetPlayerData(deck.pitcherRelayID[i]));
    places.push_back(firstReliever + step * static_cast<float>(i));
  }
  modelView->ModelSet(pitchers);
  for (int i = 0; i < std::ssize(places); ++i) {
    modelView->GetModelObj(i)->position = places[i];
    modelView->GetModelObj(i)->Get<CharacterManager>()->SetLobbyAni("Wait");
  }
}

Ref<Picture> PitcherLineupRender::GetTexture() const { return modelView->GetUITexture()->picture; }
