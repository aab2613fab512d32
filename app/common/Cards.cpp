/*
 * Turns a card's enums and ids into what a screen can show: sprite names built from enum names,
 * texts looked up by message type, and stat limits read from tables by rarity. Where pitchers and
 * batters differ, the card's IsPitcher decides which table or text is used. Position names pass
 * through DigitFirst, for icons and for text alike.
 */
#include "app/common/Cards.h"

#include "engine/base/Format.h"
#include "model/cards/UserBatterData.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/StatusTables.h"

namespace {

// The members for the bases are named "B1", since no name can begin with a digit.
std::string DigitFirst(std::string position) {
  // "B1" becomes "1B"; "SS" and longer names pass unchanged.
  if (position.size() == 2 && position[0] == 'B') std::swap(position[0], position[1]);
  return position;
}

}  // namespace

std::string Common::GetStatIcon(StatusType stat) {
  // Both defences share one picture: BatterDefence and PitcherDefence each give
  // "Thu_SkEf_Ability_Defence".
  const bool isDefence = stat == StatusType::BatterDefence || stat == StatusType::PitcherDefence;
  return "Thu_SkEf_Ability_" + (isDefence ? "Defence" : ToText(stat));
}

std::string Common::GetUniformStatIcon(int positionType) {
  if (positionType == +PositionType::P) return "IconUniformPitcher";
  return positionType == +PositionType::BATTERALL ? "IconUniformBatter" : "";
}

std::string Common::GetPositionIcon(PositionType position) {
  // P borrows the picture of SP.
  if (position == PositionType::P) position = PositionType::SP;
  // The pictures of the groups go by their long names: "InField".
  return "CardPosition_" + DigitFirst(ToText(Zez::PositionType(+position)));
}

std::string Common::GetPositionString(DefencePosition position) { return DigitFirst(ToText(position)); }

std::string Common::GetStatExplanation(StatusType stat, const UserPlayerData& card) {
  using enum SysMessageType;
  switch (stat) {
    case StatusType::Power: return TextOf(Card_Power);
    case StatusType::Contact: return TextOf(Card_Contact);
    case StatusType::Throwing: return TextOf(Card_Throw);
    case StatusType::Agility: return TextOf(Card_Agility);
    case StatusType::Control: return TextOf(Card_Control);
    case StatusType::BallPower: return TextOf(Card_Impact);
    case StatusType::BallVelocity: return TextOf(Card_Velocity);
    case StatusType::BallAngle: return TextOf(Card_Break);
    case StatusType::BatterDefence: return TextOf(Card_DefenseHitter);
    case StatusType::PitcherDefence: return TextOf(Card_DefensePitcher);
    // Plain Defence does not say whose it is, so the card settles it.
    case StatusType::Defence: return TextOf(card.IsPitcher() ? Card_DefensePitcher : Card_DefenseHitter);
    default: return "";
  }
}

// Both rows are fetched by rarity before the stat is looked at, yet only the one that the case
// needs is read. The defence cases ignore which side the stat names: PitcherDefence on a batter's
// card still gives the batter's DefenceMax.
int Common::GetStatusMaxForUI(StatusType stat, const UserPlayerData& card) {
  const auto batter = Tables().batterMaxStatusTable.GetMaxStatus(+card.rarity);
  const auto pitcher = Tables().pitcherMaxStatusTable.GetMaxStatus(+card.rarity);
  switch (stat) {
    case StatusType::Power: return batter->PowerMax;
    case StatusType::Contact: return batter->ContactMax;
    case StatusType::Throwing: return batter->ThrowingMax;
    case StatusType::Agility: return batter->AgilityMax;
    case StatusType::Control: return pitcher->ControlMax;
    case StatusType::BallPower: return pitcher->BallPowerMax;
    case StatusType::BallVelocity: return pitcher->BallVelocityMax;
    case StatusType::BallAngle: return pitcher->BallAngleMax;
    case StatusType::BatterDefence:
    case StatusType::PitcherDefence:
    case StatusType::Defence: return card.IsPitcher() ? pitcher->DefenceMax : batter->DefenceMax;
    default: return 0;
  }
}

bool Common::PlayerNextLevelUpAble(const UserPlayerData& card) { return !card.IsMaxLv(); }

// The lowering effects are the ids 11 to 20, both ends included; 10 and 21 are not among them.
bool Common::SkillEffectTypeIsMinus(int effectTypeID) { return effectTypeID >= 11 && effectTypeID <= 20; }

std::string SysMessageTableHelper::GetDefencePositionPlayer(const UserPlayerData& card) {
  return GetCardPositionPlayer(card.positionType);
}

std::string SysMessageTableHelper::GetHandForm(const UserPlayerData& card) {
  if (card.IsPitcher()) return GetHandForm(card.throwHand);
  // A card that is no pitcher must be a UserBatterData, or this reference cast throws
  // std::bad_cast.
  return GetHandForm(card.throwHand, dynamic_cast<const UserBatterData&>(card).hitterPos);
}

std::string SysMessageTableHelper::GetStyleType(const UserPlayerData& card) {
  // The basicId is looked up in either the pitchers' or the batters' table, so the kind of card
  // has to be settled first.
  if (card.IsPitcher()) return GetPitcherStatusType(Tables().pitcherBasicTable[card.basicId]->PitcherStatusType);
  return GetBatterStatusType(Tables().batterBasicTable[card.basicId]->BatterStatusType);
}
