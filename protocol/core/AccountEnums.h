// The shared enumerations of accounts, sign-in and the device. Their numbers travel.
#pragma once

#include "engine/base/Enum.h"

namespace Zez {

// The numbers run on from each one that is given: All is -1, None 0, AppleGameCenter 1, and so on
// to VastelId, 7. Deprecated starts a second run at 10 in the same order, so a deprecated type is
// the number of its twin plus 10: AppleId is 5 and DeprecatedAppleId 15, VastelId 7 and
// DeprecatedVastelId 17. Keep the two runs in step. Only 8 and 9 are free before the second run,
// and the twin of 8 would be 18, which End holds.
ENUM(AccountType, int8_t, All = -1, None, AppleGameCenter, GooglePlay, Facebook, Steam, AppleId, GameCenterTeam,
     VastelId, Deprecated = 10, DeprecatedAppleGameCenter, DeprecatedGooglePlay, DeprecatedFacebook, DeprecatedSteam,
     DeprecatedAppleId, DeprecatedGameCenterTeam, DeprecatedVastelId, End)

ENUM(AgeCheckState, int8_t, WaitingForCheck = -2, Required, None, Checked, NotRequired, Prehistoric, End)

ENUM(BlockType, int32_t, None, UnauthorizedProgram, MisusingBug, Abusing, BadManner = 5, InvalidPurchaseUnderMinor,
     End = 8)

// How a sign-in settles a conflict between the device's account and the provider's.
ENUM(LinkOption, int8_t, None, Local, Auth, Link)

ENUM(MarketType, int8_t, None, AppleStore, GooglePlay, Steam, OneStore, SamsungStore, All = 100, End)

ENUM(OsType, int8_t, None, iOS, Android, OSX, Windows, Linux, All = 100, End)

ENUM(PublisherType, int8_t, None, Vastel, Ombrel, End)

ENUM(WithdrawState, int32_t, None, Withdrawing, Withdrawn, End)

ENUM(Language, int32_t, Unknown, Afrikaans, Arabic, Basque, Belarusian, Bulgarian, Catalan, Chinese, Czech, Danish,
     Dutch, English, Estonian, Faroese, Finnish, French, German, Greek, Hebrew, Icelandic, Indonesian, Italian,
     Japanese, Korean, Latvian, Lithuanian, Norwegian, Polish, Portuguese, Romanian, Russian, SerboCroatian, Slovak,
     Slovenian, Spanish, Swedish, Thai, Turkish, Ukrainian, Vietnamese, ChineseSimplified, ChineseTraditional,
     Hungarian)

// Zero is High, not None.
ENUM(GraphicsOption, int32_t, None = -1, High, Medium, Low, VeryLow, End)

ENUM(BannerType, int32_t, None, Normal, Urgent)

ENUM(LinkType, int32_t, None, ShopSpecialSaleTab, ShopBoxTab, ShopGoodsTab, ShopUniformTab, RankHonorShopPopup,
     ClubPopup, SuperPassPopup, ShopAdFreeReward, End)

}  // namespace Zez
