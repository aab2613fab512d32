/*
 * Turns a manager's record into the texts of the record tab and a list of the best ranks by league
 * grade. The totals and the global rank fill fixed labels, while each grade with a best rank gets
 * a row made from the template. Setting adds rows without removing earlier ones, so it is meant to
 * be called once per screen.
 */
#include "ui/profile/UserInfoRecord.h"

#include "app/common/Emblems.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserRecordData.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/modes/LeagueTables.h"
#include "ui/common/RankingUI.h"

SCREEN(UserInfoSuperRankingItem, Screen, WIDGETS(leagueGradeIcon, rank))
SCREEN(UserInfoRecord, Screen,
  WIDGETS(winLose, winRate, winStrike, score, homerun, strikeout, globalRank, globalRankIcon)
  WIDGETS(superRanking, superRankListItem, noRanking))

void UserInfoSuperRankingItem::Setting(int grade, int best) {
  leagueGradeIcon->picture = Common::GetGradeEmblem(Tables().myLeagueGradeTable.GetLeagueGradeData(grade));
  rank->Setting(best);
}

void UserInfoRecord::Setting(const UserRecordData& info) {
  const Zez::UserRecord& data = *info.Data;
  winLose->text = Format("{0}/{1}/{2}", data.Win, data.Draw, data.Lose);
  winRate->text = info.WinRate();
  winStrike->text = ToText(data.ContinuousWinBest);
  score->text = ToText(data.Score);
  homerun->text = ToText(data.Homerun);
  strikeout->text = ToText(data.StrikeOut);

  Common::SetGlobalRankEmblem(data.BestGlobalRank, globalRankIcon);
  // If the helper leaves the icon disabled, it is switched on again with a default emblem, so the
  // place beside the rank is not left blank.
  if (!globalRankIcon->IsEnabled()) {
    globalRankIcon->SetEnabled(true);
    globalRankIcon->Load("Texture/GlobalEmblem/Thu_Emblem_Global0");
  }
  globalRank->text = SysMessageTableHelper::GetRanking(data.BestGlobalRank);

  noRanking->SetActive(data.BestSuperRank.empty());
  // Counts down so that the highest grade is placed first. This relies on the grades from Bronze1
  // to Diamond3 having consecutive, rising values. Grades without a best rank get no row.
  for (int grade = +Zez::LeagueGrade::Diamond3; grade >= +Zez::LeagueGrade::Bronze1; --grade) {
    if (!data.BestSuperRank.Contains(Zez::LeagueGrade(grade))) continue;
    Make<UserInfoSuperRankingItem>(superRankListItem, superRanking->object)
        ->Setting(grade, data.BestSuperRank.Find(Zez::LeagueGrade(grade)));
  }
  superRanking->Reposition();
}
