// Gems for a pitcher's rest.
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/Pay.h"
#include "protocol/player/CardGrowthMessages.h"
#include "tables/cards/PitchTables.h"

namespace LocalServer {
namespace {

void RestoreStamina(Call& call, const PitcherBallRecoverReq& request, PitcherBallRecoverRes&) {
  const auto pitcher = call.account->Kept<Collection>()->Find(request.PlayerBasicId).As<Pitcher>();
  if (!pitcher) Refuse(Result::PlayerNotOwned);
  const int32_t missing = StaminaOf(pitcher->BasicId) - pitcher->PitchingCount;
  if (missing <= 0) Refuse(Result::PitchingCountRecoverAlreadyFull);
  Pay(call, Gems(Tables().pitcherBallRecoverTable.PriceOf(+FactsOf(pitcher->BasicId).rarity, pitcher->Level, missing)),
      Result::PitchingCountRecoverInsufficientMoney);
  pitcher->PitchingCount += missing;
}

SERVE(RestoreStamina)

}  // namespace
}  // namespace LocalServer
