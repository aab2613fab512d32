// The stock pictures of a profile, and the list of logos. Screens take a logo from its uniform's row.
#pragma once

#include "tables/Table.h"

// Who may choose a picture. Only the owners of All-Stars and Legends count.
ENUM(ProfilePictureOpenType, int8_t, Everyone, CardOwners)

namespace QuintaroTable {

struct ProfilePicture {
  int32_t ProfilePictureId{};  // a photo text names it as "PicId:7"
  ::ProfilePictureOpenType ProfilePictureOpenType{};
  bool PlayerType{};            // a pitcher's
  int32_t BasicId{};            // the card that it shows
  Text ProfilePictureResource;  // in Texture/Face/
  FIELDS(ProfilePictureId, ProfilePictureOpenType, PlayerType, BasicId, ProfilePictureResource)
};

struct Logo {
  int32_t LogoBasicId{};
  Text LogoResource;
  FIELDS(LogoBasicId, LogoResource)
};

}  // namespace QuintaroTable

class ProfilePictureTable : public ListDataBase<QuintaroTable::ProfilePicture> {
 public:
  Row<Record> Get(int id) const { return First(&Record::ProfilePictureId, id); }
  Row<Record> FindPlayerData(int basicId) const { return First(&Record::BasicId, basicId); }
  List<Row<Record>> GetDefaultProfiles() const {
    return All(&Record::ProfilePictureOpenType, ProfilePictureOpenType::Everyone);
  }
};
