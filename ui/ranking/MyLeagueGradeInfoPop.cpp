/*
 * Shows the league's grades as emblems to scroll through, with the name and bonuses of one of
 * them. OpenOwn derives the opening grade and the highest one to list from the last finished
 * league. SetGradePop then makes the emblems, fills in the details and only afterwards sets up the
 * scrolling, which needs the items in place.
 */
#include "ui/ranking/MyLeagueGradeInfoPop.h"

#include "app/common/Emblems.h"
#include "core/common/Maths.h"
#include "core/ui/Open.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "protocol/league/RankingMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/LeagueTables.h"

namespace {

// For a player without a grade the popup opens on grade 1 and lists grades 1 to 3.
constexpr int FirstGrade = 1, FirstGrades = 3;

// Kinds run from 1, as their titles do.
std::string GetBonusTitle(int kind) {
  constexpr int Kinds = 7;
  if (kind < 1 || kind > Kinds) return "";
  // Counts on the seven titles having consecutive values: kind 1 gives the first title and kind 3
  // the one two places after it.
  return TextOf(SysMessageType(+SysMessageType::Ranking_TierInfo_Bonus_1 + kind - 1));
}

}  // namespace

SCREEN(MyLeagueGradeList, ModeScrollItem, WIDGETS(tx_Emblem))
SCREEN(MyLeagueGradeInfoPop, ModeScrollIPageUI, WIDGETS(lb_GradeName, bonusPlates, bonusTitles, bonusValues, gradePage))
SCREEN_PATH(MyLeagueGradeInfoPop, "UI/Prefabs/ranking/GradePopUpUI")

// Who has no grade yet sees the first ones.
void MyLeagueGradeInfoPop::OpenOwn() {
  const auto last = UserData::Instance()->rankingInfo->MyLeagueEndData;
  // There may be no finished league at all, or one that ended without a grade. Both count as
  // ungraded.
  const bool isGraded = last && last->ResultGrade != Zez::LeagueGrade::None;
  Open<MyLeagueGradeInfoPop>()->SetGradePop(isGraded ? +last->ResultGrade : FirstGrade,
                                            isGraded ? +last->MaxGrade : FirstGrades);
}

void MyLeagueGradeInfoPop::SetGradePop(int grade, int highest) {
  for (const auto& row : Tables().myLeagueGradeTable.All()) {
    if (+row->MyLeagueGradeId > highest) continue;
    Make<MyLeagueGradeList>(gradePage, grid->object)->tx_Emblem->picture = Common::GetGradeEmblem(row);
  }
  grid->Reposition();
  SetGradeInfo(grade);
  InitScroll();
  // Grades run from 1 and scroll items from 0, so grade 5 is item 4. This holds while the table
  // lists its grades in order from 1 without gaps.
  SetAutoScrollIndex(grade - 1);
  // Set after the scroll is placed; the opening grade's details are already filled in by then.
  onCenterCall = {this, &MyLeagueGradeInfoPop::OnGradeCentred};
}

void MyLeagueGradeInfoPop::SetGradeInfo(int grade) {
  lb_GradeName->text = TextOf(Tables().myLeagueGradeTable.GetLeagueGradeData(grade)->GradeNameId);
  const auto bonuses = Tables().myLeagueGradeBonusTable.GetLeagueBonus(grade);
  for (int i = 0; i < std::ssize(bonusTitles); ++i) {
    // The number of plates is fixed, so those beyond the grade's bonuses are hidden and their
    // texts cleared of the previous grade. With two bonuses, plates 0 and 1 are filled and the
    // rest are emptied. The three widget lists must be equally long, as one index serves them all.
    const auto bonus = i < bonuses.Count() ? bonuses[i] : nullptr;
    bonusPlates[i]->SetActive(bool(bonus));
    bonusTitles[i]->text = bonus ? GetBonusTitle(bonus->BonusType) : "";
    bonusValues[i]->text = bonus ? Common::GetFloatValueToString(bonus->BonusRatio, bonus->BonusRatioRound) + "%" : "";
  }
}
