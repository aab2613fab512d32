/*
 * Starts the card music when its object is created, and on destruction gives way to the lobby's
 * unless app or scenes are ending.
 */
#include "ui/cards/CardMusic.h"

#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "engine/scene/Scenes.h"

KNOWN_TO_LAYOUTS(CardMusic)

void CardMusic::OnCreate() { AudioManager::Instance()->PlayBGM("Sound/BGM/KX_BGM_09"); }

void CardMusic::OnDestroy() {
  if (App::Current().IsClosing() || Scenes::Current().IsEnding()) return;
  if (const Ref<LobbyController> lobby = LobbyController::Instance()) lobby->PlayLobbyBGM();
}
