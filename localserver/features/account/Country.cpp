// Changing one's country, which costs more each time.
#include "localserver/features/account/Country.h"

#include "core/CountriesFlags.h"
#include "localserver/Feature.h"
#include "localserver/rules/Pay.h"
#include "protocol/player/ProfileMessages.h"
#include "tables/TableManager.h"
#include "tables/cards/StatusTables.h"

namespace LocalServer {
namespace {

constexpr int CountryResetType = 2;

void ChangeCountry(Call& call, const CountryChangeReq& request, CountryChangeRes& answer) {
  const auto nation = call.account->Kept<Nation>();
  const bool exists = CountriesFlags::countryCodes_NamesMapping().Contains(request.CountryCode);
  // The present country is refused too, so nobody pays for a change that changes nothing.
  if (!exists || request.CountryCode == nation->Code) Refuse(Result::InvalidParameter);

  nation->Code = request.CountryCode;
  // Raised before the price is looked up: the first change takes ChangeCount from 0 to 1 and costs
  // what the table asks for 1, the second what it asks for 2.
  answer.ChangeCount = ++nation->ChangeCount;
  const auto cost = Tables().resetCostTable.GetResetData(CountryResetType, nation->ChangeCount);
  Pay(call, PriceType(cost->PriceType), cost->PriceValue, Result::CountryChangeInsufficientPayment);
}

SERVE(ChangeCountry)

}  // namespace
}  // namespace LocalServer
