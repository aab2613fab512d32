// A place of the line-up on the team's page: the card of who has it, and a flash when somebody else takes it.
#pragma once

#include <string>

#include "engine/scene/Screen.h"

class CardUI;
class UserPlayerData;

class PlayerLineUpCard : public Screen {
 public:
  // Only with `effectSet` a change of player is shown.
  virtual void SetData(const Ref<UserPlayerData>& player, bool effectSet);
  // In place of the card's own position.
  void SetPositionIcon(std::string text);

 protected:
  void Fill(Layout& layout) override;

 private:
  Ref<CardUI> cardUI;
  Ref<SceneObject> changeEffObj;
  int beforePlayerId = -1;  // Who was shown, or came in, last.
};
