// Levels, upgrades, stars and new bonus stats for cards.
#include "localserver/features/modes/WorldLeagues.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/Chance.h"
#include "localserver/rules/Deeds.h"
#include "localserver/rules/ItemKinds.h"
#include "localserver/rules/Pay.h"
#include "protocol/player/CardGrowthMessages.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthSteps.h"
#include "tables/cards/GrowthTables.h"
#include "tables/cards/StatusTables.h"

namespace LocalServer {
namespace {

Ref<Player> CardToGrow(Call& call, int32_t basicId) {
  const auto card = call.account->Kept<Collection>()->Find(basicId);
  if (!card) Refuse(Result::PlayerNotOwned);
  // A card abroad cannot grow, and a season that is over but not collected still counts as abroad.
  // All four requests here fetch their card through this check.
  if (call.account->Kept<Travels>()->Has(basicId)) Refuse(Result::InvalidParameter);
  return card;
}

// In the order of StatChancesOf.
std::array<int32_t*, 5> BonusStatsOf(Player& card) {
  // The pointers lead into the card itself: DealBonus raises the stats through them and ResetBonus
  // empties them.
  if (card.Type == ItemType::Batter) {
    BatterStatus& bonus = *static_cast<Batter&>(card).Status;
    return {&bonus.Power, &bonus.Contact, &bonus.Agility, &bonus.Defence, &bonus.Throwing};
  }
  PitcherStatus& bonus = *static_cast<Pitcher&>(card).Status;
  return {&bonus.Control, &bonus.BallPower, &bonus.BallVelocity, &bonus.BallAngle, &bonus.Defence};
}

void DealBonus(Call& call, Player& card, int points) {
  // Turns chances into whole weights: 0.125 becomes 1250, and one below 0.00005 rounds to 0.
  constexpr float Exact = 10000;
  std::vector<int> weights;
  for (const StatChance& chance : StatChancesOf(card.BasicId)) {
    weights.push_back(RoundHalfAway(chance.probability * Exact));
  }
  const auto stats = BonusStatsOf(card);
  // Each point is drawn on its own, so three points may all go to one stat.
  Dice dice = Dice::Of(call);
  while (points-- > 0) ++*stats[dice.Weighted(weights)];
}

// A card that is no batter must be a pitcher, as the second cast is used unchecked.
Ref<PlayerStatus> StatusOf(const Ref<Player>& card) {
  if (const auto batter = card.As<Batter>()) return batter->Status;
  return card.As<Pitcher>()->Status;
}

// In the answers that have a member for each kind.
void TellStatus(const Ref<Player>& card, auto& answer) {
  answer.BatterStatus = StatusOf(card).template As<BatterStatus>();
  answer.PitcherStatus = StatusOf(card).template As<PitcherStatus>();
}

// The upgrade needed depends on the rarity; level and stars do not count.
bool HasOpened(E_CONTENTS_OPEN_TYPE content, const Player& card) {
  return card.Upgrade >=
         Tables().contentsOpenTable.GetContentsOpenUpgrade(content, ::Rarity(FactsOf(card.BasicId).rarity));
}

// An upgrade or a promotion: pays its price, also if it fails.
bool TryTo(Call& call, const auto& attempt, int32_t clovers, Result lacking) {
  const CloverChance chance(attempt);
  // Checked before paying, so a request with too many clovers costs nothing.
  if (clovers > chance.MostClovers()) Refuse(Result::InvalidValue);
  Pay(call, {ItemType(attempt.ItemType), 0, attempt.ItemCount}, lacking);
  Pay(call, Clovers(clovers), lacking);
  // The chance is in percent and Happens takes a fraction: 35 becomes 0.35.
  return Dice::Of(call).Happens(chance.With(clovers) / 100);
}

void LevelUpCard(Call& call, const PlayerLevelUpReq& request, PlayerLevelUpRes& answer) {
  const auto card = CardToGrow(call, request.PlayerBasicId);
  const CardFacts facts = FactsOf(card->BasicId);
  // The next upgrade's CardLv is the limit for levels: if it is 10, a card at level 10 must be
  // upgraded first, and UpgradeCard accepts it from that very level on. After the last upgrade the
  // table of levels alone sets the end.
  const auto upgrade = Tables().upgradeTable.GetUpgradeStep(+facts.rarity, card->Upgrade + 1);
  const auto next = NextLevelOf(card->BasicId, card->Level);
  if (!next || (upgrade && card->Level >= upgrade->CardLv)) Refuse(Result::PlayerLevelUpMaxLevel);
  Pay(call, Gold(next->gold), Result::PlayerLevelUpInsufficientGold);
  Pay(call, facts.Copies(next->cards), Result::PlayerLevelUpInsufficientCard);
  ++card->Level;
  DealBonus(call, *card, next->bonusPoints);
  Report(call, AchievementType::TeamManageLevelUP);

  answer.Success = true;
  answer.PlayerType = request.PlayerType;
  answer.PlayerBasicId = card->BasicId;
  // Read after the copies were paid, so this is what is left.
  answer.Count = card->Count;
  answer.Status = StatusOf(card);
}

void UpgradeCard(Call& call, const PlayerUpgradeReq& request, PlayerUpgradeRes& answer) {
  const auto card = CardToGrow(call, request.PlayerBasicId);
  const auto step = Tables().upgradeTable.GetUpgradeStep(+FactsOf(card->BasicId).rarity, card->Upgrade + 1);
  if (!step) Refuse(Result::PlayerUpgradeMax);
  if (card->Level < step->CardLv) Refuse(Result::PlayerUpgradeInsufficientLevel);
  // A failed attempt is no refusal: the price stays paid, Success is false and the card is told as
  // it was. The attempt is reported either way, a success in addition.
  answer.Success = TryTo(call, *step, request.ProbabilityItemCount, Result::PlayerUpgradeInsufficientGold);
  Report(call, AchievementType::TeamManageUpgrade);
  if (answer.Success) {
    card->Upgrade = step->UpgradeStep;
    DealBonus(call, *card, BonusPointsOf(*step, card->BasicId));
    Report(call, AchievementType::TeamManageUpgradeSuccess);
  }
  answer.Upgrade = card->Upgrade;
  answer.Status = StatusOf(card);
}

void PromoteCard(Call& call, const StarPromoteReq& request, StarPromoteRes& answer) {
  const auto card = CardToGrow(call, request.PlayerBasicId);
  const CardFacts facts = FactsOf(card->BasicId);
  const auto next = Tables().promoteTable.GetData(+facts.rarity, card->StarGrade + 1);
  if (!next) Refuse(Result::StarPromoteMax);
  if (!HasOpened(E_CONTENTS_OPEN_TYPE::PROMOTE, *card)) Refuse(Result::InvalidParameter);
  // The piece must match the card's position and the star grade aimed at, not the present one.
  const int32_t piece = Tables().starPieceTable.GetStarPiece(::PositionType(facts.position), next->StarGrade)->BasicId;
  // Paid apart from the price in TryTo and before the dice, so a failed promotion costs the pieces
  // too.
  Pay(call, {ItemType::StarPiece, piece, next->PieceCount}, Result::StarPromoteInsufficientStar);
  answer.Success = TryTo(call, *next, request.ProbabilityItemCount, Result::StarPromoteInsufficientPayment);
  Report(call, AchievementType::TeamManagePromote);
  if (answer.Success) {
    card->StarGrade = next->StarGrade;
    DealBonus(call, *card, BonusPointsOf(*next));
    Report(call, AchievementType::TeamManagePromoteSuccess);
  }
  TellStatus(card, answer);
  const int32_t left = call.account->Kept<Storage>()->CountOf(ItemType::StarPiece, piece);
  answer.StarPiece = New<Item>(ItemType::StarPiece, piece, left);
}

void ResetBonus(Call& call, const StatResetReq& request, StatResetRes& answer) {
  const auto card = CardToGrow(call, request.PlayerBasicId);
  if (!HasOpened(E_CONTENTS_OPEN_TYPE::RESET, *card)) Refuse(Result::InvalidParameter);
  int points = 0;
  // Empties the five stats and adds up what they held: 4, 0, 3, 1 and 2 give 10. The same 10
  // points set the price and are dealt again below, so a reset shifts points without changing
  // their number.
  for (int32_t* stat : BonusStatsOf(*card)) points += std::exchange(*stat, 0);
  const auto price = Tables().bonusStatusResetTable.GetData(+FactsOf(card->BasicId).rarity, points);
  // Needed also when paying otherwise, because the answer tells how many tickets are left.
  const Prize tickets = WithItsId({ItemType::StatusResetTicket, 0, price->StatusResetTicket});
  if (request.UseTicket) {
    Pay(call, tickets, Result::StatusResetTicketNotExists);
  } else {
    Pay(call, {ItemType(price->ItemType), 0, price->Value}, Result::StatusResetInsufficientPayment);
  }
  DealBonus(call, *card, points);
  Report(call, AchievementType::TeamManageStatReset);
  TellStatus(card, answer);
  answer.TicketCount = call.account->Kept<Storage>()->CountOf(tickets.Type, tickets.BasicId);
}

SERVE(LevelUpCard, UpgradeCard, PromoteCard, ResetBonus)

}  // namespace
}  // namespace LocalServer
