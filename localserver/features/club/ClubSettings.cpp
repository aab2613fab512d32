// What the master changes of the club.
#include "localserver/features/club/Club.h"
#include "localserver/features/club/ClubTerms.h"
#include "localserver/features/league/Standings.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Pay.h"
#include "protocol/club/ClubSettingMessages.h"
#include "tables/SysMessageType.h"

namespace LocalServer {
namespace {

using QuintaroTable::ClubEditCost;
using QuintaroTable::ClubPosition;

// EditClub, MoveClub and RenameClub share this one news item. Its only argument is the caller's
// nickname, so it does not say which setting has changed.
void TellOfNewSettings(Call& call, Club& club) {
  club.Tell(SysMessageType::Club_NewsType12, {FaceOf(call, call.account->Suid).Nickname}, call.now);
}

// The row picks both the currency and the price from the table, so a caller names the kind of edit
// and not an amount.
void PayForEdit(Call& call, int row) {
  const auto price = Tables().clubEditCostTable[row];
  Pay(call, price->PriceType, price->PriceValue, Result::ClubInsufficientPayment);
}

// A club that has filled up meanwhile is not suggested; the answer shows why.
void EditClub(Call& call, const ClubEditReq& request, ClubEditRes& answer) {
  const Ref<Club> club = OwnClub(call, &ClubPosition::AuthorityCondition);
  CheckEntryTerms(request.TrophyLimit, request.JoinCondition);
  // A least length of 0 also switches off the test for blanks alone.
  CheckClubText(request.ClubIntroduce, 0, Result::ClubIntroduceCursed);
  // Compared before the fields are overwritten: below the assignments it would be false each time.
  // Sending the same values again brings the club no news.
  const bool isChange = request.TrophyLimit != club->TrophyLimit || request.JoinCondition != club->JoinCondition ||
                        request.ClubIntroduce != club->Introduce;
  club->TrophyLimit = request.TrophyLimit;
  club->JoinCondition = request.JoinCondition;
  club->Introduce = request.ClubIntroduce;
  if (request.ClubRecommend && !club->IsFull()) {
    // A running suggestion cannot be prolonged. Once SuggestedUntil is reached, the next request
    // starts a new term counted from now.
    if (call.now < club->SuggestedUntil) Refuse(Result::ClubAlreadyRecommended);
    club->SuggestedUntil = call.now + TimeSpan::FromHours(Content<ClubRules>().HoursSuggested);
  }
  if (isChange) TellOfNewSettings(call, *club);
  answer.Info = FullInfoOf(call, *club);
}

void ExpandClub(Call& call, const ClubUpgradeMemberReq&, ClubUpgradeMemberRes& answer) {
  const Ref<Club> club = OwnClub(call, &ClubPosition::AuthorityExpansion);
  const auto next = Tables().clubExtendTable.GetNextExpand(club->GradeId(), club->Size()->ClubMemberMaxCount);
  // Tested before Pay, so that a club with no further size to go to is charged nothing, and
  // because the price is read from this row.
  if (!next) Refuse(Result::ClubCannotMemberExpansion);
  Pay(call, Gems(next->PriceValueMaxCountUp), Result::ClubInsufficientPayment);
  club->ExtendId = next->ClubExtendId;
  club->Tell(SysMessageType::Club_NewsType10, {ToText(next->ClubMemberMaxCount)}, call.now);
  answer.Info = FullInfoOf(call, *club);
}

// Staying where one is costs the same.
void MoveClub(Call& call, const ClubEditCountryReq& request, ClubEditCountryRes& answer) {
  const Ref<Club> club = OwnClub(call, &ClubPosition::AuthorityCountry);
  // An unknown code is refused before the price is paid.
  CheckClubCountry(request.Country);
  PayForEdit(call, ClubEditCost::MovingRow);
  club->Country = request.Country;
  TellOfNewSettings(call, *club);
  answer.ClubInfo = FullInfoOf(call, *club);
}

void RenameClub(Call& call, const ClubNameChangeReq& request, ClubNameChangeRes& answer) {
  const Ref<Club> club = OwnClub(call, &ClubPosition::AuthorityClubName);
  CheckClubName(request.Name);
  // The club's own present name is turned down here, before NameClub and before the payment.
  if (request.Name == club->Name) Refuse(Result::ClubNameDuplicate);
  NameClub(call, *club, request.Name);
  PayForEdit(call, ClubEditCost::RenamingRow);
  TellOfNewSettings(call, *club);
  answer.ClubInfo = FullInfoOf(call, *club);
}

SERVE(EditClub, ExpandClub, MoveClub, RenameClub)

}  // namespace
}  // namespace LocalServer
