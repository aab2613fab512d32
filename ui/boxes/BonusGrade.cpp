/*
 * Finds the table row of the last league's final grade and loads its emblem, or gives null without
 * a row.
 */
#include "ui/boxes/BonusGrade.h"

#include "core/settings/ResourceManager.h"
#include "engine/paint/Picture.h"
#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "tables/TableManager.h"

Row<QuintaroTable::MyLeagueGrade> BonusGrade::Current() {
  const auto lastWeek = UserData::Instance()->rankingInfo->MyLeagueEndData;
  // Without a finished league the lookup goes on with grade 0.
  return Tables().myLeagueGradeTable.GetLeagueGradeData(lastWeek ? +lastWeek->ResultGrade : 0);
}

Ref<Picture> BonusGrade::Emblem() {
  const auto grade = Current();
  return grade ? ResourceManager::LoadResource<Picture>("Texture/RankEmblem/" + grade->GradeEmblemResource) : nullptr;
}
