// A player's card, wherever one is shown. It is 228 by 300 units, and scaled for other sizes:
//
//   <use layout="UI/Prefabs/cards/playerCard" name="captain" scale="0.6"/>
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/scene/Screen.h"

class Animator;
class CardBarSetUI;
class Label;
class NumberUI;
class ProgressBar;
class StarGradeUI;
class Texture;
class UserPlayerData;

namespace Zez {
struct Item;
struct PlayerXp;
}  // namespace Zez

class CardUI : public Screen {
 public:
  static Ref<CardUI> Create(const Ref<SceneObject>& parent);
  // With a place for its owner in a club.
  static Ref<CardUI> CreateConfrontation(const Ref<SceneObject>& parent);
  // Of its frame, its portrait, and the mask that cuts the one to the other.
  static std::array<std::string, 3> PicturesOf(const UserPlayerData& card);

  // Shows all that follows from the card. The marks below stay as they were.
  void Setting(const Ref<UserPlayerData>& data);
  // Only frame, picture and position: a fresh widget shows nothing else.
  void SetItem(const Zez::Item& item);
  // In place of the card's own position.
  void PositionIconSet(std::string text);

  // Without the gauge the stars move down into its place, and the XP bar goes too.
  void CardGaugeEnable(bool on);
  void StarGradePosSet(bool withGauge);
  void SetXPEnable(bool on) { xpObj->SetActive(on); }

  // Marks.
  void CurEffectEnable(bool on) { curEffObj->SetActive(on); }
  void ChangeEffectEnable(bool on) { changeEffObj->SetActive(on); }
  void UsingObjEnable(bool on) { usingObj->SetActive(on); }
  void SetNewIcon(bool on) { newIconObject->SetActive(on); }
  void SetRedAlert(bool on) { redAlertObject->SetActive(on); }
  void SetWorldLeagueOvrLock(bool on) { WorldLeagueOvrLock->SetActive(on); }
  void BonusUISet(bool on);
  void SetDispatchOff() { dispatchObject->Hide(); }
  // Shows its owner. A card that is not `inRoster` is locked if the roster has that owner or that player already.
  void SetConfrontation(bool inRoster);

  // For the caller to start. Fills the bar, in `maxPerSecond` seconds each time, until the shown card has the XP and
  // the copies of `data`, whose AddXp it works out. That changes the card, so show a clone from before the gain.
  Sequence PlayXpAni(Ref<Zez::PlayerXp> data, Pending<Ref<Zez::PlayerXp>> aniEnd, float maxPerSecond, float delay);
  // After stopping that sequence, with the card as it is now.
  void XpAniSkip(const Ref<UserPlayerData>& data);
  // How full its bar is just now.
  float ShownXpShare() const;

  Ref<UserPlayerData> playerData;

 private:
  // Over a card that cannot be used, with the reason.
  struct Lock {
    void Fill(Layout& layout);
    void Set(std::string why) const;  // Without a reason it is hidden.

    Ref<SceneObject> cover;
    Ref<Label> lb_LockTxt;
  };

  void Fill(Layout& layout) override;

  void ShowFace();
  void ShowProgress();
  std::string RosterObstacle() const;

  Ref<Texture> tx_GradeBG, tx_Thumnail;
  std::vector<Ref<Texture>> shades;  // They take the frame's shape.
  Ref<Label> lb_Position;
  Ref<NumberUI> ovr;
  Ref<StarGradeUI> starGrade;
  Vec3 starsWithGauge, starsWithoutGauge;
  Ref<CardBarSetUI> cardBarSet;

  Lock lockObject;
  Ref<SceneObject> curEffObj, changeEffObj, usingObj, dispatchObject, newIconObject, redAlertObject;
  Ref<SceneObject> WorldLeagueOvrLock, bonusObj;

  Ref<SceneObject> confrontationObj;
  Ref<Label> userName;
  std::vector<Ref<SceneObject>> grades;  // By ClubPositionType, from Master.
  Lock lockObj;

  Ref<SceneObject> xpObj, XpPlusNumberAni;
  Ref<ProgressBar> xpSlider;
  Ref<Animator> XpAni;
  Ref<Label> XpPlusNumber;
};
