// The pictures of logos, uniforms, stadiums, classes, clubs and world ranks.
#pragma once

#include "tables/Table.h"

class Picture;
class Texture;

namespace QuintaroTable {
struct StadiumBasic;
struct Class;
struct MyLeagueGrade;
struct Uniform;
}  // namespace QuintaroTable

namespace Common {

// A logo is that of a uniform, and has its id. Without a row there is no picture.
Ref<Picture> GetLogoTexture(const Row<QuintaroTable::Uniform>& uniform);
Ref<Picture> GetLogoTexture(int logoID);
Ref<Picture> GetLogoTextureSmall(int uniformID);
Ref<Picture> GetUniformTexture(const Row<QuintaroTable::Uniform>& uniform);

// A small picture, a smaller round one, and one that fills the screen.
Ref<Picture> GetStadiumIcon(const QuintaroTable::StadiumBasic& stadium);
Ref<Picture> GetStadiumLogo(const QuintaroTable::StadiumBasic& stadium);
Ref<Picture> GetStadiumBack(const QuintaroTable::StadiumBasic& stadium);
// One whose name follows from the icon's: "Main" for the lobby, or "Info" with a view from "1" to "3".
Ref<Picture> GetStadiumImage(const QuintaroTable::StadiumBasic& stadium, std::string_view kind,
                             std::string_view view = {});

// The ballpark of the player's team, as the lobby shows it. Absent if this version does not know it.
Ref<Picture> GetHomeStadiumImage();

// The player's grade in the weekly league. Absent without one, and until the end of the last week has been asked for.
Row<QuintaroTable::MyLeagueGrade> GetOwnGrade();
// Without a grade there is no picture.
Ref<Picture> GetGradeEmblem(const Row<QuintaroTable::MyLeagueGrade>& grade = GetOwnGrade());
Ref<Picture> GetClassEmblem(const QuintaroTable::Class& userClass);
// By a club's grade.
Ref<Picture> GetClubEmblem(int gradeId);
Ref<Picture> GetClubFlag(int gradeId);
// Switches the widget off for a rank that has no emblem.
void SetGlobalRankEmblem(int rank, const Ref<Texture>& globalRankIcon);

}  // namespace Common
