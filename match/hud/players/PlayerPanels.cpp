/*
 * Fills and slides the panels of the current batter and pitcher. Show calls the derived SetInfo,
 * which picks the card and passes it to SetCard for the parts both share; the pitcher's then adds
 * his pitch count. The card is kept for later taps on the ability, so SetInfo has to come before
 * them. Details opened by a tap exclude each other, since CloseDetails runs before one is shown.
 */
#include "match/hud/players/PlayerPanels.h"

#include "app/common/Grades.h"
#include "app/common/Texts.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/hud/players/InGamePitchingCountUI.h"
#include "match/hud/skills/SkillLooks.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/cards/SkillTables.h"

void PlayerPanel::Fill(Layout& layout) {
  WIDGETS(anim, nameBack, nameLb, positionLb, ovrNumber, meObj, skillUIObj, skills)
  WIDGETS(abilityObj, missionInfoObj, nameAbility, abilityLv, missionDesc, abilitySprite, abilityFrame)
  EVENTS(OnClickSkillIcon, OnClickAbilityIcon, CloseDetails)
}

void PlayerPanel::SkillSlot::Fill(Layout& layout) {
  WIDGETS(noSkillObj, skillObj, skillInfoObj, skillIcon, skillName, skillDesc)
}

KNOWN_TO_LAYOUTS(BatterInfo)
SCREEN(PitcherInfo, PlayerPanel, WIDGETS(ballCountUIObj, ballCount))

void PlayerPanel::Show() {
  // An open panel is refreshed too; only the slide is skipped.
  SetInfo();
  const bool wasOpen = std::exchange(isOpen, true);
  // The flag alone is not enough: SetActive(false) hides the object but leaves isOpen true, and
  // such a panel has to slide in again.
  if (wasOpen && object->IsActive()) return;
  object->Show();
  anim->Play("In");
  CloseDetails();
}

void PlayerPanel::Hide() {
  CloseDetails();
  // A second call does not replay the slide. The object itself stays active.
  if (isOpen) {
    isOpen = false;
    anim->Play("Out");
  }
}

void PlayerPanel::SetActive(bool active) {
  if (active) {
    Show();
  } else {
    object->Hide();
  }
}

void PlayerPanel::SetCard(const Ref<UserPlayerData>& shown, std::string position, bool isMine) {
  card = shown;
  nameBack->image = "In_PlayerNameBG_" + ToText(card->rarity);
  nameLb->text = card->name();
  positionLb->text = std::move(position);
  Common::SetOvrNumberUI(ovrNumber, card->OVR());
  meObj->SetActive(isMine);
  SetAbility(card->GetUniqueSkill());
  for (int slot = 0; slot < std::ssize(skills); ++slot) skills[slot].Set(card->GetActiveSkillFromSlot(slot));
  // A card without active skills loses the whole block instead of showing empty slots.
  skillUIObj->SetActive(!card->GetActiveSkillList().empty());
}

void PlayerPanel::SetAbility(const Row<QuintaroTable::Skill>& ability) {
  abilityObj->SetActive(bool(ability));
  if (!ability) return;
  nameAbility->text = TextOf(ability->AbilityTitle);
  nameAbility->color = Common::GetUniqueSkillTitleColor(ability->Level);
  abilitySprite->image = IconOfSkill(*ability);
  abilityLv->text = SysMessageTableHelper::GetLevel(ability->Level);
  Common::SetUniqueSkillFrameSprite(abilityFrame, ability->Rarity);
}

void PlayerPanel::SkillSlot::Set(const Row<QuintaroTable::Skill>& skill) {
  noSkillObj->SetActive(!skill);
  skillObj->SetActive(bool(skill));
  if (!skill) return;
  skillIcon->image = IconOfSkill(*skill);
  skillName->text = TextOf(skill->SkillNameId);
  skillDesc->text = EffectsOfSkill(*skill, "\n");
}

void PlayerPanel::OnClickSkillIcon(int slot) {
  SceneObject& details = *skills.at(slot).skillInfoObj;
  // Read before CloseDetails hides it. A tap on the open slot therefore closes it, and a tap on
  // the other one switches over.
  const bool wasShown = details.IsActive();
  CloseDetails();
  details.SetActive(!wasShown);
}

// Tells what leads to the ability's next level, if it has one.
void PlayerPanel::OnClickAbilityIcon() {
  if (missionInfoObj->IsActive()) return CloseDetails();
  const auto next = card->GetNextUniqueSkill();
  SysMessageType mission{};
  // The message is looked up by name: a mission type that prints as 4 needs SkillMissionType_4.
  // Without a next level or such a message the tap changes nothing.
  if (!next || !FromText(Format("SkillMissionType_{0}", next->AbilityLevelUpMissionType), mission)) return;
  CloseDetails();
  missionInfoObj->Show();
  missionDesc->text = TextOf(mission);
}

void PlayerPanel::CloseDetails() {
  missionInfoObj->Hide();
  for (const SkillSlot& slot : skills) slot.skillInfoObj->Hide();
}

void BatterInfo::SetInfo() {
  // The index starts at zero, so the first hitter reads 1.
  SetCard(Game().GetNowHitter(), std::to_string(Game().GetNowHitterIndex() + 1), Game().IsMyAttack());
}

void PitcherInfo::SetInfo() {
  const Ref<UserPitcherData> pitcher = Game().GetNowPitcher();
  SetCard(pitcher, "P", Game().IsMyDefence());

  ballCountUIObj->SetActive(Game().GameMode != GameMode::Lesson);
  const int left = pitcher->pitchAbleCount, most = pitcher->GetBallCountMax();
  // The limit is shared with the tag over his head. With 3 of 20 left, the 3 is wrapped in the
  // warning colour; with 4 it reads a plain 4/20.
  ballCount->text = left <= InGamePitchingCountUI::PITCHINGNOTICE
                        ? Format("[{0}]{1}[-] / {2}", Common::ColorToString(Common::WarningColor), left, most)
                        : Format("{0}/{1}", left, most);
}
