// Makes the figure of a card, for the lobby and for a match, and chooses what it wears and carries.
#pragma once

#include "engine/base/Ref.h"
#include "protocol/core/PlayerEnums.h"
#include "tables/CardEnums.h"

class SceneObject;
class UserPlayerData;

// The names of the roles are also those of a player's animation layers.
ENUM(CharacterLoadType, int32_t, Batter, Pitcher, Catcher, Fielder, Runner, BatterRunner, None)

namespace CharacterLoader {

// A root object with a Figure, an Animator and a CharacterManager. It brings all the gear of that position, and shows
// none of it yet. Before a team is founded the uniform is 0, which gives a plain one.
Ref<SceneObject> LoadCharacter(DefencePosition position, const UserPlayerData& player, Zez::HomeAway homeAway,
                               int uniformId, bool shadow);
void SetUniform(const Ref<SceneObject>& model, Zez::HomeAway homeAway, int uniformId);
// Shows the model with that role's share of its gear, on the side of the hand that the role uses.
void Setting(const Ref<SceneObject>& model, CharacterLoadType loadType, const UserPlayerData& player);

// A pitcher is taken to bat with the hand that throws.
bool BatsLeft(const UserPlayerData& player);

}  // namespace CharacterLoader
