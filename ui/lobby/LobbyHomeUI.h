// The home page: the captain in the team's ballpark, the day's offers on the left, the league on the right. Whenever it
// is shown it runs its entry sequence, which tells the news once in each visit of the lobby.
#pragma once

#include <vector>

#include "ui/lobby/LobbyBaseUI.h"

class Label;
class LobbyIconBtn;
class LobbyRightUI;
class OpeningMissionBtn;
class RewardBoxLobbyBtn;
class Sprite;
class Template;
class Texture;
class TimeGiftBtn;
class TouchArea;
struct Gesture;

class LobbyHomeUI : public LobbyBaseUI {
 public:
  // The entry sequence has not come to its end.
  bool IsEntering() const { return bool(homeFlowCoroutine); }

  Ref<RewardBoxLobbyBtn> rewardBoxBtn;

 private:
  // How far this visit has come.
  struct LobbyHomeStartFlowData {
    bool homeEnter = false;  // The lobby's entry has been answered.
    bool seasonsTold = false;
    bool newsBegun = false;
    bool longtermCheckEnd = false;
  };

  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override;
  void OnHide() override;
  void Release() override;

  // The captain and the place.
  void CharacterSet();
  void PlayerChanged();
  void OnCharacterDrag(const Gesture& drag);
  void OnCharacterDoubleClick(const Gesture&);
  void MainTextureSet();
  void SetRewardEventDeco();

  // The buttons.
  void AttendanceUpdateUI();
  void LongTermAttendanceUpdateUI();
  void AdRewardUpdateUI();
  void MyLeagueUpdateUI();
  void UpdateDeliverybox();
  void ResetAttendance();
  void RcvAttendanceReset();
  void ResetAdReward();
  void OnClickAd();
  void OnClickAttendance();
  void OnClickDailyPick();
  void OnClickWelcome();

  // The entry sequence (LobbyHomeEntry.cpp).
  Sequence Co_HomeEnter();
  Sequence Co_EnterLobby();
  Sequence Co_TellNews();
  Sequence Co_CheckLongTermAttendance();
  Sequence Co_BeginDay();
  static void OfferDailyPick();
  void AdvanceTutorial();
  void ShowTutorialPointer(int step);

  Ref<Template> modelStage;  // Holds a camera with a target, and ModelParent.
  Ref<TouchArea> charEvent;
  Ref<Texture> tx_Char, stadiumTexture;
  std::vector<Ref<SceneObject>> RewardEventHomeDeco;  // Each is named after its event's resource.
  Ref<SceneObject> DefaultHomeDeco;
  Ref<LobbyRightUI> rightUI;
  Ref<LobbyIconBtn> btn_Ad, btn_LongtermAttendance, btn_DailyPick, btn_Welcome;
  Ref<Sprite> sp_ADIcon, sp_DailyIcon;
  Ref<Label> lb_ADLabel, lb_DailyLabel, lb_DailyRate;
  Ref<SceneObject> event_Ad, dailyEventEff, dailyEventObj, welcomeTipObj;
  Ref<OpeningMissionBtn> btn_Camp;
  Ref<TimeGiftBtn> btn_TimeGift;

  Ref<SceneObject> stage, charObj;
  int currentCharBasicID = -1;
  LobbyHomeStartFlowData flowData;
  Running homeFlowCoroutine, AttTimeCoroutine, TimeCoroutine;
};
