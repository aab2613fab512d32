/*
 * Gives the game one view of players and friends over two sources, Facebook and the platform's
 * game service. The public functions check the login and choose the source; the helpers above them
 * ask it and fill SocialPlayerInfo objects. Requests are answered later through callbacks, so each
 * lambda holds the player, or the list, and the callback until then.
 */
#include "services/social/GameServiceSocial.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/device/phone/GameServices.h"
#include "engine/device/phone/SignIn.h"
#include "engine/paint/Picture.h"
#include "net/ThreadSafeDispatcher.h"
#include "net/account/Account.h"

namespace GameServiceSocial {
namespace {

using Phone::GameServices;
using Phone::SocialAnswer;
using Vastel::ThreadSafeDispatcher;
using Vastel::Account::IsLoggedInFacebook;
using enum GameServiceResult;

constexpr char MyName[] = "/me?fields=name";
constexpr char MyFriends[] = "/me/friends?fields=id,name";
constexpr char InvitableFriends[] = "/me/invitable_friends?fields=id,name,picture.width(128).height(128).type(normal)";
// For id 42 in high resolution this becomes "42/picture?type=square&height=512&width=512": {1}
// serves for both sides.
constexpr char PhotoOf[] = "{0}/picture?type=square&height={1}&width={1}";
constexpr int NormalSide = 128, HiResSide = 512;

// A photo that is already there is kept, whatever size is asked for. A picture that does not
// arrive or cannot be decoded leaves the photo null, and the result is still Succeeded.
void LoadFacebookPhoto(Ref<SocialPlayerInfo> player, PhotoLoad size, OnLoadPlayerInfo callback) {
  if (!IsLoggedInFacebook()) return callback(LoginRequired, player);
  if (player->photo || size == PhotoLoad::None) return callback(Succeeded, player);
  auto answered = [player, callback](std::optional<SocialAnswer> answer) {
    std::optional<Image> image = answer ? Image::Decode(answer->picture) : std::nullopt;
    player->photo = image ? Picture::FromImage(std::move(*image)) : nullptr;
    callback(Succeeded, player);
  };
  std::string path = Format(PhotoOf, player->id, size == PhotoLoad::HiRes ? HiResSide : NormalSide);
  GameServices::Current().AskSocialNetwork(path, {Nobody, answered});
}

void FillFromGameService(Ref<SocialPlayerInfo> player, const Phone::GamePlayer& current, PhotoLoad size,
                         OnLoadPlayerInfo callback) {
  player->name = current.name;
  // Cleared first, so that a player without a picture address, or one loaded with PhotoLoad::None,
  // does not keep an old photo.
  player->photo = nullptr;
  std::string url = size == PhotoLoad::HiRes ? current.photoUrl : current.iconUrl;
  if (size == PhotoLoad::None || url.empty()) return callback(Succeeded, player);
  auto loaded = [player, callback](Ref<Picture> photo) {
    player->photo = photo;
    callback(Succeeded, player);
  };
  ThreadSafeDispatcher::Instance()->LoadImageFromUrl(url, {Nobody, loaded});
}

void LoadMyFacebookInfo(PhotoLoad size, OnLoadPlayerInfo callback) {
  auto me = New<SocialPlayerInfo>();
  me->socialType = SocialType::Facebook;
  auto answered = [me, size, callback](std::optional<SocialAnswer> answer) {
    // The id comes from the session, as the request asks for the name alone. The session is read
    // when the answer arrives, because it may have ended in the meantime.
    std::optional<Phone::Credential> session = Phone::SignIn::Current().Session(Phone::Provider::Facebook);
    if (!session || !answer || !answer->fields.contains("name")) return callback(Failed, me);
    me->id = session->userId;
    me->name = answer->fields["name"];
    LoadFacebookPhoto(me, size, callback);
  };
  GameServices::Current().AskSocialNetwork(MyName, {Nobody, answered});
}

void LoadMyGameServiceInfo(PhotoLoad size, OnLoadPlayerInfo callback) {
  auto me = New<SocialPlayerInfo>();
  me->socialType = SocialType::GoogleGameService;
  auto answered = [me, size, callback](std::optional<Phone::GamePlayer> current) {
    if (!current) return callback(Failed, me);
    // Set here because FillFromGameService leaves the id alone.
    me->id = current->id;
    FillFromGameService(me, *current, size, callback);
  };
  GameServices::Current().LoadPlayer({Nobody, answered});
}

// The result is `first` followed by the friends in the answer: 2 and 3 make 5, with no check for
// duplicates. Without an answer the callback gets Failed and an empty list, not `first`. An answer
// without a list is logged and succeeds with `first` alone.
void AskForFriends(const char* path, Players first, OnLoadFriendsList callback) {
  auto answered = [first, callback](std::optional<SocialAnswer> answer) {
    if (!answer) return callback(Failed, Players::Empty());
    if (!answer->data) Log::Error("The answer about friends has no list");
    Players friends = Players::From(first);
    for (SocialAnswer::Fields& entry : answer->data.value_or(std::vector<SocialAnswer::Fields>())) {
      friends.Add(New<SocialPlayerInfo>(SocialPlayerInfo{entry["id"], entry["name"], {}, SocialType::Facebook}));
    }
    callback(Succeeded, friends);
  };
  GameServices::Current().AskSocialNetwork(path, {Nobody, answered});
}

}  // namespace

bool IsLoggedIn() { return Vastel::Account::IsLoggedInGameService(); }
bool IsFBFriendsListGranted() { return Vastel::Account::IsFBPermissionGranted("user_friends"); }

// Facebook goes first when the player is logged in to both.
void LoadMyInfo(PhotoLoad downloadPhoto, OnLoadPlayerInfo callback) {
  if (IsLoggedInFacebook()) return LoadMyFacebookInfo(downloadPhoto, callback);
  if (IsLoggedIn()) LoadMyGameServiceInfo(downloadPhoto, callback);
}

// The given object is filled in place and handed back with every result, failures included.
void LoadPlayerInfo(Ref<SocialPlayerInfo> playerInfo, PhotoLoad downloadPhoto, OnLoadPlayerInfo callback) {
  if (playerInfo->socialType == SocialType::Facebook) return LoadFacebookPhoto(playerInfo, downloadPhoto, callback);
  if (!IsLoggedIn()) return callback(LoginRequired, playerInfo);
  auto answered = [=](std::optional<Phone::GamePlayer> current) {
    if (current) {
      FillFromGameService(playerInfo, *current, downloadPhoto, callback);
    } else {
      callback(Failed, playerInfo);
    }
  };
  GameServices::Current().LoadPlayer({Nobody, answered});
}

// The game service is not asked for friends: its players get Succeeded with no list, by way of the
// dispatcher.
void LoadFriendsList(OnLoadFriendsList callback) {
  if (IsLoggedInFacebook()) return LoadFBFriendsList({}, callback);
  if (!IsLoggedIn()) return callback(LoginRequired, {});
  ThreadSafeDispatcher::Invoke({Nobody, [callback] { callback(Succeeded, {}); }});
}

// The token is refreshed before the permission is looked at. Without login or permission the
// callback gets `friends` back as it came, so a caller that collects several lists loses nothing.
void LoadFBFriendsList(Players friends, OnLoadFriendsList callback) {
  if (!IsLoggedInFacebook()) return callback(LoginRequired, friends);
  // The player may have taken the permission back since the token was made.
  auto refreshed = [friends, callback] {
    if (IsFBFriendsListGranted()) {
      AskForFriends(MyFriends, friends, callback);
    } else {
      callback(PermissionRequired, friends);
    }
  };
  Phone::SignIn::Current().Refresh(Phone::Provider::Facebook, {Nobody, refreshed});
}

// Needs the Facebook login only; unlike LoadFBFriendsList it neither refreshes the token nor looks
// at the friends permission.
void LoadFBInvitableFriendsList(OnLoadFriendsList callback) {
  if (IsLoggedInFacebook()) {
    AskForFriends(InvitableFriends, {}, callback);
  } else {
    callback(LoginRequired, {});
  }
}

// Makes players that have just an id and the game service as their type. An absent list stays
// absent, and an empty one gives an empty list, so callers can tell the two apart.
Players ConvertSocialPlayerInfoList(const List<std::string>& ids) {
  Players players;
  if (!ids.IsAbsent()) players = Players::Empty();
  for (const std::string& id : ids) {
    players.Add(New<SocialPlayerInfo>(SocialPlayerInfo{.id = id, .socialType = SocialType::GoogleGameService}));
  }
  return players;
}

}  // namespace GameServiceSocial
