/*
 * Turns phone numbers into international form with a table of calling codes and a default prefix.
 * The prefix is held in memory for the app and, if set by the player, in the store as well.
 */
#include "services/social/Contacts.h"

#include "engine/base/Strings.h"
#include "engine/device/Store.h"
#include "engine/device/phone/Permissions.h"
#include "net/native/NativeModule.h"

namespace Contacts {
namespace {

constexpr char PrefixKey[] = "DefaultPhonePrefix";
constexpr char ReadContacts[] = "android.permission.READ_CONTACTS";

constexpr std::pair<std::string_view, int> CallingCodes[] = {
#include "services/social/CallingCodes.inc"
};

PerApp<std::string> defaultPrefix;

}  // namespace

std::string GetPrefixFromCountryCode(std::string_view countryCode) {
  for (auto [region, code] : CallingCodes) {
    if (region == countryCode) return "+" + std::to_string(code);
  }
  return {};
}

// Tries memory, then the store, then the carrier's country. The carrier's prefix is kept in memory
// but not stored, and while the result is empty each call tries again.
std::string GetDefaultPrefix() {
  if (defaultPrefix->empty()) *defaultPrefix = Store::Current().GetText(PrefixKey);
  if (defaultPrefix->empty()) *defaultPrefix = GetPrefixFromCountryCode(getCarrierCountryCode());
  return *defaultPrefix;
}

void SetDefaultPrefix(std::string prefix) {
  *defaultPrefix = prefix;
  Store::Current().SetText(PrefixKey, std::move(prefix));
  Store::Current().Save();
}

std::string getCarrierCountryCode() {
  Phone::NativeValue code = Vastel::NativeModule::Call(Vastel::NativeModule::DownloadPlugin, "getCarrierCountryCode");
  return std::holds_alternative<std::monostate>(code) ? "" : code.As<std::string>();
}

// With "KR010-1234-5678" the region gives "+82", the signs go, and one leading zero is dropped:
// "+821012345678". A number with its own "+" keeps it and gets no prefix. If no prefix is found at
// all, the leading zero stays.
std::string NormalizePhoneNum(std::string_view phonenum) {
  std::string prefix = GetPrefixFromCountryCode(ToUpper(phonenum.substr(0, 2)));
  std::string number(prefix.empty() ? phonenum : phonenum.substr(2));
  if (prefix.empty()) prefix = GetDefaultPrefix();

  std::erase_if(number, [](char c) { return c == '(' || c == ')' || c == '-' || c == ' '; });
  if (prefix.empty()) return number;
  if (number.starts_with('0')) number.erase(0, 1);
  return Contains(number, "+") ? number : prefix + number;
}

// Asks for the permission if it is lacking. The callback runs on either answer, with an empty
// result.
void GetContactsInfo(OnContactsInfo onContactsInfo) {
  if (Phone::Permissions::Current().IsGranted(ReadContacts)) return GetContactsInfoSub(onContactsInfo);
  auto answered = [onContactsInfo](Phone::Permission answer) {
    if (answer == Phone::Permission::Granted) return GetContactsInfoSub(onContactsInfo);
    onContactsInfo(ContactsResult::PermissionDenied, {});
  };
  Phone::Permissions::Current().Request(ReadContacts, {Nobody, answered});
}

void GetContactsInfoSub(OnContactsInfo onContactsInfo) { onContactsInfo(ContactsResult::Error, {}); }

}  // namespace Contacts
