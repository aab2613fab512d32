// Not called by the game: SetInfo.
// The awards that a player has won abroad. No message tells of any.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class Sprite;
class UserPlayerData;

class PlayerInfoLeagueUI : public Screen {
 public:
  void SetInfo(const Ref<UserPlayerData>& card);

 private:
  struct Award {
    void Fill(Layout& layout);

    Ref<Label> Name;
    Ref<Sprite> Icon;
  };

  void Fill(Layout& layout) override;

  std::array<Award, 6> League;
  Ref<UserPlayerData> playerData;
};
