/*
 * Shows who is at bat, from his card and the attacking team, and in a lesson also the record of
 * his gains. Show hides both parts first, so a call with false stops there and a call with true
 * starts from the same state each time. The banner is then placed, shown and filled.
 */
#include "match/hud/players/BatterEnterUI.h"

#include "app/common/Cards.h"
#include "app/common/Emblems.h"
#include "app/common/Grades.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/control/InGameController.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "model/cards/UserBatterData.h"
#include "model/team/BattleTeamData.h"
#include "tables/SysMessageTable.h"
#include "tables/cards/SkillTables.h"

SCREEN(BatterLessonRecordUI, Screen, WIDGETS(lb))
SCREEN(BatterEnterUI, Screen,
  WIDGETS(banner, forLeftHander, forRightHander, batterLesson)
  WIDGETS(sp_NameBack, sp_Position, tx_Logo, lb_PlayerName, lb_SkillName, ovrNumber))

void BatterLessonRecordUI::Set() {
  object->Show();
  const auto& gains = UserData::Instance()->myLessonData->playRecord->XpGetCount;
  for (int i = 0; i < std::ssize(lb); ++i) {
    // Label i belongs to the type H1b + i, so the six types must stay consecutive. A type without
    // an entry reads x0.
    const Ref<Zez::LessonXp> gain = gains.Find(Zez::LessonXpGetType(+Zez::LessonXpGetType::H1b + i));
    lb[i]->text = Format("x{0}", gain ? gain->Count : 0);
  }
}

void BatterEnterUI::Show(bool active) {
  banner->Hide();
  batterLesson->object->Hide();
  if (!active) return;
  // The parent is chosen anew at each call, because the previous batter may have stood on the
  // other side.
  banner->SetParent(InGame().batter->RightHand ? forRightHander : forLeftHander, SceneObject::Placement::KeepLocal);
  banner->Show();
  SetBatter();
  if (Game().GameMode == GameMode::Lesson) batterLesson->Set();
}

void BatterEnterUI::SetBatter() {
  const UserBatterData& card = *Game().GetNowHitter();
  sp_NameBack->image = "In_PlayerNameBG2_" + ToText(card.rarity);
  tx_Logo->picture = Common::GetLogoTexture(Game().GetAttackTeam()->CurrentLogoID);
  sp_Position->image = "CardPosition_" + Common::GetPositionString(card.cardPosition);
  lb_PlayerName->text = card.name();
  Common::SetOvrNumberUI(ovrNumber, card.OVR());

  const auto ability = card.GetUniqueSkill();
  // The label's parent is switched, so that whatever else lies under it disappears too when there
  // is no ability.
  lb_SkillName->object->Parent()->SetActive(bool(ability));
  if (!ability) return;
  lb_SkillName->text = TextOf(ability->AbilityTitle);
  lb_SkillName->color = Common::GetUniqueSkillTitleColor(ability->Level);
}
