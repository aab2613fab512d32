// What the shop has on sale. Each kind pairs the server's offer with its definition.
#pragma once

#include "core/RemainTime.h"
#include "protocol/economy/MembershipRecords.h"
#include "protocol/economy/PackageRecords.h"
#include "protocol/economy/ShopRecords.h"
#include "tables/Table.h"

namespace QuintaroTable {
struct CostumeBasic;
}

// The common face of all kinds of goods. The kinds' methods read their records unchecked, so goods
// have to be filled, as ShopData does, before anything is asked of them.
struct BaseGoodsData {
  // As the reports of purchases number them.
  ENUM_IN_CLASS(ContentType, int32_t, Gold, Gem, Uniform, Box, Package, DailyDeal, Membership, Costume)

  virtual ~BaseGoodsData() = default;

  virtual Zez::ProductType GetProductType() const = 0;
  virtual ContentType GetContentType() const = 0;
  // The number depends on the kind: the offer's ProductId, the basic id of a membership or
  // costume, or that of a daily deal's item. Compare it only within one kind.
  virtual int GetProductID() const = 0;
  // A test of a limit, of ownership or of the day, by kind. None of them looks at remainTime.
  virtual bool BuyAbleCountCheck() const = 0;
  // Until the list is fetched again.
  virtual void AddBuyCount() {}
  virtual bool IsEventGoods() const { return false; }

  Ref<RemainTime> remainTime;  // Absent for what is always on sale.
};

// Goods that count their purchases against a limit.
template <class Offer>
struct LimitedGoodsData : BaseGoodsData {
  int GetProductID() const override { return goods->ProductId; }
  // A limit below 1 means no limit. With a limit of 3, a BuyCount of 2 still passes and 3 does
  // not.
  bool BuyAbleCountCheck() const override { return goods->BuyLimitCount < 1 || goods->BuyCount < goods->BuyLimitCount; }
  // Raises the very count that BuyAbleCountCheck reads, so the last purchase allowed closes the
  // goods at once.
  void AddBuyCount() override { ++goods->BuyCount; }

  Ref<Offer> goods;
};

struct BoxGoodsData : LimitedGoodsData<Zez::BoxGoods> {
  Zez::ProductType GetProductType() const override { return Zez::ProductType::Box; }
  ContentType GetContentType() const override { return ContentType::Box; }
  bool IsEventGoods() const override { return goods->EventBadge; }

  // Found by the offer's ProductId. It gives the place in the display, and its ShopBoxId leads to
  // `box`.
  Ref<Zez::ShopBoxBasic> boxBasic;
  Ref<Zez::ShopBox> box;
};

struct MoneyGoodsData : LimitedGoodsData<Zez::MoneyGoods> {
  Zez::ProductType GetProductType() const override { return Zez::ProductType::GameMoney; }
  ContentType GetContentType() const override {
    // Whatever is not a Gem reports as Gold, which fits because AddMoney lists no other item type.
    return shopGameMoney->ItemType == Zez::ItemType::Gem ? ContentType::Gem : ContentType::Gold;
  }
  bool IsEventGoods() const override { return goods->EventBadge; }

  Ref<Zez::ShopGameMoney> shopGameMoney;
};

struct PackageGoodsData : LimitedGoodsData<Zez::PackageGoods> {
  Zez::ProductType GetProductType() const override { return Zez::ProductType::Package; }
  ContentType GetContentType() const override { return ContentType::Package; }

  Ref<Zez::PackageBasic> packageBasic;
  // May be empty, whereas goods without a packageBasic are not listed.
  List<Ref<Zez::PackageItem>> packageItems;
};

// Has no purchase count: owning the uniform is what closes the offer.
struct UniformGoodsData : BaseGoodsData {
  Zez::ProductType GetProductType() const override { return Zez::ProductType::Uniform; }
  ContentType GetContentType() const override { return ContentType::Uniform; }
  int GetProductID() const override { return goods->ProductId; }
  bool BuyAbleCountCheck() const override;
  bool IsEventGoods() const override { return goods->EventBadge; }

  Ref<Zez::UniformGoods> goods;
  // Carries two ids: ShopUniformBasicId matches the offer, and UniformBasicId names the uniform
  // that the player gets.
  Ref<Zez::ShopUniformBasic> uniformBasic;
};

// Whether it can be bought, its record says.
struct DailyDealGoodsData : BaseGoodsData {
  Zez::ProductType GetProductType() const override { return Zez::ProductType::DailyDeal; }
  ContentType GetContentType() const override { return ContentType::DailyDeal; }
  int GetProductID() const override { return goods->GoodsItem->BasicId; }
  bool BuyAbleCountCheck() const override { return false; }

  Ref<Zez::ShopDailyDealGoods> goods;
};

// Leaves remainTime absent, since all memberships go by ShopData's MembershipRemainTime.
struct MembershipGoodsData : BaseGoodsData {
  Zez::ProductType GetProductType() const override { return Zez::ProductType::Membership; }
  ContentType GetContentType() const override { return ContentType::Membership; }
  int GetProductID() const override { return membership->MembershipBasicId; }
  // Goes by the day and not by IsActive: a membership past its end stays closed while its record
  // has a Day above 0.
  bool BuyAbleCountCheck() const override { return membership->Day < 1; }

  bool IsActive() const;
  bool RewardExist() const {
    // Attendance that is still in the states after the end earns nothing, hence the test for an
    // active membership.
    return IsActive() && membership->MembershipStates.Contains(Zez::MembershipState::Attendance);
  }
  // Days count from 1.
  Zez::MembershipState GetMemberShipDayState(int day) const;
  // It frees from adverts.
  bool IsAdMemberShip() const;

  Ref<Zez::MembershipGoods> membership;
  Ref<Zez::MembershipBasic> basic;
};

struct CostumeGoodsClientData : BaseGoodsData {
  Zez::ProductType GetProductType() const override { return Zez::ProductType::Costume; }
  ContentType GetContentType() const override { return ContentType::Costume; }
  int GetProductID() const override { return goods->CostumeBasicId; }
  bool BuyAbleCountCheck() const override;

  Ref<Zez::CostumeGoodsData> goods;
  Row<QuintaroTable::CostumeBasic> costumeBasic;
};
