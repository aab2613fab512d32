// Sends an emoticon. Its bubble comes when the battle server has passed it on.
#pragma once

#include "engine/scene/Screen.h"
#include "tables/economy/ShopTables.h"

class Sprite;

class EmoticonButton : public Screen {
 public:
  // Without one it is hidden.
  void Setting(const Row<QuintaroTable::Emoticon>& emoticon);
  void SetMute(bool mute);

 private:
  void Fill(Layout& layout) override;
  void OnClickSend();

  Ref<Sprite> face;
  Ref<SceneObject> dim;
  int id = 0;
};
