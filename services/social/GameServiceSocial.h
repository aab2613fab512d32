// Not called by the game.
// Who the player is on Facebook or in the platform's game service, and who their friends are.
#pragma once

#include <string>

#include "engine/base/Action.h"
#include "engine/base/Enum.h"
#include "engine/base/List.h"

class Picture;

ENUM(SocialType, int32_t, GameCenter, GoogleGameService, Facebook, Steam)
ENUM(PhotoLoad, int32_t, None, Normal, HiRes)
ENUM(GameServiceResult, int32_t, LoginRequired, Succeeded, Failed, PermissionRequired)

struct SocialPlayerInfo {
  std::string id, name;
  Ref<Picture> photo;
  SocialType socialType = SocialType::GameCenter;
};

namespace GameServiceSocial {

using Players = List<Ref<SocialPlayerInfo>>;
using OnLoadPlayerInfo = Action<GameServiceResult, Ref<SocialPlayerInfo>>;
using OnLoadFriendsList = Action<GameServiceResult, Players>;

bool IsLoggedIn();  // To the game service.
bool IsFBFriendsListGranted();

// Facebook goes first. Signed in to neither, the callback never runs.
void LoadMyInfo(PhotoLoad downloadPhoto, OnLoadPlayerInfo callback);
// Fills the record in place. A photo that cannot be loaded stays absent, and is no failure.
void LoadPlayerInfo(Ref<SocialPlayerInfo> playerInfo, PhotoLoad downloadPhoto, OnLoadPlayerInfo callback);

// Only Facebook has friends to tell of.
void LoadFriendsList(OnLoadFriendsList callback);
// The given friends come first.
void LoadFBFriendsList(Players friends, OnLoadFriendsList callback);
void LoadFBInvitableFriendsList(OnLoadFriendsList callback);

// Records of the game service, with nothing but their ids.
Players ConvertSocialPlayerInfoList(const List<std::string>& ids);

}  // namespace GameServiceSocial
