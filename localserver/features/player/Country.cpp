// Changing one's country, which costs more each time.
#include "core/CountriesFlags.h"
#include "localserver/features/player/Profile.h"
#include "protocol/player/ProfileMessages.h"

namespace LocalServer {
namespace {

void ChangeCountry(Call& call, const CountryChangeReq& request, CountryChangeRes& answer) {
  const auto profile = call.account->Kept<Profile>();
  const bool exists = CountriesFlags::countryCodes_NamesMapping().Contains(request.CountryCode);
  // Asking for the country already set is refused too, so that nobody pays for a change that
  // changes nothing.
  if (!exists || request.CountryCode == profile->Country) Refuse(Result::InvalidParameter);

  profile->Country = request.CountryCode;
  // The number of changes so far goes in with the kind of change, because the price rises with it.
  PayForChange(call, PricedChange::Country, profile->CountryChanges, Result::CountryChangeInsufficientPayment);
  answer.ChangeCount = profile->CountryChanges;
}

SERVE(ChangeCountry)

}  // namespace
}  // namespace LocalServer
