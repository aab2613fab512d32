/*
 * Offers the profile pictures and sends the chosen one to the server. ListPictures gathers the
 * entries, SetPop makes one item for each, and the two lists share their indices, which is how a
 * tap finds its entry. A tap only moves the tick; OnClickOK sends the picture's address if it
 * differs from the current one. The account changes when the answer arrives, and the lobby is told
 * after that.
 */
#include "ui/profile/UserPicturePop.h"

#include <set>

#include "app/common/Texts.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "protocol/player/ProfileMessages.h"
#include "tables/TableManager.h"
#include "tables/economy/ProfileTables.h"
#include "ui/common/PhotoUI.h"

SCREEN(UserPictureItem, Screen, WIDGETS(checkObj, lockObj, photoUI) EVENTS(ItemClk))
SCREEN(UserPicturePop, Screen, WIDGETS(grid, IconItemObj) EVENTS(OnClickOK))
SCREEN_PATH(UserPicturePop, "UI/Prefabs/profile/ChangeFaceIconPopUpUI")

void UserPictureItem::SetItem(const std::string& photoURL, bool isExist, Action<> call) {
  photoUI->SetPhoto(photoURL);
  lockObj->SetActive(!isExist);
  clkCall = std::move(call);
}

std::vector<UserPicturePop::PictureData> UserPicturePop::ListPictures() {
  const UserData& user = *UserData::Instance();
  std::vector<PictureData> pictures;
  std::set<int> listed;
  auto add = [&](int id, bool isExist) {
    // Remembers the ids already offered as unlocked, so that the last pass does not list them
    // again as locked.
    listed.insert(id);
    pictures.push_back({Format("PicId:{0}", id), isExist});
  };

  for (const auto& row : Tables().profilePictureTable.GetDefaultProfiles()) add(row->ProfilePictureId, true);
  // These have an address but no table id, so they bypass add. They count as unlocked by the
  // default of isExist.
  for (const Text& url : user.PhotoUrlList) pictures.push_back({url});
  for (const Ref<UserPlayerData>& card : user.team->AllPlayers()) {
    // A card brings its picture only if it is owned and of rarity AllStar or above.
    if (!card->IsOwn() || card->rarity < Rarity::AllStar) continue;
    if (const auto row = Tables().profilePictureTable.FindPlayerData(card->basicId)) add(row->ProfilePictureId, true);
  }
  for (const auto& row : Tables().profilePictureTable.All(&QuintaroTable::ProfilePicture::ProfilePictureOpenType,
                                                          ProfilePictureOpenType::CardOwners)) {
    // What remains is shown locked. If a card has already added picture 12, it is skipped here,
    // while picture 13 without such a card is added with isExist false.
    if (!listed.contains(row->ProfilePictureId)) add(row->ProfilePictureId, false);
  }
  return pictures;
}

// The last that is the current one. Without one the first is chosen, yet not ticked.
void UserPicturePop::SetPop() {
  pictureDatas = ListPictures();
  selectedIdx = 0;
  for (int i = 0; i < std::ssize(pictureDatas); ++i) {
    const PictureData& picture = pictureDatas[i];
    const bool isCurrent = Common::PhotoURLEqualCheck(picture.photoURL, UserData::Instance()->PhotoUrl);
    if (isCurrent) selectedIdx = i;
    pictureItems.push_back(Make<UserPictureItem>(IconItemObj, grid->object));
    // The index is captured by value and is used for both pictureDatas and pictureItems, so
    // neither may be reordered or shortened while the popup is open.
    pictureItems.back()->SetItem(picture.photoURL, picture.isExist, {this, [this, i] { PictureClk(i); }});
    pictureItems.back()->SetCheck(isCurrent);
  }
  grid->Reposition();
}

void UserPicturePop::PictureClk(int idx) {
  // This is where a locked picture is refused; the item itself passes on every tap, and its lock
  // is only for show.
  if (idx == selectedIdx || !pictureDatas.at(idx).isExist) return;
  AudioManager::Instance()->PlayUINormalClk();
  selectedIdx = idx;
  for (int i = 0; i < std::ssize(pictureItems); ++i) pictureItems[i]->SetCheck(i == idx);
}

void UserPicturePop::OnClickOK() {
  AudioManager::Instance()->PlayUIConfirmClk();
  const std::string& chosen = pictureDatas.at(selectedIdx).photoURL;
  // Uses the same comparison as SetPop, so a picture ticked there as current closes the popup
  // without a request.
  if (Common::PhotoURLEqualCheck(chosen, UserData::Instance()->PhotoUrl)) return object->Destroy();
  const auto message = New<ZezGame::PhotoChangeReq>();
  message->Photo = chosen;
  Quintaro2WebClient::Request(message, true, {this, &UserPicturePop::RcvPhotoChange});
}

void UserPicturePop::RcvPhotoChange(Ref<ZezGame::PhotoChangeRes> answer) {
  // The server's version of the address is kept, not the one that was sent.
  UserData::Instance()->PhotoUrl = answer->Photo;
  NotifyLobby(&LobbyController::profileUpdate);
  object->Destroy();
}
