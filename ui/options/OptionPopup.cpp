/*
 * Runs the three tabs of the options. Each tab has an update method that draws it from the saved
 * settings, and LeftTapClk() picks the one to run. The click handlers save a new value, apply it
 * where that is needed, and redraw what depends on it. Other buttons open a popup or a help page
 * and change nothing here themselves.
 */
#include "ui/options/OptionPopup.h"

#include "app/common/Graphics.h"
#include "app/common/HelpPages.h"
#include "app/global/AccountRegion.h"
#include "app/global/Addresses.h"
#include "app/global/PhoneDialogs.h"
#include "app/lobby/EnterMatch.h"
#include "core/AudioManager.h"
#include "core/common/UserIds.h"
#include "core/settings/SaveData.h"
#include "core/settings/Settings.h"
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/base/Format.h"
#include "engine/device/phone/Clipboard.h"
#include "engine/device/phone/System.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "services/help/Help.h"
#include "services/phone/Toast.h"
#include "tables/ConstantTable.h"
#include "tables/SysMessageTable.h"
#include "ui/options/BattingSetPopup.h"
#include "ui/options/CouponPopup.h"
#include "ui/options/CurrencyPopup.h"
#include "ui/options/LanguagePopup.h"
#include "ui/options/PushPopup.h"
#include "ui/title/QuintaroDialogController.h"

using Vastel::Help::HelpItem;

namespace {

constexpr int IdGroup = 4;  // Characters between dashes.

// Returns the opened popup, so that the caller can still set it up, as OperationClk() does with
// SetPop().
template <class Popup>
Ref<Popup> OpenWithClick() {
  AudioManager::Instance()->PlayUINormalClk();
  return Open<Popup>();
}

void ShowHelpWithClick(HelpItem item) {
  AudioManager::Instance()->PlayUINormalClk();
  Common::ShowHelp(item);
}

}  // namespace

SCREEN(OptionPopup, Screen,
  WIDGETS(leftTap, graphicsTap, frameTap, faceBookLinked, googleLinked, appleLinked)
  WIDGETS(musicOnOff, soundOnOff, vibrationOnOff, operationOnOff, operationObj, currencyObj, lb_ID, lb_Ver)
  EVENTS(MusicClk, SoundClk, VibrationClk, OperationClk, CouponClk, LanguageClk, PushClk)
  EVENTS(SupportClk, TOUClk, InformationClk, CommunityClk, IDCopyClk, TutorialClk, CurrencyClk, SocialPageClk)
  EVENTS(FaceBookClk, GoogleClk, AppleClk, DeleteAccountClk))
SCREEN_PATH(OptionPopup, "UI/Prefabs/options/OptionPopupUI")

void OptionPopup::OnCreate() {
  // The toggles get their handlers before SetTap() below chooses the first tab.
  leftTap->Init({this, &OptionPopup::LeftTapClk});
  graphicsTap->Init({this, &OptionPopup::GraphicTapClk});
  frameTap->Init({this, &OptionPopup::FrameTapClk});
  lb_Ver->text = *Addresses::version;
  SetTap(E_LEFT_TAP::NORMAL);
}

void OptionPopup::SetTap(E_LEFT_TAP tap) { leftTap->SetTap(int(tap)); }

void OptionPopup::LeftTapClk(int idx) {
  // The index is the enum's value: 0 is NORMAL, 1 GRAPHIC and 2 SUPPORT. Changing the order of the
  // enum alone would open the wrong tab.
  switch (E_LEFT_TAP(idx)) {
    case E_LEFT_TAP::NORMAL: return NormalTapUpdate();
    case E_LEFT_TAP::GRAPHIC: return GraphicTapUpdate();
    case E_LEFT_TAP::SUPPORT: return SupportTapUpdate();
  }
}

// General.

void OptionPopup::NormalTapUpdate() {
  const Ref<SaveData> settings = SaveData::Instance();
  // The volumes serve as switches here, on or off, and MusicClk() and SoundClk() flip them with a
  // plain "!".
  ShowOnOff(musicOnOff, settings->BGMVolume());
  ShowOnOff(soundOnOff, settings->SFXVolume());
  ShowOnOff(vibrationOnOff, settings->Vibration());
  OperationUpdate();
  LinkUpdate();
}

// The two controls differ only in the power swing, so there is nothing to choose before that has opened.
void OptionPopup::OperationUpdate() {
  // The limit itself counts as open: if it were 5, the row would be hidden at 4 games and shown at
  // 5.
  operationObj->SetActive(UserData::Instance()->record->GameCount() >= ConstantTable::Values().PowerBattingOpen);
  // TOUCHDRAG has the "on" look, and any other type the "off" look.
  ShowOnOff(operationOnOff, SaveData::Instance()->Operation() == E_OPERATIONTYPE::TOUCHDRAG);
}

void OptionPopup::MusicClk() {
  SaveData::Instance()->SetBGMVolume(!SaveData::Instance()->BGMVolume());
  // Comes after the save, so that the music is started under the new setting and not the old one.
  AudioManager::Instance()->LastBGMPlay();
  AudioManager::Instance()->PlayUINormalClk();
  NormalTapUpdate();
}

void OptionPopup::SoundClk() {
  SaveData::Instance()->SetSFXVolume(!SaveData::Instance()->SFXVolume());
  // The click, too, is played after the switch has been flipped.
  AudioManager::Instance()->PlayUINormalClk();
  NormalTapUpdate();
}

void OptionPopup::VibrationClk() {
  AudioManager::Instance()->PlayUINormalClk();
  SaveData::Instance()->SetVibration(!SaveData::Instance()->Vibration());
  // Reads the value just saved, so the phone shakes as a sample only when the switch has been
  // turned on.
  if (SaveData::Instance()->Vibration()) Phone::System::Current().Vibrate(Phone::Impact::Heavy);
  NormalTapUpdate();
}

// BattingSetPopup calls OperationUpdate() after it has saved, so this row shows the new choice.
// Closing that popup without OK changes nothing.
void OptionPopup::OperationClk() { OpenWithClick<BattingSetPopup>()->SetPop({this, &OptionPopup::OperationUpdate}); }
void OptionPopup::CouponClk() { OpenWithClick<CouponPopup>(); }
void OptionPopup::LanguageClk() { OpenWithClick<LanguagePopup>(); }
void OptionPopup::PushClk() { OpenWithClick<PushPopup>(); }

// Graphics.

void OptionPopup::GraphicTapUpdate() {
  const GraphicsOption quality = SaveData::Instance()->Graphic();
  graphicsTap->SetTap(+quality, quality != GraphicsOption::None);
  frameTap->SetTap(+SaveData::Instance()->GameFrame());
}

void OptionPopup::GraphicTapClk(int idx) {
  SaveData::Instance()->SetGraphic(GraphicsOption(idx));
  // Saving alone would leave the picture as it is, and applying alone would not keep the choice.
  Common::SettingQuality(GraphicsOption(idx));
  UserData::GraphicsOptionDisplay.Set(true);
}

void OptionPopup::FrameTapClk(int idx) {
  SaveData::Instance()->SetGameFrame(FrameOption(idx));
  // The frame rate, like the quality, is both saved and applied at once.
  Common::SetTargetFrameRate(FrameOption(idx));
}

// Support.

void OptionPopup::SupportTapUpdate() {
  // Kept as a member because IDCopyClk() copies this bare text, while the label sets it into a
  // sentence of the message table.
  myID = Common::SuidToString(UserData::Instance()->Suid, IdGroup);
  lb_ID->text = Format(TextOf(SysMessageType::Option_Support_ID), myID);
  // The split of the wallet is offered by the region of the player's address, not by the chosen
  // language.
  currencyObj->SetActive(AccountRegion::Current().isJapanIP);
}

void OptionPopup::SupportClk() { ShowHelpWithClick(HelpItem::ZendeskMain); }
void OptionPopup::TOUClk() { ShowHelpWithClick(HelpItem::ZendeskTermsOfService); }
void OptionPopup::InformationClk() { ShowHelpWithClick(HelpItem::ZendeskPrivacyPolicy); }
void OptionPopup::CommunityClk() {
  AudioManager::Instance()->PlayUINormalClk();
  // This page is found by an address from the settings and not by a HelpItem, so it does not go
  // through ShowHelpWithClick().
  PhoneDialogs::Current().dialogController->ShowHelpWebview(Settings::Get("communityUrl"), HelpItem::None);
}

void OptionPopup::IDCopyClk() {
  AudioManager::Instance()->PlayUINormalClk();
  Phone::Clipboard::Current().Write(myID);
  Vastel::Toast::ShowToast(TextOf(SysMessageType::Option_Support_ID_Copy_Complete));
}

void OptionPopup::TutorialClk() {
  AudioManager::Instance()->PlayUINormalClk();
  EnterTutorial();
}

void OptionPopup::CurrencyClk() { OpenWithClick<CurrencyPopup>(); }
// The parameter names a setting that holds the address, so one handler can serve several buttons.
void OptionPopup::SocialPageClk(std::string setting) { Vastel::Help::OpenBrowserDirect(Settings::Get(setting)); }
