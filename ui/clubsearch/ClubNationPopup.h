// The choice of a club's country. It is free for a club that is founded or looked for; the player's own pays for it.
#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class CurrencyUI;
class NationListUI;

namespace Zez {
struct ClubInfo;
}

namespace ZezGame {
struct ClubEditCountryRes;
}

class ClubNationPopup : public Screen {
 public:
  // Begins at that country, or at the player's. The action hears the code of the chosen one.
  void SetPop(Action<std::string> _CountrySetting, std::string_view country = {});
  // Changes the player's club. `_resetClub` hears what it has become.
  void SetPaidPop(Action<std::string> _CountrySetting, Action<Ref<Zez::ClubInfo>> _resetClub, std::string_view country);

 private:
  void Fill(Layout& layout) override;

  void OnClickSelect();
  void OnClickPay();
  void RcvEditCountry(Ref<ZezGame::ClubEditCountryRes> answer);

  Ref<NationListUI> nationList;
  Ref<SceneObject> btn_Select, btn_Pay;
  Ref<CurrencyUI> price;

  Held<std::string> countrySetting{this};
  Held<Ref<Zez::ClubInfo>> resetClub{this};
};
