// The options, and the popups that they open.
#include "app/global/AccountRegion.h"
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "samples/Stage.h"
#include "ui/options/BattingSetPopup.h"
#include "ui/options/CouponPopup.h"
#include "ui/options/CurrencyPopup.h"
#include "ui/options/LanguagePopup.h"
#include "ui/options/OptionPopup.h"
#include "ui/options/PushPopup.h"

SAMPLE(OptionPopup) {
  Stage::StartInLobby(Stage::Account::New);
  UserData::Instance()->record->Data->Win = 10;  // Enough for the batting controls.
  Open<OptionPopup>();
}

SAMPLE(GraphicsOptions) {
  Stage::StartInLobby(Stage::Account::New);
  Open<OptionPopup>()->SetTap(OptionPopup::E_LEFT_TAP::GRAPHIC);
}

SAMPLE(SupportOptions) {
  Stage::StartInLobby(Stage::Account::New);
  AccountRegion::Current().isJapanIP = true;
  Open<OptionPopup>()->SetTap(OptionPopup::E_LEFT_TAP::SUPPORT);
}

SAMPLE(CouponPopup) {
  Stage::StartInLobby(Stage::Account::New);
  Open<CouponPopup>();
}

SAMPLE(CurrencyPopup) {
  Stage::StartInLobby();
  Open<CurrencyPopup>();
}

SAMPLE(LanguagePopup) {
  Stage::StartInLobby(Stage::Account::New);
  Open<LanguagePopup>();
}

SAMPLE(PushPopup) {
  Stage::Start();
  Open<PushPopup>();
}

SAMPLE(BattingSetPopup) {
  Stage::Start();
  Open<BattingSetPopup>()->SetPop({});
}
