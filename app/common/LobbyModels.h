// The figures of cards that the lobby's screens put on show. Each is a root object with a CharacterManager.
#pragma once

#include "engine/base/Ref.h"
#include "protocol/core/PlayerEnums.h"

class SceneObject;
class UserPlayerData;

namespace Common {

// With a bat, or as a pitcher with a glove.
Ref<SceneObject> CreateLobbyPlayerModel(const Ref<UserPlayerData>& card, Zez::HomeAway homeAway, int uniformID);
// The same, but a catcher in a one-piece costume comes in a catcher's gear.
Ref<SceneObject> CreateLobbyPlayerHomeModel(const Ref<UserPlayerData>& card, Zez::HomeAway homeAway, int uniformID);
// Tells its animator the card's hands and kind, which that forgets whenever it is hidden.
void SetLobbyCharHand(const UserPlayerData& card, const Ref<SceneObject>& model);

}  // namespace Common
