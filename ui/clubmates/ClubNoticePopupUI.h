// Where a leader writes the club's notice.
#pragma once

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class Button;
class InputField;
class Label;

namespace ZezGame {
struct ClubNoticeEditReq;
struct ClubNoticeEditRes;
}  // namespace ZezGame

class ClubNoticePopupUI : public Screen {
 public:
  // The callback hears of the new notice.
  void Setting(const std::string& notice, Action<std::string> newCallback);

 private:
  void Fill(Layout& layout) override;
  void OnLateFrame() override;

  void OnClickOk();
  void ChangeCallback(Ref<ZezGame::ClubNoticeEditReq> request, Ref<ZezGame::ClubNoticeEditRes> answer);

  Ref<InputField> input;
  Ref<Label> countLabel;
  Ref<Button> okBtn;
  Held<std::string> callback{this};
};
