// The shared enumerations of items, the shop, rewards and mail. Their numbers travel.
#pragma once

#include "engine/base/Enum.h"

namespace Zez {

// The numbers jump from Shift, 7, to RewardBox, 11, and then run on to RewardCardSelection, 29,
// and End, 30; so a loop from None to End also meets 8, 9 and 10, which name nothing. Other
// enumerations here number the same words differently: Gold is 1 here and in PriceType but 2 in
// RewardEventType, HonorPoint is 23 here and 5 in PriceType, Costume 27 here and 10 in
// ProductType. RewardType agrees on ShopBox, 12, but its 13 is NormalCard where this one has
// Clover. Convert by name, not by casting the number.
ENUM(ItemType, int16_t, None, Gold, Gem, Cash, Batter, Pitcher, Uniform, Shift, RewardBox = 11, ShopBox, Clover,
     StatusResetTicket, StarPiece, RewardCard, RewardBoxStarPiece, SituationStarPiece, SkillChangeTicket,
     QuickDeliveryTicket, POMTicket, SituationTrainingTicket, HonorPoint, HonorShopRandomGold, Consumable,
     SpecialLessonTicket, Costume, AdPass, RewardCardSelection, End)

ENUM(PriceType, int8_t, None, Gold, Gem, Cash, AD, HonorPoint, End)

ENUM(ProductType, int32_t, None, GameMoney, Box, Uniform, Package, SuperPass, DailyDeal, Membership, Consumable,
     StepPackage, Costume, End)

ENUM(PackageType, int8_t, None, Beginner, MonthlyFixed, TimeStay, SoldStay, ClassOpen, ContinuousBuy, End)

ENUM(PackageProvideAccessType, int32_t, None, Daily, Connect, End)

ENUM(StampType, int32_t, None, Cool, Great, Superb, Awesome, Value, End)

ENUM(BoxType, int8_t, None, CrestmarkStar, RewardCoolTime, RewardPrompt, RewardPosition, RewardClass, ShopNormal,
     ShopStarPiece, ShopClass, HotTimeStorage, End)

ENUM(RewardType, int32_t, None, Gold, Jewel, Character, Equipment, Skill, Time, Box = 11, ShopBox, NormalCard,
     MinorCard, MajorCard, AllStarCard, Ball = 21, EventCoin, End)

ENUM(RewardEventType, int16_t, None, Box, Gold, Gem, End)

ENUM(RewardBoxSlotStep, int8_t, None, Normal, Attendance, End)

ENUM(RewardBoxState, int8_t, None, Locked, Processing, Openable, End)

ENUM(AttendanceType, int32_t, None, Accumulated, Reset, End)

ENUM(BuffChestKeyConditionType, int32_t, None, FirstWin, FirstOpenByStadium, End)

ENUM(MembershipState, int8_t, None, Attendance, Absent, Rewarded, End)

ENUM(SuperPassBenefitType, int8_t, None, Reward, Car, WinGold, Hawkeye, LessonTicketMaxUp, End)

ENUM(TaskType, int8_t, None, MyLeagueWin, MyLeagueDraw, MyLeagueLose, End)

ENUM(MailTitle, int8_t, None, Normal, GlobalRankingReward, MyLeagueReward, PackageReward, FreeReward, TodayGiftReward,
     CrestmarkReward, CooperationPhaseClear, Maintenance, TempMaintenance, UnPaidReward, UnPaidProduct, ErrorReward,
     AccessReward, Event, Gift, TimeGift, OpeningMission, SituationTrainingReward, StadiumPlayCountReward,
     PieceOfMemoryStageReward, PieceOfMemoryChapterReward, PreRegistation, EventReplaceReward, WorldRankingReward,
     SuperPassFreeReward, SuperPassSpecialReward, MembershipSpecialReward, SuperSurvivalReward, ClubConfrontationRank,
     ClubConfrontationRoster, MembershipPremiumGemReward, MembershipGemPackedReward, StepPackageReward, WelcomeEvent,
     LongTermAttendance, MembershipAdPassReward, End)

// When a uniform is listed.
ENUM(ViewType, int8_t, None, Always, UniformShopPeriod, HonorShopPeriod, End)

}  // namespace Zez
