// The pictures of logos, uniforms, stadiums, classes and world ranks.
#pragma once

#include "tables/Table.h"

class Picture;
class Texture;

namespace QuintaroTable {
struct StadiumBasic;
struct Class;
struct Uniform;
}  // namespace QuintaroTable

namespace Common {

// A logo is that of a uniform, and has its id. Without a row there is no picture.
Ref<Picture> GetLogoTexture(const Row<QuintaroTable::Uniform>& uniform);
Ref<Picture> GetLogoTexture(int logoID);
Ref<Picture> GetLogoTextureSmall(int uniformID);
Ref<Picture> GetUniformTexture(const Row<QuintaroTable::Uniform>& uniform);

// A small picture, and one that fills the screen.
Ref<Picture> GetStadiumIcon(const QuintaroTable::StadiumBasic& stadium);
Ref<Picture> GetStadiumBack(const QuintaroTable::StadiumBasic& stadium);

Ref<Picture> GetClassEmblem(const QuintaroTable::Class& userClass);
// Switches the widget off for a rank that has no emblem.
void SetGlobalRankEmblem(int rank, const Ref<Texture>& globalRankIcon);

}  // namespace Common
