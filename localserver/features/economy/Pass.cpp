// The season pass: points from league matches climb its tiers, each with a free and a premium prize.
#include "localserver/features/economy/Pass.h"

#include "localserver/rules/Calendar.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Deeds.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/Open.h"
#include "localserver/rules/Pay.h"
#include "protocol/economy/SuperPassMessages.h"
#include "tables/TableManager.h"
#include "tables/economy/SuperPassTables.h"

namespace LocalServer {
namespace {

// Runs the season pass: league results add points, points decide the tier, and each tier reached
// has a free prize and one for holders of the premium pass. The account keeps one HeldPass, which
// PassOf empties when it belongs to another season, so requests go through PassOf first. The tier
// is not stored but worked out from the points. When a season closes, MailTheRest sends the prizes
// that were reached and not claimed.
struct PassTier {
  Prize Free, Premium;
  FIELDS(Free, Premium)
};

struct PassPrizes {
  Text Picture;
  List<PassTier> Tiers;
  FIELDS(Picture, Tiers)
};

struct PassRules {
  static constexpr char File[] = "ServerPass";

  // PointsPerTier is a divisor in HeldPass::Tier and must not be 0.
  int32_t PointsPerTier{}, PointsOfAWin{}, PointsOfADraw{}, PointsOfALoss{};
  // What a player pays for each point still missing when buying the next tier.
  int32_t GemsPerPoint{};
  int32_t Price{};
  // The length of the stretch at the end of the season in which matches bring no more points.
  int32_t DaysToClaim{};
  List<PassPrizes> Passes;  // Of equally many tiers.
  FIELDS(PointsPerTier, PointsOfAWin, PointsOfADraw, PointsOfALoss, GemsPerPoint, Price, DaysToClaim, Passes)
};

const PassRules& Rules() { return Content<PassRules>(); }

// Taken from the first pass for all of them, so there must be at least one pass.
int32_t TierCount() { return Rules().Passes[0].Tiers.Count(); }

// Each season's pass has an id, and they take turns.
int32_t IdOfPass(int32_t season) { return Period{Cycle::Season, season}.Turn(Rules().Passes.Count()) + 1; }
// Tiers count from 0 here, while the ids of the passes count from 1.
const PassTier& PrizesOf(int32_t season, int32_t tier) { return Rules().Passes[IdOfPass(season) - 1].Tiers[tier]; }

// The set of the tables SuperPassTask and SuperPassBenefit, and of the tiers' points.
constexpr int32_t OnlySet = 1;

struct HeldPass {
  static constexpr char KeptAs[] = "SeasonPass";

  // With 100 points a tier, 250 points give tier 2. Points may grow past the last tier, but the
  // result stops there, so it can serve as an index into the tiers.
  int32_t Tier() const { return std::min<int32_t>(Points / Rules().PointsPerTier, TierCount() - 1); }

  // The value before the first use. It matches no season, so PassOf sets up the record for the
  // current one.
  int32_t Season = -1;
  int32_t Points{};
  bool IsPremium{};
  List<int32_t> FreeTaken, PremiumTaken;  // By tier.
  FIELDS(Season, Points, IsPremium, FreeTaken, PremiumTaken)
};

// A new season begins with an empty one.
Ref<HeldPass> PassOf(Call& call) {
  const auto held = call.account->Kept<HeldPass>();
  const int32_t season = Current(call, Cycle::Season).number;
  // Assigns to the kept record itself. Points, premium and the lists of taken prizes all fall back
  // to empty, and only the season is set.
  if (held->Season != season) *held = {.Season = season};
  return held;
}

// Before the season itself ends, there are days on which prizes can only be claimed.
TimeSpan LeftToClimb(Call& call) {
  const DateTime end = Current(call, Cycle::Season).End() - TimeSpan::FromDays(Rules().DaysToClaim);
  // Stops at zero, so the client gets no negative countdown during the days for claiming. Climb
  // takes zero to mean that points are no longer given.
  return std::max(end - call.now, TimeSpan::Zero());
}

void DescribePass(Call&, const SuperPassInfoGetReq&, SuperPassInfoGetRes& answer) {
  const PassRules& rules = Rules();
  for (int32_t id = 1; id <= rules.Passes.Count(); ++id) {
    const PassPrizes& pass = rules.Passes[id - 1];
    answer.Basics.Add(New<SuperPassBasic>(SuperPassBasic{.SuperPassBasicId = id,
                                                         .SuperPassResource = pass.Picture,
                                                         .SuperPassTierGroupId = OnlySet,
                                                         .SuperPassTaskId = OnlySet,
                                                         .SuperPassBenefitId = OnlySet,
                                                         .SuperPassFreeRewardId = id,
                                                         .SuperPassRewardId = id}));
    // Tier 0 has prizes as well, and it is reached without a single point.
    for (int tier = 0; tier < TierCount(); ++tier) {
      const auto free = pass.Tiers[tier].Free.ShownAs<SuperPassFreeReward>();
      free->SuperPassFreeRewardId = id;
      free->SuperPassTierId = tier;
      answer.FreeRewards.Add(free);
      const auto premium = pass.Tiers[tier].Premium.ShownAs<SuperPassReward>();
      premium->SuperPassRewardId = id;
      premium->SuperPassTierId = tier;
      answer.SpecialRewards.Add(premium);
    }
  }
  for (int tier = 0; tier < TierCount(); ++tier) {
    // The points at which a tier begins, 300 for tier 3 at 100 a tier. It must agree with the
    // division in HeldPass::Tier, or the client would show other tiers than the server counts.
    answer.Tiers.Add(New<SuperPassTier>(SuperPassTier{OnlySet, tier, tier * rules.PointsPerTier}));
  }
  // What the client is told a match is worth. Climb gives the same three values for the matching
  // deeds, so a change to one needs the other.
  answer.Tasks = {New<SuperPassTask>(SuperPassTask{OnlySet, Zez::TaskType::MyLeagueWin, rules.PointsOfAWin}),
                  New<SuperPassTask>(SuperPassTask{OnlySet, Zez::TaskType::MyLeagueDraw, rules.PointsOfADraw}),
                  New<SuperPassTask>(SuperPassTask{OnlySet, Zez::TaskType::MyLeagueLose, rules.PointsOfALoss})};
  for (const auto& row : Tables().superPassBenefitTable.All()) {
    answer.Benefits.Add(
        New<SuperPassBenefit>(SuperPassBenefit{row->SuperPassBenefitId, row->SuperPassBenefitType, row->TypeValue}));
  }
  answer.PurchaseDatas = {
      New<SuperPassPurchase>(SuperPassPurchase{.PriceType = PriceType::Gem, .PriceValue = rules.Price})};
  answer.SuperPassTierSkipCost = rules.GemsPerPoint;
}

void TellPass(Call& call, const SuperPassStateGetReq&, SuperPassStateGetRes& answer) {
  const auto held = PassOf(call);
  answer.SuperPassBasicId = IdOfPass(held->Season);
  answer.CurrentTier = held->Tier();
  answer.CurrentPoint = held->Points;
  // Both lists get one entry for each tier, in order, whether or not it has been reached.
  for (int tier = 0; tier < TierCount(); ++tier) {
    answer.IsRewardedFree.Add(held->FreeTaken.Contains(tier));
    answer.IsRewardedSpecial.Add(held->PremiumTaken.Contains(tier));
  }
  answer.RemainTime = Current(call, Cycle::Season).Left(call.now);
  answer.IsSpecialActive = held->IsPremium;
  // Ends DaysToClaim days earlier than RemainTime, which runs to the end of the season.
  answer.SeasonRemainTime = LeftToClimb(call);
}

void BuyTier(Call& call, const SuperPassTierBuyReq& request, SuperPassTierBuyRes& answer) {
  const auto held = PassOf(call);
  if (request.NextTier >= TierCount()) Refuse(Result::SuperPassMaxTier);
  // Tiers are sold one at a time. A request that still counts from an older tier is refused as
  // well.
  if (request.NextTier != held->Tier() + 1) Refuse(Result::InvalidParameter);
  const int32_t points = request.NextTier * Rules().PointsPerTier;
  // Only the missing points are paid for. With 100 points a tier and 250 held, tier 3 costs 50
  // points, which is 100 gems at 2 gems a point.
  Pay(call, Gems(Rules().GemsPerPoint * (points - held->Points)), Result::SuperPassInsufficientPayment);
  held->Points = points;
  answer.CurrentTier = held->Tier();
  answer.CurrentPoint = held->Points;
}

void ClaimTier(Call& call, const SuperPassRewardGetReq& request, SuperPassRewardGetRes& answer) {
  const auto held = PassOf(call);
  // Any tier reached so far can be claimed, in any order, and tier 0 from the start.
  if (request.Tier < 0 || request.Tier > held->Tier()) Refuse(Result::InvalidParameter);
  if (request.IsSpecial && !held->IsPremium) Refuse(Result::InvalidParameter);
  // A reference into the kept record, so that adding the tier below marks the prize as taken
  // there.
  List<int32_t>& taken = request.IsSpecial ? held->PremiumTaken : held->FreeTaken;
  if (taken.Contains(request.Tier)) Refuse(Result::SuperPassAlreadyRewarded);
  taken.Add(request.Tier);
  const PassTier& tier = PrizesOf(held->Season, request.Tier);
  answer.Reward = GrantOpened(call, request.IsSpecial ? tier.Premium : tier.Free);
}

void BuyPremium(Call& call, const ShopSuperPassGoodsBuyReq& request, ShopSuperPassGoodsBuyRes&) {
  const auto held = PassOf(call);
  // Only the pass of the running season is for sale.
  if (request.ProductId != IdOfPass(held->Season)) Refuse(Result::ShopProductNotExists);
  if (held->IsPremium) Refuse(Result::SuperPassExistsPass);
  // From here on ClaimTier also gives the premium prizes of tiers reached before the purchase,
  // since it looks only at the present tier and at what was taken.
  held->IsPremium = true;
  Pay(call, Gems(Rules().Price), Result::SuperPassInsufficientPayment);
}

void Climb(Call& call, AchievementType deed, int count) {
  // Other deeds are worth 0 and leave the pass alone.
  const int32_t points = deed == AchievementType::CrestmarkWin    ? Rules().PointsOfAWin
                         : deed == AchievementType::CrestmarkDraw ? Rules().PointsOfADraw
                         : deed == AchievementType::CrestmarkLose ? Rules().PointsOfALoss
                                                                  : 0;
  // PassOf clears a record of an earlier season first, so the new points do not land on old ones.
  if (points > 0 && LeftToClimb(call) > TimeSpan::Zero()) PassOf(call)->Points += points * count;
}

// What was reached and not claimed, by whoever has climbed or paid at all.
void MailTheRest(Call& call, Period ended) {
  // Reads the record directly. PassOf would empty it if the next season were already the current
  // one, and the unclaimed prizes would be lost.
  const auto held = call.account->Kept<HeldPass>();
  if (held->Season != ended.number || (held->Points == 0 && !held->IsPremium)) return;
  for (int tier = 0; tier <= held->Tier(); ++tier) {
    const PassTier& prizes = PrizesOf(ended.number, tier);
    // Each prize goes out in a mail of its own.
    if (!held->FreeTaken.Contains(tier)) GrantByMail(call, MailTitle::SuperPassFreeReward, {prizes.Free});
    if (held->IsPremium && !held->PremiumTaken.Contains(tier)) {
      GrantByMail(call, MailTitle::SuperPassSpecialReward, {prizes.Premium});
    }
  }
}

SERVE(DescribePass, TellPass, BuyTier, ClaimTier, BuyPremium)
LISTEN(Climb)
ON_CLOSE(Cycle::Season, MailTheRest)

}  // namespace

// Through PassOf, so a pass paid for in an earlier season does not count.
bool HasPremiumPass(Call& call) { return PassOf(call)->IsPremium; }

int32_t PassGoldOf(Call& call, int32_t winGold) {
  if (!HasPremiumPass(call)) return 0;
  // The benefit is a percentage. Multiplying first keeps the whole-number division from losing it:
  // 250 gold at 15 gives 3750 / 100 = 37, whereas 15 / 100 alone would be 0.
  return winGold * Tables().superPassBenefitTable.GetBenefitData(OnlySet, SuperPassBenefitType::WinGold)->TypeValue /
         100;
}

}  // namespace LocalServer
