// The banner with the server's notice and its countdown. The UI manager has the one there is.
#pragma once

#include "engine/scene/Screen.h"
#include "protocol/account/SessionMessages.h"

class Label;
class RemainTime;
class Tween;

class UINotice : public Screen {
 public:
  // For every keep-alive answer. A notice shows once, and only while it has time left.
  void SetNotice(const Ref<ZezGame::AliveRes>& res);
  bool CurrentNoticeExist(const Ref<ZezGame::AliveRes>& res) const;
  void NoticeSetActive(bool active);

 private:
  void Fill(Layout& layout) override;

  void CloseClk() { object->Hide(); }

  Ref<SceneObject> normalObj, emergencyObj, btn_Close;
  Ref<Label> lb_Normal_Title, lb_Emergency_Title, lb_Message, lb_Time;
  Ref<Tween> scaleTween;

  Ref<ZezGame::AliveRes> aliveRes;
  Ref<RemainTime> remainTime;
  Running timeSequence;
};
