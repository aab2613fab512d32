// The season pass: a ladder of tiers with a free and a special track of rewards.
#pragma once

#include "engine/base/Decimal.h"
#include "engine/base/Fields.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "protocol/core/AccountEnums.h"
#include "protocol/core/ItemEnums.h"
#include "protocol/records/Item.h"

namespace Zez {

// One pass. Its ids select the tasks, benefits and rewards that belong to it.
struct SuperPassBasic {
  int32_t SuperPassBasicId{};
  Text SuperPassResource;  // a picture under "Texture/Pass/"
  int32_t SuperPassTierGroupId{};
  int32_t SuperPassTaskId{};
  int32_t SuperPassBenefitId{};
  int32_t SuperPassFreeRewardId{};
  int32_t SuperPassRewardId{};
  FIELDS(SuperPassBasicId, SuperPassResource, SuperPassTierGroupId, SuperPassTaskId, SuperPassBenefitId,
         SuperPassFreeRewardId, SuperPassRewardId)
};

struct SuperPassTier {
  int32_t SuperPassTierGroupId{};
  int32_t SuperPassTierId{};  // from 0
  int32_t SuperPassPoint{};   // needed in total to reach it
  FIELDS(SuperPassTierGroupId, SuperPassTierId, SuperPassPoint)
};

// One way to earn points.
struct SuperPassTask {
  int32_t SuperPassTaskId{};
  Zez::TaskType TaskType{};
  int32_t SuperPassPointGet{};
  FIELDS(SuperPassTaskId, TaskType, SuperPassPointGet)
};

struct SuperPassFreeReward {
  int32_t SuperPassFreeRewardId{};
  int32_t SuperPassTierId{};
  Zez::ItemType ItemType{};
  int32_t BasicId{};
  int8_t CardKind{};
  int32_t Count{};
  FIELDS(SuperPassFreeRewardId, SuperPassTierId, ItemType, BasicId, CardKind, Count)

  Ref<Item> GetItem() const { return New<Item>(ItemType, BasicId, Count); }
};

// A reward of the special track.
struct SuperPassReward {
  int32_t SuperPassRewardId{};
  int32_t SuperPassTierId{};
  Zez::ItemType ItemType{};
  int32_t BasicId{};
  int8_t CardKind{};
  int32_t Count{};
  FIELDS(SuperPassRewardId, SuperPassTierId, ItemType, BasicId, CardKind, Count)

  Ref<Item> GetItem() const { return New<Item>(ItemType, BasicId, Count); }
};

// Applies while the special track is active.
struct SuperPassBenefit {
  int32_t SuperPassBenefitId{};
  Zez::SuperPassBenefitType SuperPassBenefitType{};
  int32_t TypeValue{};  // the amount
  FIELDS(SuperPassBenefitId, SuperPassBenefitType, TypeValue)
};

// An offer of the special track.
struct SuperPassPurchase {
  int32_t SuperPassPurchaseId{};
  Zez::StampType StampType{};
  Text StampValue;
  Zez::PriceType PriceType{};
  Decimal PriceValue;
  Text SuperPassNameKr;
  Text SuperPassNameEn;
  Text SuperPassNameJp;
  Text SuperPassNameTw;
  Text SuperPassNameEs;
  Text SuperPassNameCn;
  Text SuperPassNameDe;
  Text SuperPassNameFr;
  Text SuperPassInfoPopUpKr;
  Text SuperPassInfoPopUpEn;
  Text SuperPassInfoPopUpJp;
  Text SuperPassInfoPopUpTw;
  Text SuperPassInfoPopUpEs;
  Text SuperPassInfoPopUpCn;
  Text SuperPassInfoPopUpDe;
  Text SuperPassInfoPopUpFr;
  Text Unnamed21;
  Text Unnamed22;
  Text Unnamed23;
  FIELDS(SuperPassPurchaseId, StampType, StampValue, PriceType, PriceValue, SuperPassNameKr, SuperPassNameEn,
         SuperPassNameJp, SuperPassNameTw, SuperPassNameEs, SuperPassNameCn, SuperPassNameDe, SuperPassNameFr,
         SuperPassInfoPopUpKr, SuperPassInfoPopUpEn, SuperPassInfoPopUpJp, SuperPassInfoPopUpTw, SuperPassInfoPopUpEs,
         SuperPassInfoPopUpCn, SuperPassInfoPopUpDe, SuperPassInfoPopUpFr, Unnamed21, Unnamed22, Unnamed23)

  Text GetSuperPassName(Language language) const;
  Text GetSuperPassInfoPopUp(Language language) const;
};

}  // namespace Zez
