// The lobby's options, on three tabs. A choice takes effect at once and is kept on the phone.
#pragma once

#include <string>

#include "engine/scene/Screen.h"
#include "ui/options/OnOff.h"

class CustomToggleTap;
class Label;

class OptionPopup : public Screen {
 public:
  enum class E_LEFT_TAP { NORMAL, GRAPHIC, SUPPORT };

  // It opens on the first.
  void SetTap(E_LEFT_TAP tap);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void LeftTapClk(int idx);

  void NormalTapUpdate();
  void OperationUpdate();
  void MusicClk();
  void SoundClk();
  void VibrationClk();
  void OperationClk();
  void CouponClk();
  void LanguageClk();
  void PushClk();

  void GraphicTapUpdate();
  void GraphicTapClk(int idx);
  void FrameTapClk(int idx);

  void SupportTapUpdate();
  void SupportClk();
  void TOUClk();
  void InformationClk();
  void CommunityClk();
  void IDCopyClk();
  void TutorialClk();
  void CurrencyClk();
  void SocialPageClk(std::string setting);

  // Linking and deleting the account (OptionPopupAccount.cpp).
  void LinkUpdate();
  void FaceBookClk();
  void GoogleClk();
  void AppleClk();
  void DeleteAccountClk();

  Ref<CustomToggleTap> leftTap, graphicsTap, frameTap;
  OnOff faceBookLinked, googleLinked, appleLinked;
  OnOff musicOnOff, soundOnOff, vibrationOnOff, operationOnOff;
  Ref<SceneObject> operationObj, currencyObj;
  Ref<Label> lb_ID, lb_Ver;

  std::string myID;
};
