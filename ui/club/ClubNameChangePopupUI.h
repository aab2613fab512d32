// A new name for the club.
#pragma once

#include <string>

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

// Holds what the popup needs between opening and the server's answer: the name to compare with and
// the callback that takes the new club record.
class Button;
class CurrencyDcUI;
class InputField;

namespace Zez {
struct ClubInfo;
}

namespace ZezGame {
struct ClubNameChangeRes;
}

class ClubNameChangePopupUI : public Screen {
 public:
  void Setting(std::string _beforeName, Action<Ref<Zez::ClubInfo>> _resetClub);

 private:
  void Fill(Layout& layout) override;
  void OnFrame() override;

  void OnClickChange();
  void RcvNameChange(Ref<ZezGame::ClubNameChangeRes> answer);

  Ref<InputField> inputName;
  Ref<Button> changeBtn;
  Ref<CurrencyDcUI> cost;

  // The name as it was on opening; the button stays off while the field matches it.
  std::string beforeName;
  Held<Ref<Zez::ClubInfo>> resetClub{this};
};
