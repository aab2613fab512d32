/*
 * Holds the id of one emoticon and sends it to the battle server on a click. Muting only switches
 * the dim object.
 */
#include "match/hud/emoticons/EmoticonButton.h"

#include "app/global/LiveBattle.h"
#include "engine/widgets/Sprite.h"
#include "match/control/ITcpClient.h"

SCREEN(EmoticonButton, Screen, WIDGETS(face, dim) EVENTS(OnClickSend))

void EmoticonButton::Setting(const Row<QuintaroTable::Emoticon>& emoticon) {
  object->SetActive(bool(emoticon));
  if (!emoticon) return;
  id = emoticon->EmoticonId;
  face->image = std::string(emoticon->BtnName);
}

void EmoticonButton::SetMute(bool mute) { dim->SetActive(mute); }

void EmoticonButton::OnClickSend() {
  // Without a client, a click does nothing.
  if (const Ref<ITcpClient>& client = LiveBattle::Current().tcpClient) client->SendEmoticon(id);
}
