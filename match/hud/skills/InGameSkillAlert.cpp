/*
 * Queues skills and shows them one at a time, each on the board that its table row picks. Add
 * starts the sequence for the first entry, and the running sequence then works through what is
 * added behind it. The skill on show stays at the front until its time is over, so a queue that is
 * not empty also means that a sequence is running.
 */
#include "match/hud/skills/InGameSkillAlert.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "match/control/Feel.h"
#include "match/hud/skills/SkillLooks.h"
#include "model/cards/UserPlayerData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"

namespace {

constexpr float BoardStands = 2;
constexpr const char* BoardSounds[] = {"Effect_Skill_Red", "Effect_Skill_Purple", "Effect_Skill_Green",
                                       "Effect_Skill_Blue"};

}  // namespace

SCREEN(InGameSkillInfo, Screen, WIDGETS(character, skillIcon, skillName, skillInfo))
SCREEN(InGameSkillAlert, Screen, WIDGETS(skillInfos))

void InGameSkillInfo::Setting(const InGameSkill& skill) {
  object->Show();
  skillName->text = TextOf(skill.skill->SkillNameId);
  skillInfo->text = EffectsOfSkill(*skill.skill);
  skillIcon->image = IconOfSkill(*skill.skill);
  character->Load("Texture/CardThumbnail/" + skill.master.Lock()->playerTexture);
}

void InGameSkillAlert::Add(const Ref<InGameSkill>& skill, float delay) {
  if (std::ranges::any_of(skills, [&](const Ref<InGameSkill>& queued) { return IsSameSkill(*queued, *skill); })) return;
  skills.push_back(skill);
  // A size of 1 means that the queue was empty before. A second sequence beside the first would
  // pop entries that the first is still showing.
  if (skills.size() == 1) Start(Co_ShowAll(delay));
}

Sequence InGameSkillAlert::Co_ShowAll(float delay) {
  co_await Seconds(delay);
  for (; !skills.empty(); skills.pop_front()) {
    ShowBoard(*skills.front());
    co_await Seconds(BoardStands);
    for (const Ref<InGameSkillInfo>& board : skillInfos) board->object->Hide();
  }
}

void InGameSkillAlert::ShowBoard(const InGameSkill& skill) {
  // The table counts boards from 1, so a type of 2 gives index 1, for the board as for its sound.
  // A type of 0 gives -1 and shows nothing, though the skill still takes up its two seconds in the
  // queue.
  const int board = Tables().skillBasicTable[skill.skill->SkillBasicId]->UiboardType - 1;
  if (board < 0 || board >= std::ssize(skillInfos)) return;
  skillInfos[board]->Setting(skill);
  PlayEffect(BoardSounds[board]);
}
