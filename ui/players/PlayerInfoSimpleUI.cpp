/*
 * Fills a small panel with either a batter's stats or a pitcher's ball count and pitches, then
 * with the skills that both kinds have. SetInfo also takes the two callbacks that the change and
 * close buttons run later, so it must be called before either is pressed.
 */
#include "ui/players/PlayerInfoSimpleUI.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "model/cards/UserPitcherData.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/PitchTables.h"
#include "tables/cards/SkillTables.h"
#include "ui/cards/CardUpStatListUI.h"

SCREEN(PlayerInfoSimpleUI, Screen,
  WIDGETS(batterObj, pitcherObj, ballCountObj, lb_Name, lb_BallCount, lb_Stats, lb_BallTypes)
  WIDGETS(sp_Unique, sp_BackOffence, sp_BackPitching, skillObjs, skillIcons)
  EVENTS(ChangeClk, CloseClk))

void PlayerInfoSimpleUI::SetInfo(const Ref<UserPlayerData>& card, Action<> change, Action<> close) {
  changeCall = std::move(change);
  closeCall = std::move(close);
  lb_Name->text = card->name();
  // The cast gives null for a batter, and this one result picks both the objects to show and the
  // method that fills them.
  const Ref<UserPitcherData> pitcher = card.As<UserPitcherData>();
  batterObj->SetActive(!pitcher);
  pitcherObj->SetActive(bool(pitcher));
  ballCountObj->SetActive(bool(pitcher));
  if (pitcher) {
    ShowPitcher(*pitcher);
  } else {
    ShowBatter(*card);
  }
  ShowSkills(*card);
}

void PlayerInfoSimpleUI::ShowBatter(const UserPlayerData& card) {
  // The label moves on with each stat, so StatsOf may yield at most the five that lb_Stats holds.
  for (auto label = lb_Stats.begin(); StatusType stat : CardUpStatListUI::StatsOf(card)) {
    (*label++)->text = ToText(card.GetStat(stat, E_STATFLAG::ALL));
  }
}

void PlayerInfoSimpleUI::ShowPitcher(const UserPitcherData& pitcher) {
  lb_BallCount->text = Format("{0}/{1}", pitcher.pitchAbleCount, pitcher.GetBallCountMax());
  for (int i = 0; i < std::ssize(lb_BallTypes); ++i) {
    const bool isFilled = i < pitcher.GetPitchingBallTypeCount();
    // Hiding the parent takes away whatever else belongs to the row, not just the text.
    lb_BallTypes[i]->object->Parent()->SetActive(isFilled);
    if (!isFilled) continue;
    const auto ball = Tables().pitchingBallTable[pitcher.GetBallTypeIDFromOrder(i, false)];
    lb_BallTypes[i]->text = SysMessageTableHelper::GetBallTypeName(ball);
  }
}

// A pitcher shows the first slot alone.
void PlayerInfoSimpleUI::ShowSkills(const UserPlayerData& card) {
  const auto iconOf = [](const auto& skill) { return Tables().skillBasicTable[skill->SkillBasicId]->SkillIcon; };
  // A card without a unique skill leaves the image unchanged.
  if (const auto unique = card.GetUniqueSkill()) sp_Unique->image = iconOf(unique);
  sp_BackOffence->SetEnabled(!card.IsPitcher());
  sp_BackPitching->SetEnabled(card.IsPitcher());
  for (int slot = 0; slot < std::ssize(skillObjs); ++slot) {
    skillObjs[slot]->SetActive(slot == 0 || !card.IsPitcher());
    const auto skill = card.GetActiveSkillFromSlot(slot);
    // An empty slot keeps its object but loses its icon. The image is set only for a real skill,
    // because iconOf reads through it.
    skillIcons[slot]->SetEnabled(bool(skill));
    if (skill) skillIcons[slot]->image = iconOf(skill);
  }
}

void PlayerInfoSimpleUI::ChangeClk() {
  // Hidden before the call, so that a callback which shows the parent again is not undone.
  // CloseClk leaves any hiding to its callback.
  object->Parent()->Hide();
  changeCall();
}
