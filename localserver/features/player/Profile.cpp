#include "localserver/features/player/Profile.h"

#include "core/common/Names.h"
#include "engine/base/Format.h"
#include "engine/base/Unicode.h"
#include "localserver/battle/PublicProfile.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Pay.h"
#include "localserver/rules/Texts.h"
#include "protocol/player/CardGrowthMessages.h"
#include "protocol/player/ProfileMessages.h"
#include "tables/Items.h"
#include "tables/cards/StatusTables.h"
#include "tables/economy/ProfileTables.h"
#include "tables/match/StadiumTables.h"

namespace LocalServer {
namespace {

constexpr size_t ShortestNickname = 2, LongestNickname = 12;

bool CanBeANickname(const std::string& text) {
  return IsReadable(text, ShortestNickname, LongestNickname) && Common::CanBeAName(text);
}

void ChangeNickname(Call& call, const NicknameChangeReq& request, NicknameChangeRes& answer) {
  const auto profile = call.account->Kept<Profile>();
  // The first name comes with the team, whose answer could not tell of a price.
  if (!profile->HasTeam()) Refuse(Result::NicknameChangeFailed);
  Rename(call, request.Nickname);
  answer.NicknameChangeCount = profile->NicknameChanges;
}

// It may be several words, need not be unique, and costs nothing. An empty one gives the card its own name back.
void NameCard(Call& call, const PlayerNickChangeReq& request, PlayerNickChangeRes&) {
  const Ref<Player> card = call.account->Kept<Collection>()->Find(request.PlayerBasicId);
  if (!card) Refuse(Result::PlayerNotOwned);
  const std::string& name = request.Nickname;
  const bool isGood = IsReadable(name, ShortestNickname, LongestNickname) && Common::CanBeACardsName(name);
  if (!name.empty() && !isGood) Refuse(Result::NicknameChangeFailed);
  card->Nickname = name;
}

// The accounts of this server have no photos of their own, only the stock pictures.
void ChangePhoto(Call& call, const PhotoChangeReq& request, PhotoChangeRes& answer) {
  const auto picture = Tables().profilePictureTable.First([&](const QuintaroTable::ProfilePicture& row) {
    return request.Photo == Format("PicId:{0}", row.ProfilePictureId);
  });
  if (!picture) Refuse(Result::InvalidParameter);
  const bool showsACard = picture->ProfilePictureOpenType == ProfilePictureOpenType::CardOwners;
  if (showsACard && !call.account->Kept<Collection>()->Find(picture->BasicId)) Refuse(Result::PlayerNotOwned);
  answer.Photo = call.account->Kept<Profile>()->Photo = request.Photo;
}

void ChangeHome(Call& call, const HomeStadiumChangeReq& request, HomeStadiumChangeRes& answer) {
  MoveHome(call, request.StadiumBasicId);
  answer.StadiumBasicId = request.StadiumBasicId;
}

int32_t OwnedUniform(Call& call, int32_t basicId) {
  if (!IsItem(ItemType::Uniform, basicId)) Refuse(Result::UniformNotExists);
  if (!call.account->Kept<Locker>()->Uniforms.Contains(basicId)) Refuse(Result::UniformNotOwned);
  return basicId;
}

void WearUniform(Call& call, const UniformEquipReq& request, UniformEquipRes& answer) {
  const auto profile = call.account->Kept<Profile>();
  if (!profile->HasTeam()) Refuse(Result::UniformNotOwned);
  answer.UniformId = profile->UniformId = OwnedUniform(call, request.UniformId);
}

void ChangeLogo(Call& call, const UniformLogoChangeReq& request, UniformLogoChangeRes& answer) {
  answer.UniformLogoId = call.account->Kept<Profile>()->LogoId = OwnedUniform(call, request.UniformLogoId);
}

void EquipEmoticons(Call& call, const EmoticonIdsChangeReq& request, EmoticonIdsChangeRes&) {
  const auto profile = call.account->Kept<Profile>();
  if (request.EmoticonIds.size() != profile->Emoticons.size()) Refuse(Result::InvalidParameter);
  List<int32_t> unused = call.account->Kept<Locker>()->Emoticons.Clone();
  for (const int32_t id : request.EmoticonIds) {
    if (!unused.Remove(id)) Refuse(Result::InvalidItem);
  }
  profile->Emoticons = request.EmoticonIds.Clone();
}

void TellPublicProfile(Call& call, const UserProfileInfoGetReq& request, UserProfileInfoGetRes& answer) {
  if (IsRival(request.Suid)) {
    answer.UserInfo = PublicProfileOf(call, RivalOf(request.Suid));
    return;
  }
  const Ref<Account> account = call.server.accounts.BySuid(request.Suid);
  if (!account || !account->Kept<Profile>()->HasTeam()) Refuse(Result::UserNotExist);
  Call theirs = call;
  theirs.account = account;
  answer.UserInfo = PublicProfileOf(theirs);
}

SERVE(ChangeNickname, NameCard, ChangePhoto, ChangeHome, WearUniform, ChangeLogo, EquipEmoticons, TellPublicProfile)

}  // namespace

void PayForChange(Call& call, PricedChange kind, int32_t& changes, Result lacking) {
  const auto cost = Tables().resetCostTable.GetResetData(int(kind), ++changes);
  Pay(call, PriceType(cost->PriceType), cost->PriceValue, lacking);
}

bool ClaimNickname(Call& call, const std::string& nickname) {
  if (!call.server.archive->names.Claim("nickname", Unicode::FoldCase(nickname), call.account->Suid)) return false;
  call.account->Kept<Profile>()->Nickname = nickname;
  return true;
}

void Rename(Call& call, const std::string& nickname) {
  const auto profile = call.account->Kept<Profile>();
  if (!CanBeANickname(nickname)) Refuse(Result::NicknameChangeFailed);
  if (nickname == profile->Nickname) Refuse(Result::NicknameNotChanged);
  if (!ClaimNickname(call, nickname)) Refuse(Result::NicknameDuplicated);
  PayForChange(call, PricedChange::Nickname, profile->NicknameChanges, Result::NicknameChangeInsufficientPayment);
}

void MoveHome(Call& call, int16_t stadiumId) {
  if (!Tables().homeStadiumSetTable.First(&QuintaroTable::HomeStadiumSet::StadiumBasicId, stadiumId)) {
    Refuse(Result::StadiumNotExists);
  }
  const int fromClass = Tables().stadiumBasicTable.GetDataFromBasicID(stadiumId)->ClassIdStadiumOpen;
  if (+call.account->Kept<Career>()->Class < fromClass) Refuse(Result::InvalidParameter);
  call.account->Kept<Profile>()->StadiumId = stadiumId;
}

}  // namespace LocalServer
