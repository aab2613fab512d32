// A position that a team abroad needs, and the card that is to fill it. A tap lists whom the player can spare.
#pragma once

#include "engine/scene/Screen.h"
#include "tables/CardEnums.h"

class CardUI;
class Label;
class Sprite;
class UserPlayerData;
class WorldLeagueInfoUI;
class WorldLeaguePlayerChangePopupUI;
class WorldLeagueTeamData;

class WorldLeaguePlayerSlot : public Screen {
 public:
  void Setting(const Ref<WorldLeagueTeamData>& shown, const Ref<WorldLeagueInfoUI>& screen, PositionType needed);

 private:
  void Fill(Layout& layout) override;

  void OnClickSlot();
  void OnClickClose();
  void AddPlayer(Ref<UserPlayerData> player);
  // Whose position it is in the player's own line-up.
  Ref<UserPlayerData> Counterpart() const;

  Ref<CardUI> card;
  Ref<Sprite> def;
  Ref<Label> ovr;
  Ref<SceneObject> ovrObject;

  Ref<WorldLeagueInfoUI> ui;
  Ref<WorldLeagueTeamData> team;
  PositionType position{};
  Ref<WorldLeaguePlayerChangePopupUI> playerListPopup;
};
