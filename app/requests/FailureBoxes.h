// What the player is told when the game server refuses, closes or stays silent. Quintaro2WebClient opens these.
#pragma once

#include "engine/base/Action.h"
#include "protocol/core/Protocol.h"
#include "tables/SysMessageType.h"

class SceneObject;

namespace FailureBoxes {

// For an answer that is not OK. Some results end the application, and some change what is known of the club.
void ShowRefusal(const ZezGame::ProtocolRes& answer);
Ref<SceneObject> ShowMaintenance();
// `closed` runs however the box goes away.
Ref<SceneObject> ShowNoConnection(SysMessageType text, Action<> closed);

// It can be read before the tables are loaded, too.
std::string NoConnectionText(SysMessageType text);

}  // namespace FailureBoxes
