/*
 * Builds the player figures for the lobby and tells their animator how to pose them. Both public
 * creators choose a load type and end in ModelOnShow, which loads the character, sets the card on
 * it and then alters its outfit. SetLobbyCharHand works on a model that exists already and can be
 * called again on the same one.
 */
#include "app/common/LobbyModels.h"

#include <algorithm>

#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "match/character/CharacterManager.h"
#include "model/cards/UserPlayerData.h"

namespace {

Ref<SceneObject> ModelOnShow(const Ref<UserPlayerData>& card, Zez::HomeAway homeAway, int uniformID,
                             CharacterLoadType loadType) {
  const Ref<SceneObject> model = CharacterLoader::LoadCharacter(card->cardPosition, *card, homeAway, uniformID, false);
  const Ref<CharacterManager> character = model->Get<CharacterManager>();
  character->SetCharacter(card, loadType, CharacterLoadType::None);

  // On show, a player is to be recognised. The base layer's poses all follow the hand that bats.
  Dress dress = character->figure->Worn();
  std::erase(dress.parts, "Helmet");
  std::ranges::replace(dress.parts, std::string("Mask"), std::string("MaskUp"));
  dress.leftHanded = CharacterLoader::BatsLeft(*card);
  character->figure->Wear(dress);
  return model;
}

}  // namespace

Ref<SceneObject> Common::CreateLobbyPlayerModel(const Ref<UserPlayerData>& card, Zez::HomeAway homeAway,
                                                int uniformID) {
  return ModelOnShow(card, homeAway, uniformID,
                     card->IsPitcher() ? CharacterLoadType::Pitcher : CharacterLoadType::Batter);
}

Ref<SceneObject> Common::CreateLobbyPlayerHomeModel(const Ref<UserPlayerData>& card, Zez::HomeAway homeAway,
                                                    int uniformID) {
  // Both conditions are needed: a catcher in any other costume is shown with a bat, like other
  // batters.
  const bool inCatchersGear = card->cardPosition == DefencePosition::C && card->oneBody();
  return inCatchersGear ? ModelOnShow(card, homeAway, uniformID, CharacterLoadType::Catcher)
                        : CreateLobbyPlayerModel(card, homeAway, uniformID);
}

void Common::SetLobbyCharHand(const UserPlayerData& card, const Ref<SceneObject>& model) {
  const Ref<Animator> anim = model->Get<Animator>();
  anim->SetBool("ThrowHandLeft", card.throwHand == ThrowHand::Left);
  // Uses the same BatsLeft as ModelOnShow does for the outfit, so that pose and figure agree on
  // the hand.
  anim->SetBool("HitHandLeft", CharacterLoader::BatsLeft(card));
  anim->SetBool("bPitcher", card.IsPitcher());
}
