// The bar at the foot of the home page: five icons with their marks, the way to the challenges, and the way to play.
#pragma once

#include <array>

#include "app/lobby/LobbyController.h"

class LobbyIconBtn;
class Texture;

class BasicBottomUI : public Screen {
 public:
  ENUM_IN_CLASS(E_BottomBtn, int32_t, TEAM, INVENTORY, SHOP, MISSION, CLUB, MAX)

  void PageStateSet(LobbyController::Page page);
  void SetBottomButtonNew(E_BottomBtn btnType, bool newEnable);
  // A hand that points at the play button.
  void SetTutorialEff(bool enable) { tutorialEffObj->SetActive(enable); }

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void ModeButtonSet();
  void LogoUpdate();
  void SuperSevenUpdateUI();
  void TeamManageUpdateUI();
  void InventoryUpdateUI();
  void ShopUpdateUI();
  void ClubUpdateUI();

  void OnClickCrestmark();
  void OnClickChallenge();
  void OnClickBtn(int btnIdx);

  Ref<SceneObject> botParentObj, btn_ChallengeLock, new_ChallengeContents, tutorialEffObj;
  std::array<Ref<LobbyIconBtn>, size_t(E_BottomBtn::MAX)> lobbyIconBtns;
  Ref<SceneObject> shopEventObj, shopMemberShipObj, shopMemberShipRewardObj;
  Ref<Texture> txt_Logo;
};
