/*
 * Shows one emoticon with its name and replays its animation and sound. Setting builds the
 * emoticon from its table row and then starts the coroutine, whose loop has no end of its own.
 */
#include "ui/profile/UserEmoticonPopupUI.h"

#include "core/AudioManager.h"
#include "core/settings/ResourceManager.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "match/hud/emoticons/EmoticonAnimation.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/economy/ShopTables.h"

namespace {

constexpr float SecondsBeforeTheFirst = 0.2f, SecondsBetween = 2.5f;

}  // namespace

SCREEN(UserEmoticonPopupUI, Screen, WIDGETS(emoticonName, emoticonParents))
SCREEN_PATH(UserEmoticonPopupUI, "UI/Prefabs/profile/EmoticonItemPopUpUI")

void UserEmoticonPopupUI::Setting(int id) {
  const auto row = Tables().emoticonTable[id];
  emoticonName->text = TextOf(row->EmoticonName);
  const auto bubble = ResourceManager::LoadResource<Template>("UI/Prefabs/Emoticon/" + row->PrefabName);
  const auto speaker = Make<EmoticonAnimation>(bubble, emoticonParents);
  speaker->Setting(EmoticonAnimation::ArrowDirection::Bottom);
  emoticon = speaker->object;
  // Kept hidden until the first pass of Co_Play, so it does not appear ahead of its sound during
  // the first 0.2 seconds.
  emoticon->Hide();
  Start(Co_Play("Sound/FX/" + row->Sound));
}

Sequence UserEmoticonPopupUI::Co_Play(std::string sound) {
  co_await Seconds(SecondsBeforeTheFirst);
  while (true) {
    // From the second pass on the emoticon is still shown, so it is hidden first to make Show a
    // fresh start.
    emoticon->Hide();
    emoticon->Show();
    AudioManager::Instance()->PlaySFX(sound);
    co_await Seconds(SecondsBetween);
  }
}
