// An announcement: a picture under a heading, perhaps with a way to what it announces. When one closes, the next in the
// queue opens.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class Texture;
class UserEventPopupData;

class EventPopupUI : public Screen {
 public:
  // The first in the queue, if there is one.
  static void ShowNext();

 private:
  void Fill(Layout& layout) override;
  void OnDestroy() override;

  void Setting(const Ref<UserEventPopupData>& event);
  Sequence Co_ShowPicture();
  void OnClickDisable();
  void OnClickGo();

  Ref<SceneObject> btnGo, disableChecked;
  Ref<Texture> texture;
  Ref<Label> lb_Title;

  Ref<UserEventPopupData> data;
  bool goLink = false;  // Whoever follows a link is shown no more.
};
