// Memberships: bought once, they give a reward on each of their days.
#pragma once

#include "engine/base/Decimal.h"
#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"
#include "protocol/core/AccountEnums.h"
#include "protocol/core/ItemEnums.h"

namespace Zez {

struct MembershipBasic {
  int32_t MembershipBasicId{};
  int8_t TotalDays{};
  Zez::ItemType ItemType{};
  int32_t AttendanceCheckPrice{};  // gems for opening a missed day
  Text Resource;                   // a picture under "Texture/Shop/"
  Text ResourceBg;                 // a picture under "Texture/StadiumImage/"
  Zez::StampType StampType{};
  Text StampValue;
  int32_t DetailMsg{};
  Zez::PriceType PriceType{};
  Decimal PriceValue;
  Text NameKr;
  Text NameEn;
  Text NameJp;
  Text NameTw;
  Text NameEs;
  Text NameCn;
  Text NameDe;
  Text NameFr;
  Text InfoPopUpKr;
  Text InfoPopUpEn;
  Text InfoPopUpJp;
  Text InfoPopUpTw;
  Text InfoPopUpEs;
  Text InfoPopUpCn;
  Text InfoPopUpDe;
  Text InfoPopUpFr;
  Text Unnamed27;
  Text Unnamed28;
  Text Unnamed29;
  int32_t Uiposition{};
  bool Sale{};
  bool Enable{};
  FIELDS(MembershipBasicId, TotalDays, ItemType, AttendanceCheckPrice, Resource, ResourceBg, StampType, StampValue,
         DetailMsg, PriceType, PriceValue, NameKr, NameEn, NameJp, NameTw, NameEs, NameCn, NameDe, NameFr, InfoPopUpKr,
         InfoPopUpEn, InfoPopUpJp, InfoPopUpTw, InfoPopUpEs, InfoPopUpCn, InfoPopUpDe, InfoPopUpFr, Unnamed27,
         Unnamed28, Unnamed29, Uiposition, Sale, Enable)

  Text GetName(Language language) const;
  Text GetInfoPopUp(Language language) const;
  MailTitle GetMailTitle() const;  // of the mails that bring its rewards
};

// One reward of one day.
struct MembershipItem {
  int32_t MembershipBasicId{};
  int8_t Days{};  // the rewards of day 1 come with the purchase
  Zez::ItemType ItemType{};
  int32_t BasicId{};
  int8_t CardKind{};
  int32_t Count{};
  Text Resource;  // a picture under "Texture/Shop/"; empty or "0" for the item's own
  bool GraphicEffect{};
  FIELDS(MembershipBasicId, Days, ItemType, BasicId, CardKind, Count, Resource, GraphicEffect)
};

// Where the account stands with one membership.
struct MembershipGoods {
  int32_t MembershipBasicId{};
  int8_t Day{};                            // from 1; 0 when it is not owned
  List<MembershipState> MembershipStates;  // day 1 first; may be absent or short
  FIELDS(MembershipBasicId, Day, MembershipStates)
};

}  // namespace Zez
