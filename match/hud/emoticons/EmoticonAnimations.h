// Where one side speaks: a bubble for each emoticon of its roster, of which the latest shows.
#pragma once

#include <vector>

#include "match/hud/emoticons/EmoticonAnimation.h"
#include "tables/economy/ShopTables.h"

class EmoticonAnimations : public Screen {
 public:
  void Load(const std::vector<Row<QuintaroTable::Emoticon>>& equipped, EmoticonAnimation::ArrowDirection direction);
  // One that is not the roster's only ends what was being said.
  void SetSpeech(int id);

 private:
  struct Bubble {
    Row<QuintaroTable::Emoticon> emoticon;
    Ref<SceneObject> object;
  };

  void OnHide() override;

  std::vector<Bubble> emoticons;
};
