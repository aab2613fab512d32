// Not called by the game.
// Phone numbers in their international form, and the permission for the address book.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/Action.h"
#include "engine/base/Enum.h"
#include "engine/base/List.h"

struct ContactsRecord {
  std::string Name, Phone;
};

namespace Contacts {

ENUM(ContactsResult, int32_t, PermissionDenied, Error, Success)
using OnContactsInfo = Action<ContactsResult, List<Ref<ContactsRecord>>>;

// "KR" gives "+82"; a code that is unknown, or in lower case, gives "".
std::string GetPrefixFromCountryCode(std::string_view countryCode);
// The player's choice, else that of the carrier's country.
std::string GetDefaultPrefix();
void SetDefaultPrefix(std::string prefix);
std::string getCarrierCountryCode();

// The number may begin with a region's code, or have a "+" of its own; else it gets the default prefix.
std::string NormalizePhoneNum(std::string_view phonenum);

// This platform never reads the address book: with the permission, the result is Error.
void GetContactsInfo(OnContactsInfo onContactsInfo);
void GetContactsInfoSub(OnContactsInfo onContactsInfo);

}  // namespace Contacts
