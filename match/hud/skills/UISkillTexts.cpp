/*
 * Passes a set of banners round three lists: poolTexts holds the free ones, waitTexts those filled
 * and in line, playTexts those on screen. SetSkillText starts a sequence that, after its delay,
 * fills a free banner and puts it in line. OnFrame plays the first in line once waitTime has run
 * down, and UISkillTextEnd puts a faded banner back into the pool. A banner must be in one list at
 * a time, or it could be refilled while it still shows.
 */
#include "match/hud/skills/UISkillTexts.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/hud/skills/SkillLooks.h"
#include "match/skills/InGameSkillManager.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"

namespace {

constexpr float SecondsBetweenBanners = 0.5f;
constexpr float BannerStands = 1.2f, BannerFades = 1;

std::string GetPosStr(InGameSkillManager::PlayerType playerType) {
  using enum InGameSkillManager::PlayerType;
  // Relies on two enums running in step: a player type's distance from Fielder is taken as the
  // number of its PositionType.
  if (playerType >= C && playerType <= RF)
    return SysMessageTableHelper::GetCardPositionPlayer(PositionType(+playerType - +Fielder));
  switch (playerType) {
    case Batter: return TextOf(SysMessageType::Management_Batter);
    case Pitcher: return TextOf(SysMessageType::Management_Pitcher);
    case RunnerBatter: return TextOf(SysMessageType::Ingame_BattedRunner);
    case Runner1B: return TextOf(SysMessageType::Ingame_1BRunner);
    case Runner2B: return TextOf(SysMessageType::Ingame_2BRunner);
    case Runner3B: return TextOf(SysMessageType::Ingame_3BRunner);
    default: return {};
  }
}

std::string TargetOfSkill(const QuintaroTable::SkillBasic& kind, InGameSkillManager::PlayerType playerType) {
  // A skill aimed at a whole group of positions names that group, even though playerType stands
  // for a single player.
  if (kind.TargetPositionType == +PositionType::OF) return TextOf(SysMessageType::Card_Position_OutFielder);
  if (kind.TargetPositionType == +PositionType::IF) return TextOf(SysMessageType::Card_Position_Infielder);
  return GetPosStr(playerType);
}

// Only abilities and penalties are told apart.
std::array<bool, 4> BacksOfSkill(const QuintaroTable::SkillBasic& kind) {
  // The cases are tried in order, so a penalty on base running gets the penalty back alone, while
  // a running ability gets the first and third backs together.
  if (kind.SkillGroup != 1) return {true, false, false, false};
  if (kind.ApplyType) return {false, true, false, false};
  const bool isFielding = kind.SkillType == +SkillType::ST_Defense;
  return {!isFielding, false, kind.SkillType == +SkillType::ST_BaseRunning, isFielding};
}

}  // namespace

SCREEN(UISkillText, Screen, WIDGETS(banner, targetLbl2, textStat, skillIcon, back))
SCREEN(UISkillTexts, Screen, WIDGETS(poolTexts) SETTINGS(lineHeight))

void UISkillText::Setting(const Ref<InGameSkill>& shown, InGameSkillManager::PlayerType playerType) {
  skill = shown;
  const auto kind = Tables().skillBasicTable[skill->skill->SkillBasicId];
  textStat->text = EffectsOfSkill(*skill->skill);
  skillIcon->image = IconOfSkill(*skill->skill);
  targetLbl2->text = TargetOfSkill(*kind, playerType);
  const std::array<bool, 4> backs = BacksOfSkill(*kind);
  for (size_t i = 0; i < back.size(); ++i) back[i]->SetActive(backs[i]);
}

void UISkillText::Play(Action<Ref<UISkillText>> onEnd) {
  ended = std::move(onEnd);
  // Banners are used again, so the height to which this one was pushed and the alpha to which it
  // faded must be set back.
  object->position = {};
  banner->alpha = 1;
  object->Show();
  Start(Co_Play());
}

Sequence UISkillText::Co_Play() {
  co_await Seconds(BannerStands);
  while (banner->alpha > 0) {
    co_await NextFrame();
    // Taking off the frame's share of the time makes the fade last BannerFades seconds at any
    // frame rate: with 1, a frame of 0.25 seconds takes off 0.25. The floor of 0 keeps a long last
    // frame from making alpha negative.
    banner->alpha = std::max(banner->alpha - Clock::Current().delta / BannerFades, 0.0f);
  }
  ended(Self(this));
  object->Hide();
}

void UISkillTexts::SetSkillText(const Ref<InGameSkill>& skill, InGameSkillManager::PlayerType playerType, float delay) {
  Start(Co_SetSkillText(skill, playerType, delay));
}

Sequence UISkillTexts::Co_SetSkillText(Ref<InGameSkill> skill, InGameSkillManager::PlayerType playerType, float delay) {
  co_await Seconds(delay);
  const auto tellsOfIt = [&](const Ref<UISkillText>& banner) { return IsSameSkill(*banner->skill, *skill); };
  // Tested after the delay, so that the lists count as they are when the banner would join the
  // line. Only the waiting banners are searched, so a skill whose banner is already playing can
  // get another.
  if (poolTexts.empty() || std::ranges::any_of(waitTexts, tellsOfIt)) co_return;
  poolTexts.front()->Setting(skill, playerType);
  waitTexts.push_back(poolTexts.front());
  poolTexts.erase(poolTexts.begin());
}

void UISkillTexts::OnFrame() {
  if (waitTime > 0) {
    // Counting down and starting are separate branches, so the next banner starts in the frame
    // after the one in which the time runs out.
    waitTime -= Clock::Current().delta;
  } else if (!waitTexts.empty()) {
    // The older banners move before the new one joins the list, which leaves the new one at the
    // bottom. With a lineHeight of 46, the third banner to start finds the first at 92 and the
    // second at 46, if both still play.
    for (const Ref<UISkillText>& older : playTexts) older->object->position.y += lineHeight;
    playTexts.push_back(waitTexts.front());
    waitTexts.erase(waitTexts.begin());
    playTexts.back()->Play({this, &UISkillTexts::UISkillTextEnd});
    waitTime = SecondsBetweenBanners;
  }
}

void UISkillTexts::UISkillTextEnd(Ref<UISkillText> banner) {
  std::erase(playTexts, banner);
  poolTexts.push_back(banner);
}
