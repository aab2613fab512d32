/*
 * Finds pictures by building a resource path from a fixed folder and a name stored in a table row.
 * Logos go through LogoOf and ballparks through StadiumImage, with some ballpark names made by
 * rewriting the icon's name. An absent uniform, grade or home ballpark gives no picture, while the
 * club functions need an id that has a row.
 */
#include "app/common/Emblems.h"

#include "core/settings/ResourceManager.h"
#include "engine/base/Strings.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "protocol/league/RankingMessages.h"
#include "tables/TableManager.h"
#include "tables/economy/UniformTables.h"
#include "tables/match/StadiumTables.h"
#include "tables/modes/ClassTables.h"
#include "tables/modes/ClubTables.h"
#include "tables/modes/LeagueTables.h"

namespace {

Ref<Picture> LogoOf(const Row<QuintaroTable::Uniform>& uniform, const char* suffix) {
  // A lookup by id may find no row, and this check covers all three logo functions.
  if (!uniform) return {};
  return ResourceManager::LoadResource<Picture>("Texture/TeamLogo/Icon_Club" + uniform->LogoResource + suffix);
}

Ref<Picture> StadiumImage(const std::string& name) {
  return ResourceManager::LoadResource<Picture>("Texture/StadiumImage/" + name);
}

}  // namespace

Ref<Picture> Common::GetLogoTexture(const Row<QuintaroTable::Uniform>& uniform) { return LogoOf(uniform, ""); }
Ref<Picture> Common::GetLogoTexture(int logoID) { return LogoOf(Tables().uniformTable.Get(logoID), ""); }
Ref<Picture> Common::GetLogoTextureSmall(int uniformID) { return LogoOf(Tables().uniformTable.Get(uniformID), "_S"); }

Ref<Picture> Common::GetUniformTexture(const Row<QuintaroTable::Uniform>& uniform) {
  return uniform ? ResourceManager::LoadResource<Picture>("Texture/TeamLogo/" + uniform->UniformIcon) : nullptr;
}

Ref<Picture> Common::GetStadiumIcon(const QuintaroTable::StadiumBasic& stadium) {
  return StadiumImage(stadium.StadiumIcon);
}
Ref<Picture> Common::GetStadiumLogo(const QuintaroTable::StadiumBasic& stadium) {
  // The name is derived from the icon's: "Thu_Stadium_A" would give "Thu_Icon_A".
  return StadiumImage(Replace(stadium.StadiumIcon, "Stadium", "Icon"));
}
Ref<Picture> Common::GetStadiumBack(const QuintaroTable::StadiumBasic& stadium) {
  return StadiumImage(stadium.StadiumBg);
}
Ref<Picture> Common::GetStadiumImage(const QuintaroTable::StadiumBasic& stadium, std::string_view kind,
                                     std::string_view view) {
  // With kind "Info" and view "2", an icon named "Thu_A" would give "Info_A2"; an empty view
  // appends nothing.
  return StadiumImage(Replace(stadium.StadiumIcon, "Thu", kind).append(view));
}

Ref<Picture> Common::GetHomeStadiumImage() {
  const auto stadium = Tables().stadiumBasicTable.GetDataFromBasicID(UserData::Instance()->HomeBasicStadiumID);
  return stadium ? GetStadiumImage(*stadium, "Main") : nullptr;
}

Row<QuintaroTable::MyLeagueGrade> Common::GetOwnGrade() {
  // rankingInfo must exist by now; only the week's result inside it may be absent.
  const auto lastWeek = UserData::Instance()->rankingInfo->MyLeagueEndData;
  return lastWeek ? Tables().myLeagueGradeTable.GetLeagueGradeData(+lastWeek->ResultGrade) : nullptr;
}

Ref<Picture> Common::GetGradeEmblem(const Row<QuintaroTable::MyLeagueGrade>& grade) {
  return grade ? ResourceManager::LoadResource<Picture>("Texture/RankEmblem/" + grade->GradeEmblemResource) : nullptr;
}

Ref<Picture> Common::GetClassEmblem(const QuintaroTable::Class& userClass) {
  return ResourceManager::LoadResource<Picture>("Texture/LeagueEmblem/" + userClass.ClassResource);
}

Ref<Picture> Common::GetClubEmblem(int gradeId) {
  // gradeId must have a row in the club grade table, since the result is dereferenced at once. The
  // same holds for GetClubFlag.
  return ResourceManager::LoadResource<Picture>("Texture/Club/" +
                                                Tables().clubGradeTable.GetClubGrade(gradeId)->ClubGradeEmblem);
}
Ref<Picture> Common::GetClubFlag(int gradeId) {
  return ResourceManager::LoadResource<Picture>("Texture/Club/" +
                                                Tables().clubGradeTable.GetClubGrade(gradeId)->ClubGradeFlag);
}

void Common::SetGlobalRankEmblem(int rank, const Ref<Texture>& globalRankIcon) {
  // Ranks below 1 do not reach the table; they count as having no band.
  const auto band = rank < 1 ? nullptr : Tables().globalRankingTable.FindData(rank);
  // Set both ways, so a widget that was off for one rank comes back for the next.
  globalRankIcon->SetEnabled(bool(band));
  if (band) globalRankIcon->Load("Texture/GlobalEmblem/" + band->GlobalEmblemResource);
}
