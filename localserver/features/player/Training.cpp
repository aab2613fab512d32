// Spare cards are fed to another one, as XP.
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/Chance.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/Pay.h"
#include "protocol/player/CardGrowthMessages.h"
#include "tables/cards/GrowthTables.h"

namespace LocalServer {
namespace {

struct TrainingBonus {
  PlayerFillBonusType Type{};
  float Chance{};
  float Share{};  // Of the XP.
  FIELDS(Type, Chance, Share)
};

struct Training {
  static constexpr char File[] = "ServerTraining";

  List<TrainingBonus> Bonuses;
  FIELDS(Bonuses)
};

void FeedCards(Call& call, const PlayerXpFillReq& request, PlayerXpFillRes& answer) {
  const auto collection = call.account->Kept<Collection>();
  if (!collection->Find(request.PlayerBasicId)) Refuse(Result::PlayerXpFillCardNotExists);
  const auto rarityOf = [](int32_t card) { return ::Rarity(+FactsOf(card).rarity); };
  const ::Rarity target = rarityOf(request.PlayerBasicId);
  int64_t xp = 0, gold = 0;
  for (const Ref<Item>& fed : request.ChargePlayerList) {
    const Ref<Player> card = fed ? collection->Find(fed->BasicId) : nullptr;
    if (!card || card->BasicId == request.PlayerBasicId || card->Type != fed->Type || fed->Count < 1) {
      Refuse(Result::PlayerXpFillCardNotExists);
    }
    Pay(call, {card->Type, card->BasicId, fed->Count}, Result::PlayerXpFillCardNotExists);
    xp += int64_t{fed->Count} * Tables().playerXpFillTable.FillXp(target, rarityOf(card->BasicId));
    gold += int64_t{fed->Count} * Tables().playerXpFillCostTable.GetCost(+target);
    answer.ChangedPlayerList.Add(New<Item>(card->Type, card->BasicId, card->Count));
  }
  if (xp == 0) Refuse(Result::PlayerXpFillDataNotExists);
  if (!std::in_range<int32_t>(2 * xp) || !std::in_range<int32_t>(gold)) Refuse(Result::InvalidValue);
  Pay(call, Gold(int32_t(gold)), Result::PlayerXpFillInsufficientPayment);

  answer.BonusType = PlayerFillBonusType::Complete;
  double draw = Dice::Of(call).Share();
  for (const TrainingBonus& bonus : Content<Training>().Bonuses) {
    if (draw >= 0 && draw < bonus.Chance) {
      answer.BonusType = bonus.Type;
      answer.BonusXp = int32_t(double(xp) * bonus.Share);
    }
    draw -= bonus.Chance;
  }
  answer.PlayerXp = TrainCard(call, request.PlayerBasicId, int32_t(xp) + answer.BonusXp);
}

SERVE(FeedCards)

}  // namespace
}  // namespace LocalServer
