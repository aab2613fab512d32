#include "match/link/LeagueReports.h"

#include "app/global/ProgressReports.h"
#include "engine/base/Format.h"
#include "engine/device/phone/Reports.h"
#include "match/Match.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "protocol/battle/GameEndMessages.h"
#include "tables/SysMessageType.h"
#include "tables/modes/ClassTables.h"

namespace {

void CountFirstGames(int games, bool won) {
  constexpr const char* Ordinals[] = {"1st", "2nd", "3rd"};
  if (games == std::ssize(Ordinals) + 1) return ProgressReports::RequestKeyCount("game_4thtend");
  if (games < 1 || games > std::ssize(Ordinals)) return;
  ProgressReports::RequestKeyCount(Format("game_{0}end", Ordinals[games - 1]));
  if (won) ProgressReports::RequestKeyCount(Format("game_{0}win", Ordinals[games - 1]));
}

}  // namespace

void ReportLeagueResult(const ZezBattle::GameEndResult& result) {
  const UserData& user = *UserData::Instance();
  const std::string rank = ToText(SysMessageType(user.Class()->ClassNumberId));
  const bool won = result.WinTeam == Game().m_data.m_myHomeAway;
  Phone::Reports::Attribution("af_1v1_league", {{"af_class", rank}});
  Phone::Reports::Analytics("fi_1v1_league", {{"fi_class", rank}});
  Phone::Reports::Attribution(Format("af_1v1_league_class{0}", user.ClassId), {{"af_success", won ? "yes" : "no"}});
  CountFirstGames(user.record->GameCount(), won);
  if (result.IsClassFirst) Phone::Reports::Analytics("fi_class_start", {{"fi_class", rank}});
}
