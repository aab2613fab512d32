// Chooses the game's language. Another one leads to the title, where the tables are read anew.
#pragma once

#include "engine/scene/Screen.h"

class CustomToggleTap;

namespace ZezGame {
struct LanguageSetReq;
struct LanguageSetRes;
}  // namespace ZezGame

class LanguagePopup : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void OnClickOK();
  void LanguageChange(Ref<ZezGame::LanguageSetReq> request, Ref<ZezGame::LanguageSetRes>);

  Ref<CustomToggleTap> languageTap;  // In the order of LanguageSettings::LanguageList.
};
