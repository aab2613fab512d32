// The best managers of a country.
#pragma once

#include <string>

#include "engine/scene/Screen.h"

class Label;
class PhotoUI;
class RankListUI;

namespace ZezGame {
struct NationalUserListGetRes;
}

class NationPlayerPopup : public Screen {
 public:
  // The country is a code by which both the flag and the shown name are looked up, not a name
  // ready for display.
  void Init(const ZezGame::NationalUserListGetRes& answer, const std::string& country);

 private:
  void Fill(Layout& layout) override;

  Ref<PhotoUI> photoUI;
  Ref<Label> lb_Nation;
  Ref<RankListUI> list;
};
