// The base of the shows for how a card has grown: its player, what came of it, and the stats before and after.
//
// Its layout names the animation's states for a batter and a pitcher, and then, where a try can fail, for a batter's
// and a pitcher's failure.
#pragma once

#include <string>
#include <vector>

#include "ui/cards/CardShow.h"

class CardUpStatListUI;
class Label;
class NumberUI;
class UIModelView;
class UserPlayerData;

class GrowthFlow : public CardShow {
 public:
  void SetPopUp(const Ref<UserPlayerData>& before, const Ref<UserPlayerData>& after, bool success = true);

 protected:
  void Fill(Layout& layout) override;
  // Fills what only this show has.
  virtual void Present() = 0;
  void Animate(float progress) override;
  void DoSkipped() override { ResultSoundCall(); }
  void ResultSoundCall();
  // The list for its kind of card.
  const Ref<CardUpStatListUI>& StatList() const;

  Ref<UserPlayerData> beforePlayer, upPlayer;
  bool resultSuccess = true;

 private:
  Ref<Label> lb_CardName;
  Ref<UIModelView> modelView;
  Ref<CardUpStatListUI> batterStatUI, pitcherStatUI;
  Ref<NumberUI> ovrNumber;
  Ref<SceneObject> upIconObj;
  std::vector<std::string> stateNames;
  std::string successSound = "Sound/FX/Effect_TranscendenceSuccessResult";
};
