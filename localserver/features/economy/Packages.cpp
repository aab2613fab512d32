// The shop's packages, that of the day, and the ladder: a week's packages of which each opens the next. They come by
// mail.
#include "engine/base/Format.h"
#include "localserver/features/economy/Shelves.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/Pay.h"
#include "localserver/rules/Texts.h"
#include "protocol/economy/ShopMessages.h"

namespace LocalServer {
namespace {

// Sells the fixed packages, the one daily package whose turn it is, and the steps of the weekly
// ladder. Everything on offer comes from the ServerPackages content. What the account has bought
// is kept only as the use of an Allowance, which the lists read and the purchases consume. Both
// ways of buying look up the offer, use its allowance, take the price and send the prizes by mail
// under the product's name.
struct PackageOffer {
  // The count goes by the id alone, so a fixed and a daily package with the same id would share
  // one allowance.
  Allowance Purchases() const { return {Format("Package {0}", PackageBasicId), Restocked, Limit}; }

  int32_t PackageBasicId{};
  int32_t NameId{};
  Text Picture;
  int8_t Back = 1;
  StampType Stamp{};
  Text Worth;
  int32_t MessageId{};
  PriceType PaidIn = PriceType::Gem;
  int32_t Price{};
  // How many may be bought within one Restocked cycle.
  int8_t Limit = 1;
  // It also shapes what the client sees: a weekly package gets the renewal badge, and a daily one
  // a countdown.
  Cycle Restocked = Cycle::Season;
  List<Prize> Prizes;
  FIELDS(PackageBasicId, NameId, Picture, Back, Stamp, Worth, MessageId, PaidIn, Price, Limit, Restocked, Prizes)
};

struct LadderStep {
  // One purchase a week, so an allowance with nothing left is also the sign that the step has been
  // bought. ListPackages and BuyStep both read it that way.
  Allowance Purchase() const { return {Format("LadderStep {0}", StepPackageId), Cycle::Week, 1}; }

  int32_t StepPackageId{};
  int8_t Step{};   // 0 for a bonus.
  int8_t Bonus{};  // The step that opens it.
  int32_t NameId{};
  Text Picture;
  int8_t Back = 1;
  PriceType PaidIn{};
  int32_t Price{};
  List<Prize> Prizes;
  FIELDS(StepPackageId, Step, Bonus, NameId, Picture, Back, PaidIn, Price, Prizes)
};

struct Ladder {
  int32_t NameId{};
  Text Picture;
  int8_t Back = 1;
  List<LadderStep> Steps;  // In their order, the bonuses last.
  FIELDS(NameId, Picture, Back, Steps)
};

struct PackageShelf {
  static constexpr char File[] = "ServerPackages";

  List<PackageOffer> Packages;
  List<PackageOffer> DailyPackages;  // From Monday on.
  // The member has the name of its own type, so the type is written with its namespace to keep the
  // two apart.
  LocalServer::Ladder Ladder;
  FIELDS(Packages, DailyPackages, Ladder)
};

// From 0.
int DayOfWeek(Call& call) { return Current(call, Cycle::Day).Turn(Content<PackageShelf>().DailyPackages.Count()); }

// The number of packages already in the catalogue is the position of the new one, so the order of
// the calls is the order shown.
void DescribePackage(const PackageOffer& offer, Language language, ShopInfoGetRes& catalogue) {
  const auto row = New<PackageBasic>(PackageBasic{.PackageBasicId = offer.PackageBasicId,
                                                  .PackageResource = offer.Picture,
                                                  .RenewalBadge = offer.Restocked == Cycle::Week,
                                                  .StampType = offer.Stamp,
                                                  .StampValue = offer.Worth,
                                                  .Bg = offer.Back,
                                                  .PackageDetailMsg = offer.MessageId,
                                                  .PriceType = offer.PaidIn,
                                                  .PriceValue = offer.Price,
                                                  .UiPosition = catalogue.PackageBasicList.Count(),
                                                  .Enable = true});
  SetNames({&row->PackageNameKr, &row->PackageNameEn, &row->PackageNameJp, &row->PackageNameTw, &row->PackageNameEs,
            &row->PackageNameCn, &row->PackageNameDe, &row->PackageNameFr},
           TextIn(language, offer.NameId));
  catalogue.PackageBasicList.Add(row);
  for (const Prize& prize : offer.Prizes) {
    catalogue.PackageItemList.Add(prize.ShownAs<PackageItem>());
    // ShownAs knows only the prize. The id set here tells the client to which package the item
    // belongs.
    catalogue.PackageItemList.Last()->PackageBasicId = offer.PackageBasicId;
  }
}

// The packages of every day are described, not only today's. Their positions go on after the fixed
// ones: behind five of those, the first daily package stands at 5.
void DescribePackages(Call&, Language language, ShopInfoGetRes& catalogue) {
  for (const PackageOffer& offer : Content<PackageShelf>().Packages) DescribePackage(offer, language, catalogue);
  for (const PackageOffer& offer : Content<PackageShelf>().DailyPackages) DescribePackage(offer, language, catalogue);
}

// Only the day's own leaves the sale. The others are always in it, and may be bought anew from time to time.
Ref<PackageGoods> ListedPackage(Call& call, const PackageOffer& offer, Language language) {
  const auto listed = New<PackageGoods>(PackageGoods{.ProductId = offer.PackageBasicId,
                                                     .ProductName = TextIn(language, offer.NameId),
                                                     .BuyLimitCount = offer.Limit,
                                                     .BuyCount = int8_t(offer.Purchases().Used(call))});
  if (offer.Restocked == Cycle::Day) listed->RemainTime = Current(call, Cycle::Day).Left(call.now);
  return listed;
}

void ListPackages(Call& call, Language language, ShopGoodsListRes& goods) {
  for (const PackageOffer& offer : Content<PackageShelf>().Packages) {
    goods.PackageGoodsList.Add(ListedPackage(call, offer, language));
  }
  // An index into DailyPackages, counted from 0.
  const int today = DayOfWeek(call);
  goods.DailyPackage = ListedPackage(call, Content<PackageShelf>().DailyPackages[today], language);
  // The client counts these days from 1, so the first daily package, at index 0, is told as 1.
  goods.DailyPackage->OpenWeek = today + 1;

  const Ladder& ladder = Content<PackageShelf>().Ladder;
  // There is a single ladder, so its id is fixed. Its countdown runs to the end of the week, when
  // the purchases of its steps start afresh too.
  goods.StepPackageInfo = New<StepPackageInfo>(StepPackageInfo{.StepPackageBasicId = 1,
                                                               .Name = TextIn(language, ladder.NameId),
                                                               .BG = ladder.Back,
                                                               .StepPackageResource = ladder.Picture,
                                                               .RemainTime = Current(call, Cycle::Week).Left(call.now),
                                                               .Selling = true});
  for (const LadderStep& step : ladder.Steps) {
    const auto listed = New<StepPackageGoods>(StepPackageGoods{.StepPackageId = step.StepPackageId,
                                                               .Step = step.Step,
                                                               .BonusStep = step.Bonus,
                                                               .PackageResource = step.Picture,
                                                               .Bg = step.Back,
                                                               .PriceType = step.PaidIn,
                                                               .PriceValue = step.Price,
                                                               .ProductName = TextIn(language, step.NameId),
                                                               .Purchased = step.Purchase().Left(call) == 0,
                                                               .StepPackageItems = AsItems(step.Prizes)});
    goods.StepPackageInfo->Goods.Add(listed);
  }
}

void BuyPackage(Call& call, const ShopPackageGoodsBuyReq& request, ShopPackageGoodsBuyRes& answer) {
  auto isWanted = [&](const PackageOffer& one) { return one.PackageBasicId == request.ProductId; };
  // Of the daily packages only today's can be bought. The id of another day's is looked for among
  // the fixed packages and refused if it is not there.
  const PackageOffer today = Content<PackageShelf>().DailyPackages[DayOfWeek(call)];
  const PackageOffer offer = isWanted(today) ? today : Content<PackageShelf>().Packages.Find(isWanted);
  // A search without a match gives an empty offer, whose id is 0.
  if (offer.PackageBasicId == 0) Refuse(Result::ShopProductNotExists);
  offer.Purchases().Use(call, Result::PackageSoldOut);
  Pay(call, offer.PaidIn, offer.Price, Result::ShopBuyInsufficientPayment);
  // Read after the allowance was used, so this purchase is already in the count.
  answer.BuyCount = offer.Purchases().Used(call);
  answer.Reward = GrantByMail(call, MailTitle::PackageReward, offer.Prizes, TextIn(request.Language, offer.NameId));
}

void BuyStep(Call& call, const ShopStepPackageBuyReq& request, ShopStepPackageBuyRes& answer) {
  const List<LadderStep>& steps = Content<PackageShelf>().Ladder.Steps;
  const LadderStep step = steps.Find([&](const LadderStep& one) { return one.StepPackageId == request.ProductId; });
  if (step.StepPackageId == 0) Refuse(Result::ShopProductNotExists);
  // The step that must have been bought first. Step 3 needs step 2, a bonus with Bonus 3 needs
  // step 3, and step 1 gives 0 and needs nothing.
  const int stepBefore = step.Bonus > 0 ? step.Bonus : step.Step - 1;
  // The steps are found by position: step 2 is read from steps[1]. That holds only while the
  // numbered steps stand in order, without gaps and before the bonuses. An allowance with
  // something left means that the earlier step has not been bought this week.
  if (stepBefore > 0 && steps[stepBefore - 1].Purchase().Left(call) > 0) {
    Refuse(step.Bonus > 0 ? Result::StepPackageBonusStepConditionError : Result::StepPackagePreviousStepConditionError);
  }
  // Refuses a step that was already bought this week, before anything is paid for it.
  step.Purchase().Use(call, Result::StepPackageAlreadyOwn);
  Pay(call, step.PaidIn, step.Price, Result::ShopBuyInsufficientPayment);
  answer.RewardData =
      GrantByMail(call, MailTitle::StepPackageReward, step.Prizes, TextIn(request.Language, step.NameId));
}

SHELF(DescribePackages, ListPackages)
SERVE(BuyPackage, BuyStep)

}  // namespace
}  // namespace LocalServer
