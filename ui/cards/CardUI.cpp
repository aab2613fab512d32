/*
 * Draws a player's card from playerData and plays its gain of XP. Setting stores the card and
 * refreshes what depends on it, with ShowFace for the pictures and ShowProgress for the bar and
 * the gauge. PlayXpAni writes count and xp into that same object as it runs and redraws through
 * ShowProgress. SetConfrontation and PlayXpAni read playerData without a check, so a card must be
 * set before them.
 */
#include "ui/cards/CardUI.h"

#include "app/common/Cards.h"
#include "app/common/Grades.h"
#include "core/AudioManager.h"
#include "core/settings/ResourceManager.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/base/Format.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "model/cards/UserPlayerData.h"
#include "model/team/ConfrontationTeamManager.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "ui/cards/CardGauge.h"
#include "ui/clubleague/ConfrontationLineUpUI.h"
#include "ui/common/StarGradeUI.h"

namespace {

constexpr char CardLayout[] = "UI/Prefabs/cards/playerCard";
constexpr char ClubCardLayout[] = "UI/Prefabs/cards/ConfrontationPlayerCard";
constexpr char FullBarState[] = "CardXpMaxAni";
constexpr float FullBarSeconds = 0.5f;

// The XP that fills the bar once. It depends on rarity alone, and PlayXpAni counts one more copy
// for each fill.
int MaxXpOf(const UserPlayerData& card) { return Tables().playerXpTable.GetMaxXP(+card.rarity); }

}  // namespace

SCREEN(CardUI, Screen,
  WIDGETS(tx_GradeBG, tx_Thumnail, lb_Position, ovr, starGrade)
  WIDGETS(curEffObj, changeEffObj, usingObj, dispatchObject, newIconObject, redAlertObject, WorldLeagueOvrLock)
  WIDGETS(xpObj, XpPlusNumberAni, XpAni, XpPlusNumber)
  OPTIONAL(shades, cardBarSet, lockObject, bonusObj, xpSlider, confrontationObj, userName, grades, lockObj)
  SETTINGS(starsWithGauge, starsWithoutGauge))

Ref<CardUI> CardUI::Create(const Ref<SceneObject>& parent) {
  return Make<CardUI>(ResourceManager::LoadResource<Template>(CardLayout), parent);
}

Ref<CardUI> CardUI::CreateConfrontation(const Ref<SceneObject>& parent) {
  return Make<CardUI>(ResourceManager::LoadResource<Template>(ClubCardLayout), parent);
}

void CardUI::Setting(const Ref<UserPlayerData>& data) {
  playerData = data;
  ShowFace();
  Common::SetOvrNumberUI(ovr, data->OVR());
  starGrade->object->Show();
  starGrade->SetStar(data->star);
  lockObject.Set(data->IsOwn() ? "" : SysMessageTableHelper::GetClass(data->getClass));
  dispatchObject->SetActive(!data->isConfrontation && data->IsDispatching());
  // Setting never shows the gauge again; for a later card outside a club, CardGaugeEnable does
  // that.
  if (cardBarSet && data->isConfrontation) cardBarSet->object->Hide();
  ShowProgress();
}

void CardUI::SetItem(const Zez::Item& item) {
  if (item.Type == Zez::ItemType::Batter) playerData = UserPlayerData::Of(PlayerType::Batter, item.BasicId);
  if (item.Type == Zez::ItemType::Pitcher) playerData = UserPlayerData::Of(PlayerType::Pitcher, item.BasicId);
  // An item that is neither batter nor pitcher leaves the earlier card in place, or a fresh widget
  // without one.
  if (playerData) ShowFace();
  SetXPEnable(false);
}

// ShowFace unpacks these by position, so the order of frame, portrait and mask must stay.
std::array<std::string, 3> CardUI::PicturesOf(const UserPlayerData& card) {
  return {"Texture/ThumbnailEtc/Thu_Card_" + ToText(card.rarity), "Texture/CardThumbnail/" + card.playerTexture,
          "Texture/ThumbnailEtc/CardMask_" + ToText(card.rarity)};
}

void CardUI::ShowFace() {
  const UserPlayerData& card = *playerData;
  const auto [frame, portrait, mask] = PicturesOf(card);
  tx_GradeBG->Load(frame);
  // The shades share the picture just loaded for the frame, so this has to follow that load.
  for (const Ref<Texture>& shade : shades) shade->picture = tx_GradeBG->picture;
  tx_Thumnail->Load(portrait);
  tx_Thumnail->mask = ResourceManager::LoadResource<Picture>(mask);
  PositionIconSet(card.IsPitcher() ? ToText(card.positionType) : Common::GetPositionString(card.cardPosition));
}

void CardUI::ShowProgress() {
  // Both are cast first because whole numbers would divide to 0 until the bar is full; 30 of 120
  // XP gives 0.25.
  if (xpSlider) xpSlider->SetValue(static_cast<float>(playerData->xp) / static_cast<float>(MaxXpOf(*playerData)));
  if (cardBarSet) cardBarSet->SetCardBar(*playerData);
}

void CardUI::PositionIconSet(std::string text) { lb_Position->text = std::move(text); }

void CardUI::CardGaugeEnable(bool on) {
  if (cardBarSet) cardBarSet->object->SetActive(on);
  StarGradePosSet(on);
  // Switching the gauge on does not bring the XP bar back; that takes a SetXPEnable(true).
  if (!on) SetXPEnable(false);
}

void CardUI::StarGradePosSet(bool withGauge) {
  starGrade->object->position = withGauge ? starsWithGauge : starsWithoutGauge;
}

void CardUI::BonusUISet(bool on) {
  if (bonusObj) bonusObj->SetActive(on);
}

void CardUI::Lock::Fill(Layout& layout) { WIDGETS(cover, lb_LockTxt) }

void CardUI::Lock::Set(std::string why) const {
  if (!cover) return;
  // The text is tested here before the next line moves it away.
  cover->SetActive(!why.empty());
  lb_LockTxt->text = std::move(why);
}

// In a club.

void CardUI::SetConfrontation(bool inRoster) {
  if (confrontationObj) {
    confrontationObj->Show();
    userName->text = playerData->suid ? playerData->userNickname : TextOf(SysMessageType::Club_Confrontation_Default);
  }
  ConfrontationLineUpUI::SetGrade(grades, playerData->clubPositionType);
  // This lock is not the one that Setting uses, so neither call clears the other's.
  lockObj.Set(inRoster ? "" : RosterObstacle());
}

std::string CardUI::RosterObstacle() const {
  // The owner is checked before the player, so if both are in the roster the text names the
  // position found for the owner.
  if (PositionType taken = ConfrontationTeamManager::GetAlreadyCaution(playerData->suid); taken != PositionType::None) {
    return Format(TextOf(SysMessageType::Club_Confrontation_ReadyDay_Setup_Already),
                  SysMessageTableHelper::GetCardPositionPlayer(taken));
  }
  if (ConfrontationTeamManager::ChcekBasicId(playerData->basicId) == PositionType::None) return "";
  return TextOf(SysMessageType::Club_Confrontation_ReadyDay_Setup_Already2);
}

// Gaining XP.

Sequence CardUI::PlayXpAni(Ref<Zez::PlayerXp> data, Pending<Ref<Zez::PlayerXp>> aniEnd, float maxPerSecond,
                           float delay) {
  // Held through the waits below. ShowProgress reads playerData instead, so that must stay this
  // same object while the sequence runs.
  const Ref<UserPlayerData> card = playerData;
  const int maxXp = MaxXpOf(*card);
  // With a maxXp of 100, going from 2 copies and 30 XP to 4 copies and 50 XP gives 2 * 100 + 50 -
  // 30 = 220.
  data->AddXp = std::max(data->Count - card->count, 0) * maxXp + data->CurrentXp - card->xp;
  XpPlusNumber->text = Format("+{0}XP", data->AddXp);
  if (delay > 0) co_await Seconds(delay);

  // By each frame's own length: the first one has often opened a screen, and would set the pace for all.
  for (float shown = static_cast<float>(card->xp);; co_await NextFrame()) {
    shown += static_cast<float>(maxXp) / maxPerSecond * Clock::Current().delta;
    // Only the card gets whole XP. The running value keeps its fraction, or frames that add less
    // than 1 would never move the bar.
    card->xp = Trunc(shown);
    // Copies are compared before XP: from 2 copies and 90 XP towards 3 and 20, it runs on past 20
    // until the third copy is counted. The cap lets a target above maxXp end at a full bar instead
    // of starting another round.
    if (std::pair(card->count, card->xp) >= std::pair(data->Count, std::min(data->CurrentXp, maxXp))) break;
    if (card->xp >= maxXp) {
      shown = 0;
      card->xp = maxXp;
      ShowProgress();
      // Emptied only after the full bar is drawn, so that it stays full through the wait; the
      // ShowProgress after it then shows the empty bar and the new count.
      card->xp = 0;
      ++card->count;
      XpAni->Play(FullBarState);
      AudioManager::Instance()->PlaySFX("Sound/FX/Effect_XPGet_CardGenerate");
      co_await Seconds(FullBarSeconds);
    }
    ShowProgress();
  }

  XpPlusNumberAni->Reshow();
  // The last frame can overshoot the target, so the exact numbers go in before the final redraw
  // and the callback.
  card->count = data->Count;
  card->xp = data->CurrentXp;
  ShowProgress();
  aniEnd(data);
}

void CardUI::XpAniSkip(const Ref<UserPlayerData>& data) {
  // Compared before Setting replaces playerData. The sequence has raised this count as it went, so
  // the full-bar animation plays only if copies were still to come.
  if (playerData->count < data->count) XpAni->Play(FullBarState);
  XpPlusNumberAni->Show();
  Setting(data);
}

// Only for layouts that have the optional xpSlider.
float CardUI::ShownXpShare() const { return xpSlider->Value(); }
