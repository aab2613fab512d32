/*
 * Fills in a player's photo, flag and national mark, skipping parts the layout lacks. A photo is
 * taken from the stock pictures, downloaded, or replaced by the default face. The last address
 * asked for is remembered, so that a slow download cannot overwrite a newer photo.
 */
#include "ui/common/PhotoUI.h"

#include "app/common/Flags.h"
#include "app/global/WebPictures.h"
#include "engine/base/Format.h"
#include "engine/widgets/Texture.h"
#include "model/team/BattleTeamData.h"
#include "tables/TableManager.h"
#include "tables/economy/ProfileTables.h"

namespace {

Row<QuintaroTable::ProfilePicture> StockPhoto(std::string_view url) {
  constexpr std::string_view Prefix = "PicId:";
  // "PicId:7" gives 7. If no number follows the prefix there is no id, and SetPhoto goes on to the
  // default face.
  const std::optional<int> id = url.starts_with(Prefix) ? ParseInt(url.substr(Prefix.size())) : std::nullopt;
  return id ? Tables().profilePictureTable.Get(*id) : nullptr;
}

}  // namespace

SCREEN(PhotoUI, Screen, OPTIONAL(photo, flag, nationPlayerObj))

void PhotoUI::Setting(const std::string& url, const std::string& country, bool isNationPlayer) {
  SetPhoto(url);
  SetFlag(country);
  SetNationPlayer(isNationPlayer);
}

void PhotoUI::Setting(const BattleTeamData& side) { Setting(side.photoUrl, side.country, side.IsNationalPlayer); }

void PhotoUI::SetPhoto(const std::string& url, Action<Ref<Picture>> callback) {
  if (!photo) return;
  // Set for stock pictures too, so a download still under way for an earlier address is dropped
  // when it arrives.
  photoUrl = url;
  if (const auto stock = StockPhoto(url)) return photo->Load("Texture/Face/" + stock->ProfilePictureResource);
  if (url.starts_with("http")) {
    Download(url, callback);
    // With no picture to keep, the default face fills in. The callback then runs now and again
    // when the download ends.
    if (photo->picture) return;
  }
  photo->Load("Texture/Face/Face_Default");
  callback(photo->picture);
}

void PhotoUI::Download(const std::string& url, Action<Ref<Picture>> callback) {
  auto arrived = [this, url, callback = Pending(std::move(callback))](Ref<Picture> picture) {
    if (!photo || url != photoUrl) return;  // A list's cell may show somebody else by now.
    // Without a picture the one on show stays, and the callback is given that.
    if (picture) photo->picture = picture;
    callback(photo->picture);
  };
  WebPictures::RequsetWebImage({}, url, {}, {this, arrived});
}

void PhotoUI::SetFlag(const std::string& country) {
  if (flag) flag->picture = CountriesFlags::LoadFlagTexture(country);
}

void PhotoUI::SetNationPlayer(bool isNationPlayer) {
  if (nationPlayerObj) nationPlayerObj->SetActive(isNationPlayer);
}
