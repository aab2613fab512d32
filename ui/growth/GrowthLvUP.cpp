/*
 * Shows what a card's next level costs and brings, and asks the server for it. UpdateUI draws
 * either the view for the highest level or the price, the cards needed, the gains and the stats.
 * LvUpBtnClk tests gold and cards once more before it sends the request. RcvPlayerLevelUp writes
 * the answer into the wallet and the card, reports the progress, and opens the show with a copy of
 * the old card beside the new one.
 */
#include "ui/growth/GrowthLvUP.h"

#include "app/common/Prices.h"
#include "app/common/Texts.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/cards/ContentsOpenChecker.h"
#include "model/cards/UserPlayerData.h"
#include "protocol/player/CardGrowthMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/cards/GrowthSteps.h"
#include "ui/cards/CardUpStatListUI.h"
#include "ui/common/CurrencyUI.h"
#include "ui/growth/CardLvUpFlow.h"
#include "ui/growth/GrowthGains.h"

SCREEN(GrowthLvUP, GrowthPage,
  WIDGETS(defaultUIObj, maxUIObj, btn_Up, upBtnMaskObj, lb_currentLV, lb_nextLV, lb_maxLV, lb_cardNum, upGold, descList,
          statRows)
  EVENTS(LvUpBtnClk))

void GrowthLvUP::StatRow::Fill(Layout& layout) {
  StatSign::Fill(layout);
  WIDGETS(Now, Next)
}

void GrowthLvUP::UpdateUI() {
  const auto levelText = [](int level) { return TextOf(SysMessageType::Common_Level) + " " + ToText(level); };
  const auto next = NextLevelOf(player->basicId, player->level);
  maxUIObj->SetActive(!next);
  defaultUIObj->SetActive(next.has_value());
  lb_currentLV->text = lb_maxLV->text = levelText(player->level);
  // Without a next level there is no step to read a price or a bonus from, and the view that would
  // show them is hidden.
  if (!next) return;

  lb_nextLV->text = levelText(player->level + 1);
  const bool isGoldEnough = UserData::Instance()->PriceValueCheck(Zez::PriceType::Gold, next->gold);
  const bool areCardsEnough = player->count >= next->cards;
  // Either shortage brings up the mask. LvUpBtnClk repeats both tests and handles each in its own
  // way.
  upBtnMaskObj->SetActive(!isGoldEnough || !areCardsEnough);
  upGold->Setting(next->gold, Zez::PriceType::Gold);
  lb_cardNum->text = Common::GetNumberFormat(player->count) + " / " + Common::GetNumberFormat(next->cards);
  lb_cardNum->color = areCardsEnough ? Color::White : Common::GetMoneyNeedsColor();
  SetDesc(next->bonusPoints);
  ShowStats();
}

void GrowthLvUP::SetDesc(int gainedBonus) {
  using enum SysMessageType;
  const bool isPitcher = player->IsPitcher();
  const SysMessageType slotNotices[] = {
      isPitcher ? Card_Growth_PitchingSkillSlotOpenNotice : Card_Growth_OffenseSkillSlotOpenNotice,
      isPitcher ? Card_Growth_BallContrlSkillSlotOpenNotice : Card_Growth_UtilitySkillSlotOpenNotice_2rows};
  std::vector<GrowthGains::Gain> gains{{Format(TextOf(Card_Growth_BonusStatusUp), gainedBonus), "IconBonus"}};
  for (int slot = 0; slot < std::ssize(slotNotices); ++slot) {
    // Looks one level ahead, where CardLvUpFlow compares with the level already reached: a slot
    // that opens at 10 is promised here at 9 and announced there at 10.
    if (ContentsOpenChecker::GetActiveSkillSlotOpenLevel(*player, slot) != player->level + 1) continue;
    gains.push_back({TextOf(slotNotices[slot]), "IconSkillOpen"});
  }
  descList->Setting(gains);
}

void GrowthLvUP::ShowStats() {
  // A second card one level higher, made just to compare with. The gain is taken from the DEFAULT
  // shares alone; the bonus points of the new level are told by SetDesc.
  const auto next = UserPlayerData::Of(player->GetPlayerType(), player->basicId, player->level + 1);
  // Rows and stats advance together, so the layout must have at least as many rows as the card has
  // stats.
  for (auto row = statRows.begin(); StatusType stat : CardUpStatListUI::StatsOf(*player)) {
    const int gain = next->GetStat(stat, E_STATFLAG::DEFAULT) - player->GetStat(stat, E_STATFLAG::DEFAULT);
    row->Set(stat, *player);
    row->Now->text = ToText(player->GetStat(stat, E_STATFLAG::BASE));
    // A DEFAULT of 52 against 50 shows +2. Without a gain the label is emptied, which also clears
    // what an earlier level left there.
    row++->Next->text = gain > 0 ? Format("+{0}", gain) : "";
  }
}

void GrowthLvUP::LvUpBtnClk() {
  AudioManager::Instance()->PlayUIConfirmClk();
  // value() throws when there is no next level, so the button must be out of reach at the highest
  // one.
  const LevelStep next = NextLevelOf(player->basicId, player->level).value();
  if (!Common::CheckPrice(Zez::PriceType::Gold, next.gold)) return;
  // Gold is tested first, so a player who lacks both does not get this pop-up until the gold
  // suffices.
  if (player->count < next.cards) return Common::CreateNeedPlayerCardPopup();
  const auto message = New<ZezGame::PlayerLevelUpReq>();
  message->PlayerBasicId = player->basicId;
  message->PlayerType = player->GetPlayerType();
  Quintaro2WebClient::Request(message, true, {this, &GrowthLvUP::RcvPlayerLevelUp});
}

void GrowthLvUP::RcvPlayerLevelUp(Ref<ZezGame::PlayerLevelUpRes> answer) {
  if (!answer->Success) return;
  // Copied before the changes below, which are made to the card in place. Otherwise the show would
  // compare the card with itself and find no gain.
  const Ref<UserPlayerData> before = player->Clone();
  UserData::Instance()->money->UpdateMoney(answer->Money);
  // The level is counted up here, while the money, the bonus points and the number of cards are
  // taken as the answer gives them.
  player->SetLevel(player->level + 1);
  player->SetBonusStatus(answer->Status);
  player->count = answer->Count;
  AddProgress(Zez::AchievementType::TeamManageLevelUP);
  // Comes after the level, the bonus points and the count are all set, so that whatever reads the
  // card in response finds it complete.
  TellOfGrowth();
  Open<CardLvUpFlow>()->SetPopUp(before, player);
}
