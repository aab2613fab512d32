// Clubs: their grades, sizes, roles, prices, points and weekly attendance.
#pragma once

#include "protocol/core/ItemEnums.h"
#include "tables/Table.h"

namespace QuintaroTable {

struct ClubGrade {
  int32_t ClubGradeId{};  // from 1
  int32_t ClubGradeNameId{};
  Text ClubGradeEmblem;  // in Texture/Club/, like the flag
  Text ClubGradeFlag;
  int32_t ClubCp{};  // the points that reach this grade
  int32_t ClubExtendId{};
  int8_t ClubAttendanceIdStart{};
  int8_t ClubAttendanceIdEnd{};
  bool Enable{};  // shown in the list of grades
  FIELDS(ClubGradeId, ClubGradeNameId, ClubGradeEmblem, ClubGradeFlag, ClubCp, ClubExtendId, ClubAttendanceIdStart,
         ClubAttendanceIdEnd, Enable)
};

// One size of a club.
struct ClubExtend {
  int32_t ClubExtendId{};
  int32_t ClubGradeId{};  // the lowest that may buy it
  int8_t ClubMemberMaxCount{};
  int16_t PriceValueMaxCountUp{};  // gems
  int8_t PositionManagerCount{};
  int8_t PositionAceCount{};
  FIELDS(ClubExtendId, ClubGradeId, ClubMemberMaxCount, PriceValueMaxCountUp, PositionManagerCount, PositionAceCount)
};

struct ClubPosition {
  int8_t PositionType{};  // a Zez::ClubPositionType
  int32_t PositionNameId{};
  int8_t PositionRanking{};  // these two are unread
  int8_t PositionMax{};
  bool AuthorityExpansion{};
  bool AuthorityRankUp{};
  bool AuthorityRankDown{};
  bool AuthorityClubName{};
  bool AuthorityEmblem{};  // unread
  bool AuthorityCountry{};
  bool AuthorityCondition{};
  bool AuthorityTrophyCondition{};  // unread
  bool AuthorityNotice{};
  bool AuthorityJoinAccept{};
  bool AuthorityRefuse{};
  bool AuthorityMandate{};
  bool AuthorityNoticeBoard{};
  bool AuthorityBan{};
  bool AuthorityDismiss{};
  bool AuthorityRegisterRecommendation{};  // unread
  FIELDS(PositionType, PositionNameId, PositionRanking, PositionMax, AuthorityExpansion, AuthorityRankUp,
         AuthorityRankDown, AuthorityClubName, AuthorityEmblem, AuthorityCountry, AuthorityCondition,
         AuthorityTrophyCondition, AuthorityNotice, AuthorityJoinAccept, AuthorityRefuse, AuthorityMandate,
         AuthorityNoticeBoard, AuthorityBan, AuthorityDismiss, AuthorityRegisterRecommendation)
};

// Read by position, never by EditType: clubEditCostTable[ClubEditCost::FoundingRow].
struct ClubEditCost {
  static constexpr int FoundingRow = 0;
  static constexpr int MovingRow = 1;
  static constexpr int RenamingRow = 2;

  int8_t EditType{};
  ::Zez::PriceType PriceType{};
  int16_t PriceValue{};
  FIELDS(EditType, PriceType, PriceValue)
};

// One way to earn club points.
struct ClubCpGet {
  int32_t ClubCpGetTypeDescId{};
  int8_t Cp{};
  int8_t DailyLimit{};
  FIELDS(ClubCpGetTypeDescId, Cp, DailyLimit)
};

// One step of the weekly attendance.
struct ClubAttendance {
  int32_t ClubAttendanceId{};
  int16_t NextStepNeed{};
  FIELDS(ClubAttendanceId, NextStepNeed)
};

struct ClubNews {
  int8_t ClubNewsType{};
  int32_t ClubNewsDescId{};
  FIELDS(ClubNewsType, ClubNewsDescId)
};

}  // namespace QuintaroTable

class ClubGradeTable : public ListDataBase<QuintaroTable::ClubGrade> {
 public:
  Row<Record> GetClubGrade(int gradeId) const { return First(&Record::ClubGradeId, gradeId); }
};

class ClubExtendTable : public ListDataBase<QuintaroTable::ClubExtend> {
 public:
  // The first size above its present member limit that a club of this grade may buy.
  Row<Record> GetNextExpand(int grade, int memberCount) const;
};
