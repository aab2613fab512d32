/*
 * Reports events and tutorial steps to the server. The two key counts differ only in the flag that
 * CountOnce looks up in the store: one carries a fingerprint of the account, the other is the bare
 * event name. The flag is set before sending, so later calls with it stay silent. The tutorial
 * step is the one report whose answer is used.
 */
#include "app/global/ProgressReports.h"

#include "app/requests/Quintaro2WebClient.h"
#include "engine/device/Device.h"
#include "engine/device/Store.h"
#include "model/account/UserData.h"
#include "net/account/Account.h"
#include "net/native/AssetBundleUtility.h"
#include "protocol/account/SessionMessages.h"
#include "protocol/player/UserSettingMessages.h"

namespace {

void CountOnce(const std::string& flag, const std::string& event) {
  if (Store::Current().GetInt(flag) != 0) return;
  Store::Current().SetInt(flag, 1);
  std::string key = Vastel::AssetBundleUtility::GetPlatformName() + "." + event;
  for (const std::string& counted : {key, key + "." + Device::Current().model}) {
    auto message = New<ZezGame::KeyCountReq>();
    message->Key = counted;
    Quintaro2WebClient::Request(message, false);
  }
}

// The account id signs its holder in, so the store gets only a fingerprint of it: 32 bits of FNV-1a.
std::string Fingerprint(std::string_view accountId) {
  // The bytes are unsigned so that values above 127 change only the low eight bits before the
  // multiplication, which wraps at 32 bits. Flags already stored contain this number, so a
  // different sum would start their counts anew.
  uint32_t hash = 2166136261u;
  for (unsigned char byte : accountId) hash = (hash ^ byte) * 16777619u;
  return std::to_string(hash);
}

}  // namespace

void ProgressReports::RequestKeyCount(const std::string& str) {
  CountOnce(str + Fingerprint(Vastel::Account::GetAccountId()), str);
}

void ProgressReports::RequestKeyCount3(const std::string& str) { CountOnce(str, str); }

void ProgressReports::RequestTutorialStepChange(int8_t step) {
  const auto message = New<ZezGame::TutorialStepChangeReq>();
  message->Step = step;
  auto changed = [](Ref<ZezGame::TutorialStepChangeRes> answer) { UserData::Instance()->TutorialStep = answer->Step; };
  Quintaro2WebClient::Request(message, true, {Nobody, changed});
}
