/*
 * Assembles one side of a match from the player's account, from another user's slim info or from a
 * club's team, and then answers for its pitchers and shifts during play. Each source brings in the
 * cards and the deck first, because the starting pitcher is read from the deck; uniform and
 * profile follow. During play the pitcher's choice goes by pitchAbleCount, and a shift by the
 * ShiftStat that is set on the cards.
 */
#include "model/team/BattleTeamData.h"

#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "model/account/UserRecordData.h"
#include "model/match/GameManager.h"
#include "model/progress/UserEmoticonData.h"
#include "model/team/ConfrontationTeamManager.h"
#include "model/team/UserShiftData.h"
#include "protocol/records/Team.h"
#include "tables/Positions.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/economy/UniformTables.h"

namespace {

constexpr int NormalShift = 1;
// The shifts that each new side has equipped from the start. NormalShift is also the one that
// InitShift goes back to.
constexpr int StandardShifts[] = {NormalShift, 2, 3, 20, 25};

}  // namespace

BattleTeamData::BattleTeamData() {
  for (int shift : StandardShifts) equipShiftList.Add(shift, New<UserShiftData>(shift, 1, 1));
}

Ref<BattleTeamData> BattleTeamData::Of(const UserData& user) {
  const auto side = New<BattleTeamData>();
  side->CopyTeam(*user.team);
  // Needs the deck that CopyTeam has just brought in.
  side->currentPitcherId = side->GetCurrentDeck()->GetStartingPitcherBasicID();
  side->SetUniform(user.EquippedUniformID);
  side->CurrentLogoID = user.CurrentLogoID;
  side->TakeProfile(user);
  side->level = user.Level;
  side->HomeBasicStadiumID = user.HomeBasicStadiumID;
  // A clone, so that what happens to this side's record leaves the account's alone.
  side->record = user.record ? user.record->Clone() : nullptr;
  side->IsNationalPlayer = user.rankingInfo->IsNationPlayer();
  return side;
}

Ref<BattleTeamData> BattleTeamData::Of(const Zez::UserSlimInfo& info) {
  const auto side = New<BattleTeamData>();
  if (info.BattleTeam) side->SetDeck(*info.BattleTeam);
  if (info.ConfrontationTeam) side->SetDeck(*info.ConfrontationTeam);
  side->SetUniform(info.UniformId);
  side->CurrentLogoID = info.UniformLogoId;
  side->suid = info.Suid;
  side->nickname = info.Nickname;
  side->photoUrl = info.PhotoUrl;
  side->country = info.Country;
  side->clubName = info.ClubName;
  side->clubCountry = info.ClubCountry;
  side->level = info.Level;
  side->HomeBasicStadiumID = info.StadiumBasicId;
  side->record = New<UserRecordData>(info.UserRecord);
  side->IsNationalPlayer = info.IsNationalPlayer;
  side->EmoticonIds = info.EquippedEmoticonIds.ToVector();
  return side;
}

Ref<BattleTeamData> BattleTeamData::Of(const Zez::ConfrontationTeam& club) {
  const auto side = New<BattleTeamData>();
  side->SetDeck(club);
  // Has to follow SetDeck, which sets the deck's starting pitcher through AddDeck; before it, the
  // 0 would be overwritten.
  side->GetCurrentDeck()->pitcherIndex = side->currentPitcherId = 0;
  side->Wear(*ConfrontationTeamManager::currentUniformId);
  // The cards are the club's, but the side appears under the player's own name and photo.
  side->TakeProfile(*UserData::Instance());
  return side;
}

void BattleTeamData::TestInit(int uniformId) {
  Wear(uniformId);
  level = 1;
  EmoticonIds = {1, 2, 3, 4};
}

Ref<BattleTeamData> BattleTeamData::Clone() const {
  const auto copy = New<BattleTeamData>(*this);
  // Follows the plain copy, so that the team and the record it took over are replaced by the
  // copy's own.
  copy->CopyTeam(*this);
  copy->record = record ? record->Clone() : nullptr;
  copy->isClubCooperationBot = false;
  // The copy has no shift yet, not even the normal one, until InitShift or SetShift runs.
  copy->currentShiftBasicId = 0;
  return copy;
}

void BattleTeamData::Wear(int uniformId) {
  SetUniform(uniformId);
  // The uniform's id serves as the logo's id here, while accounts and slim infos bring a logo of
  // their own.
  CurrentLogoID = uniformId;
}

void BattleTeamData::TakeProfile(const UserData& user) {
  suid = user.Suid;
  nickname = user.NickName;
  photoUrl = user.PhotoUrl;
  country = user.Country;
  clubName = user.MyClubName();
  clubCountry = user.MyClubCountry();
  // Without emoticonData the side keeps the EmoticonIds it has.
  if (user.emoticonData) EmoticonIds = user.emoticonData->EquipEmoticonIds;
}

void BattleTeamData::SetDeck(const Zez::BattleTeam& team) {
  for (const Ref<Zez::Batter>& batter : team.Batters) Add(UserBatterData::BatterDataCreate(*batter));
  for (const Ref<Zez::Pitcher>& pitcher : team.Pitchers) Add(UserPitcherData::PitcherDataCreate(*pitcher));
  AddDeck(UserDeckInfo(*team.Deck));
}

// A club's cards go by the names of their owners.
void BattleTeamData::SetDeck(const Zez::ConfrontationTeam& club) {
  for (const Ref<UserPlayerData>& card : ConfrontationTeamManager::LineUpOf(club)) {
    card->nickName = card->userNickname;
    Add(card);
  }
  AddDeck(UserDeckInfo(*club.Deck));
}

void BattleTeamData::AddDeck(UserDeckInfo deck) {
  // `deck` is a copy, so the new number does not reach the caller's. Both become 0, the index of
  // the first deck in `decks`.
  deck.number = currentDeck = 0;
  currentPitcherId = deck.GetStartingPitcherBasicID();
  decks.push_back(New<UserDeckInfo>(deck));
}

std::string BattleTeamData::teamName() const { return TextOf(currentUniform->UniformNameId); }

Ref<UserPlayerData> BattleTeamData::GetBestOvrPlayer() const {
  const Ref<UserDeckInfo> deck = GetCurrentDeck();
  std::vector<int> everybody = deck->Pitchers();
  // Puts the batting order before the pitchers. Cards of the team outside these two lists do not
  // compete.
  everybody.insert(everybody.begin(), deck->battingOrder.begin(), deck->battingOrder.end());
  return GetBestOvr(everybody);
}

bool BattleTeamData::CheckPitcherChange() const {
  if (GameManager::Instance()->m_data.IsHalfOver()) return false;
  // A pitcher with no pitches left stays on if no reliever has any, since GetChangePitcher then
  // gives 0.
  return GetCurrentPitcher()->pitchAbleCount < 1 && GetChangePitcher() != 0;
}

int BattleTeamData::GetChangePitcher() const {
  int chosen = 0;
  for (int basicId : GetCurrentDeck()->pitcherRelayID) {
    const Ref<UserPitcherData> reliever = pitchers.Find(basicId);
    // The loop goes on after a match, so the last able reliever wins: of 11, 12 and 13, where 13
    // has no pitches left, it gives 12.
    if (reliever && reliever->pitchAbleCount > 0) chosen = basicId;
  }
  return chosen;
}

void BattleTeamData::InitShift() {
  currentShiftBasicId = NormalShift;
  // Clears all the cards and not just the fielders, so no bonus is left on one that has changed
  // its position.
  for (const Ref<UserPlayerData>& card : AllPlayers()) card->ShiftStat = {};
}

void BattleTeamData::SetShift(int shiftBasicId) {
  // Takes off the last shift's bonus first; otherwise cards outside the new shift's positions
  // would keep it.
  InitShift();
  currentShiftBasicId = shiftBasicId;
  const auto bonus = Tables().shiftUpstatusTable.Get(shiftBasicId);
  // A shift without a row here stays the current one, but brings no bonus.
  if (!bonus) return;
  const auto effect = Tables().shiftEffectTable.Get(bonus->ShiftEffectId);
  // One row can cover several positions. The bonus goes to the cards that hold them at this
  // moment, so a later change in the field does not move it.
  for (PositionType position : Common::GetPositionList(PositionType(bonus->PositionType))) {
    CurrentHitterDefence(DefencePosition(+position))
        ->ShiftStat.Set(StatusType(effect->StatusType), effect->UpStatusValue);
  }
}
