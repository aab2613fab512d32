// What the title, a match or a link leaves for the lobby to open.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Map.h"

class UserEventPopupData;

// What the home page opens when it is next entered.
ENUM(HomeEnterPopup, int32_t, None, OpeningMission, ClubBattle, Max)
ENUM(HomeEnterPage, int32_t, None, Shop_Gold, Shop_Gem, Shop_Box, Shop_Uniform, Shop_Pack, Shop_Default, Max)

struct LobbyHandover {
  struct NextPopup {
    std::string path;
    bool back = true;  // With a cover behind it.
  };

  static LobbyHandover& Current();

  std::vector<Ref<UserEventPopupData>> eventPopupDatas;
  HomeEnterPopup homeEnterPopup = HomeEnterPopup::None;
  HomeEnterPage homeEnterPage = HomeEnterPage::None;
  std::vector<NextPopup> nextPopups;  // Opened after the next change of page.
  std::string dynamicLinkUrl;         // A link that nobody has acted on yet.
  Map<std::string, std::string> dynamicLinkParameters;
};
