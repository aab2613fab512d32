// Signing in: as the device's own account, or through a provider. These travel under the handshake key.
// The members that the kinds share stand in bases, so that one piece of code can fill or read them all; where each
// stands on the wire is said by the kind's own list.
#pragma once

#include "engine/base/Set.h"
#include "protocol/core/Protocol.h"
#include "protocol/records/Session.h"

namespace ZezGame {

// What every sign-in says of the device.
struct SignInRequest {
  Text AccountPass;  // the account id kept on the device, or the placeholder that asks for a new account
  Text Duid;         // the device's identifier
  Text Adid;         // the advertising identifier
  Text Telecom;      // the network operator
  Zez::MarketType Market{};
  Zez::OsType Os{};
  Text ClientVersion;
  Text DeviceInfo;  // operating system and model, separated by "|"
  Text ReservedText;
  bool ReservedFlag{};
  Text Language;  // a member name of Zez::Language
};

struct ProviderSignInRequest : SignInRequest {
  Zez::LinkOption Link{};  // None at first; then the user's choice in a conflict
  Text Name;               // as the provider shows the user
};

// What every sign-in is told.
struct SignInAnswer {
  Text AccountPass;  // to keep for the next sign-in
  int64_t Suid{};
  uint32_t Hash{};                        // makes the session key from the handshake key
  Set<Zez::AccountType> AllAccountTypes;  // every linked provider
  int64_t BlockedSuid{};                  // these three come with the result UserBlocked
  Zez::BlockType BlockType{};
  TimeSpan BlockRemainTime;  // TimeSpan::Max() is for ever
  Zez::WithdrawState WithdrawState{};
  TimeSpan WithdrawRemainTime;
  List<uint8_t> SubMetaData;
};

struct ProviderSignInAnswer : SignInAnswer {
  Zez::AccountType LocalAccountType{};  // these three describe the account on the device, in a conflict
  Text LocalAccountId;
  Text LocalAccountName;
  List<uint8_t> ExtraData;  // both accounts: see Zez::AuthInfos::GetAuthInfos
};

// The layout that five providers' answers share.
template <ProtocolId Id>
struct ProviderAuthRes : Response<Id>, ProviderSignInAnswer {
  FIELDS_AFTER(ProtocolRes, AccountPass, Suid, Hash, AllAccountTypes, LocalAccountType, LocalAccountId,
               LocalAccountName, ExtraData, BlockedSuid, BlockType, BlockRemainTime, WithdrawState, WithdrawRemainTime,
               SubMetaData)
};

struct AuthReq : Request<ProtocolId::Auth, struct AuthRes>, SignInRequest {
  Text Nickname;
  FIELDS_AFTER(Protocol, AccountPass, Duid, Adid, Telecom, Nickname, Market, Os, ClientVersion, DeviceInfo,
               ReservedText, ReservedFlag, Language)
};

struct AuthRes : Response<ProtocolId::Auth>, SignInAnswer {
  Zez::AccountType AccountType{};  // None for a guest
  FIELDS_AFTER(ProtocolRes, AccountPass, Suid, Hash, AccountType, AllAccountTypes, BlockedSuid, BlockType,
               BlockRemainTime, WithdrawState, WithdrawRemainTime, SubMetaData)
};

struct AuthAppleReq : Request<ProtocolId::AuthApple, struct AuthAppleRes>, ProviderSignInRequest {
  Ref<Zez::GameCenterPlayer> TeamPlayer;
  Ref<Zez::GameCenterPlayer> DeprecatedPlayer;
  FIELDS_AFTER(Protocol, AccountPass, Link, Duid, Adid, Telecom, TeamPlayer, DeprecatedPlayer, Name, Market, Os,
               ClientVersion, DeviceInfo, ReservedText, ReservedFlag, Language)
};

struct AuthAppleRes : ProviderAuthRes<ProtocolId::AuthApple> {};

struct AuthGoogleReq : Request<ProtocolId::AuthGoogle, struct AuthGoogleRes>, ProviderSignInRequest {
  Text AuthCode;  // good for one use
  FIELDS_AFTER(Protocol, AccountPass, Link, Duid, Adid, Telecom, AuthCode, Name, Market, Os, ClientVersion, DeviceInfo,
               ReservedText, ReservedFlag, Language)
};

struct AuthGoogleRes : ProviderAuthRes<ProtocolId::AuthGoogle> {};

struct AuthFacebookReq : Request<ProtocolId::AuthFacebook, struct AuthFacebookRes>, ProviderSignInRequest {
  int64_t UserId{};
  Text AccessToken;
  FIELDS_AFTER(Protocol, AccountPass, Link, Duid, Adid, Telecom, UserId, AccessToken, Name, Market, Os, ClientVersion,
               DeviceInfo, ReservedText, ReservedFlag, Language)
};

struct AuthFacebookRes : ProviderAuthRes<ProtocolId::AuthFacebook> {};

struct AuthSteamReq : Request<ProtocolId::AuthSteam, struct AuthSteamRes>, ProviderSignInRequest {
  uint64_t SteamId{};
  List<uint8_t> SessionTicket;
  FIELDS_AFTER(Protocol, AccountPass, Link, Duid, Adid, Telecom, SteamId, SessionTicket, Name, Market, Os,
               ClientVersion, DeviceInfo, ReservedText, ReservedFlag, Language)
};

// AllAccountTypes and SubMetaData do not travel in this one.
struct AuthSteamRes : Response<ProtocolId::AuthSteam>, ProviderSignInAnswer {
  FIELDS_AFTER(ProtocolRes, AccountPass, Suid, Hash, LocalAccountType, LocalAccountId, LocalAccountName, ExtraData,
               BlockedSuid, BlockType, BlockRemainTime, WithdrawState, WithdrawRemainTime)
};

struct AuthAppleIdReq : Request<ProtocolId::AuthAppleId, struct AuthAppleIdRes>, ProviderSignInRequest {
  Text IdentityToken;
  Text AuthCode;
  Text AppleId;
  Text Email;
  FIELDS_AFTER(Protocol, AccountPass, Link, Duid, Adid, Telecom, IdentityToken, AuthCode, AppleId, Name, Email, Market,
               Os, ClientVersion, DeviceInfo, ReservedText, ReservedFlag, Language)
};

struct AuthAppleIdRes : ProviderAuthRes<ProtocolId::AuthAppleId> {};

// With the maker's e-mail account: either NewAccountPass, or Email and VerifyCode.
struct AuthVastelIdReq : Request<ProtocolId::AuthVastelId, struct AuthVastelIdRes>, ProviderSignInRequest {
  Text NewAccountPass;  // what the device remembers of an earlier sign-in with this address
  Text Email;
  Text VerifyCode;
  FIELDS_AFTER(Protocol, AccountPass, Link, Duid, Adid, Telecom, NewAccountPass, Email, VerifyCode, Name, Market, Os,
               ClientVersion, DeviceInfo, ReservedText, ReservedFlag, Language)
};

struct AuthVastelIdRes : ProviderAuthRes<ProtocolId::AuthVastelId> {};

// Has a verification code mailed.
struct VastelIdEmailReq : Request<ProtocolId::VastelIdEmail, struct VastelIdEmailRes> {
  Text Email;
  Text Language;
  FIELDS_AFTER(Protocol, Email, Language)
};

struct VastelIdEmailRes : Response<ProtocolId::VastelIdEmail> {};

}  // namespace ZezGame
