/*
 * Fills one reliever's card and keeps him together with a callback, so that a click hands the same
 * pitcher back to the caller of Setting. The helpers for pitches and skills read the stored
 * player, which is why he is assigned first. Slots without a pitch or a skill are switched off, so
 * an item can be filled again for another pitcher.
 */
#include "match/hud/pitchers/InGameChangePitcherItemUI.h"

#include "app/common/Grades.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "match/hud/skills/SkillLooks.h"
#include "model/cards/UserPitcherData.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/PitchTables.h"
#include "tables/cards/SkillTables.h"

namespace {

void ShowIconOf(const Row<QuintaroTable::Skill>& skill, Sprite& icon) {
  // An empty row only disables the sprite; its old image stays unseen.
  icon.SetEnabled(bool(skill));
  if (skill) icon.image = IconOfSkill(*skill);
}

}  // namespace

SCREEN(InGameChangePitcherItemUI, Screen,
  WIDGETS(playerTexture, rarityBack, ovr, playerName, throwHand, pitchingStyle, pitchingNum, off)
  WIDGETS(pitchingType, pitchingTypeLbl, skillIcon, uniqueSkillIcon, uniqueSkillLv)
  EVENTS(OnClickItem))

void InGameChangePitcherItemUI::Setting(const Ref<UserPitcherData>& pitcher, Action<Ref<UserPitcherData>> onChosen) {
  player = pitcher;
  chosen = std::move(onChosen);
  playerTexture->Load("Texture/CardThumbnail/" + player->playerTexture);
  rarityBack->image = "In_PlayerNameBG_" + ToText(player->rarity);
  playerName->text = player->name();
  Common::SetOvrNumberUI(ovr, player->OVR());
  throwHand->text = SysMessageTableHelper::GetHandForm(player->throwHand);
  pitchingStyle->text = TextOf(player->basic->PitchingStyleTxtId);
  pitchingNum->text = Format("{0}/{1}", player->pitchAbleCount, player->GetBallCountMax());
  // With 12 of 20 pitches left the label reads 12/20 and the cover is off; at 0/20 the cover comes
  // on.
  off->SetActive(player->pitchAbleCount < 1);
  SetPitches();
  SetSkills();
}

void InGameChangePitcherItemUI::SetPitches() {
  // The loop runs over the widgets, so pitches beyond the last slot are not shown.
  for (int order = 0; order < std::ssize(pitchingType); ++order) {
    const bool hasOne = order < player->GetPitchingBallTypeCount();
    pitchingType[order]->SetActive(hasOne);
    if (!hasOne) continue;
    const auto pitch = Tables().pitchingBallTable[player->GetBallTypeIDFromOrder(order, false)];
    // There must be a label for each slot in use, since at throws past the end.
    pitchingTypeLbl.at(order)->text = TextOf(pitch->BallNameinitialId);
  }
}

void InGameChangePitcherItemUI::SetSkills() {
  for (int slot = 0; slot < std::ssize(skillIcon); ++slot)
    ShowIconOf(player->GetActiveSkillFromSlot(slot), *skillIcon[slot]);
  const auto ability = player->GetUniqueSkill();
  ShowIconOf(ability, *uniqueSkillIcon);
  // The text is cleared without an ability, or the previous pitcher's level would remain.
  uniqueSkillLv->text = ability ? SysMessageTableHelper::GetLevel(ability->Level) : "";
}
