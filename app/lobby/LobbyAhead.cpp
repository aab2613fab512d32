// While a page rests, what it may lead to is painted.
#include "app/lobby/LobbyController.h"
#include "engine/paint/Picture.h"
#include "engine/render/Renderer.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "ui/cards/CardUI.h"

// The club button for who leaves his club, the home page's ballpark, the line-up, and the player's other cards.
void LobbyController::PaintAhead() {
  const UserTeamData& team = *UserData::Instance()->team;
  const Ref<UserDeckInfo> deck = team.GetCurrentDeck();
  std::vector<std::string> pictures{"Icon_Banner"}, others;
  if (park->picture) pictures.push_back(park->picture->name);
  for (const Ref<UserPlayerData>& card : team.AllPlayers()) {
    if (!card->IsOwn()) continue;
    const bool plays = deck && deck->IsEquippedPlayer(card->basicId, card->GetPlayerType());
    std::ranges::copy(CardUI::PicturesOf(*card), std::back_inserter(plays ? pictures : others));
  }
  std::ranges::move(others, std::back_inserter(pictures));
  Renderer::PaintAhead(std::move(pictures));
}
