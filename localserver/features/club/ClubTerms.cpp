/*
 * Tests the name, country, entry terms and texts given to a club. Each check stands alone, stores
 * nothing and returns normally when the value is allowed; otherwise it ends in Refuse, so callers
 * can run the checks before they change or charge anything.
 */
#include "localserver/features/club/ClubTerms.h"

#include "core/CountriesFlags.h"
#include "core/common/Names.h"
#include "engine/base/Strings.h"
#include "localserver/rules/Texts.h"
#include "tables/modes/ClassTables.h"

namespace LocalServer {
namespace {

constexpr int ShortestClubName = 2, LongestClubName = 12, LongestClubText = 255;
constexpr int TrophyLimitStep = 100;

}  // namespace

void CheckClubName(const std::string& name) {
  if (HasBlank(name)) Refuse(Result::ClubNameContainsBlank);
  if (!Common::CanBeAName(name) || !IsReadable(name, ShortestClubName, LongestClubName)) Refuse(Result::ClubNameCursed);
}

void CheckClubCountry(const std::string& code) {
  if (!CountriesFlags::countryCodes_NamesMapping().Contains(code)) Refuse(Result::InvalidParameter);
}

void CheckEntryTerms(int32_t trophyLimit, ClubJoinCondition condition) {
  const bool canBeReached = trophyLimit >= 0 && trophyLimit <= Tables().classTable.All().Last()->ClassOpenTrophy;
  const bool isKnown = condition == ClubJoinCondition::Free || condition == ClubJoinCondition::Approval;
  // With steps of 100, a limit of 250 is refused; 0 and 300 pass if the last class opens at 300 or
  // above.
  if (!canBeReached || trophyLimit % TrophyLimitStep != 0 || !isKnown) Refuse(Result::InvalidParameter);
}

void CheckClubText(const std::string& text, int least, Result refusal) {
  if (!IsReadable(text, least, LongestClubText) || (least > 0 && Trim(text).empty())) Refuse(refusal);
}

}  // namespace LocalServer
