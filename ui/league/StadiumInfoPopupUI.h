// A stadium in words and pictures, the bonus of a home, and the way to choose another home.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Label;
class StadiumListUI;
class Texture;

namespace QuintaroTable {
struct StadiumBasic;
}

class StadiumInfoPopupUI : public Screen {
 public:
  void Setting(const QuintaroTable::StadiumBasic& stadium);

 private:
  void Fill(Layout& layout) override;

  void OnClickStadium();

  Ref<StadiumListUI> card;
  Ref<Label> desc, longestLength, homeBuffPer, homeBuffPerXp;
  std::vector<Ref<Texture>> infoTextures;
  Ref<SceneObject> homeBuff;
};
