/*
 * Gathers short lookups over the current match, the tables and the player's data. They keep
 * nothing themselves, so each answer reflects the moment of the call, and the match ones need that
 * match to be in place.
 */
#include "ui/pairing/MatchFacts.h"

#include "app/common/Emblems.h"
#include "core/common/Maths.h"
#include "engine/base/Format.h"
#include "match/Match.h"
#include "model/account/UserData.h"
#include "tables/ConstantTable.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/LeagueTables.h"

const ZezBattle::GameEndResult& LeagueResult() { return *Game().m_data.gameEnd->GameEndResult; }

Row<QuintaroTable::StadiumBasic> StadiumOfMatch() {
  return Tables().stadiumBasicTable.GetDataFromBasicID(Game().m_data.m_currentStadium->StadiumBasicId);
}

std::string HomeBonusText(SysMessageType what) {
  return Format("{0} +{1}%", TextOf(what), ConstantTable::Values().HomeStadiumBonusRate);
}

std::string GradeBonusPercent() {
  const auto bonuses = Tables().myLeagueGradeBonusTable.GetLeagueBonus(+UserData::Instance()->LeagueGrade);
  // Only the first row counts. No row, or a ratio of zero or less, gives the empty text by which
  // the reward widget knows to show no bonus.
  if (bonuses.empty() || bonuses[0]->BonusRatio <= 0) return "";
  return Common::GetFloatValueToString(bonuses[0]->BonusRatio, bonuses[0]->BonusRatioRound);
}

Ref<Picture> GradeBonusEmblem() {
  return Common::GetGradeEmblem(Tables().myLeagueGradeTable.GetLeagueGradeData(+UserData::Instance()->LeagueGrade));
}
