// The controller of the lobby scene. Its notifications tell the lobby's screens that the account has changed.
#pragma once

#include "app/scenes/ControllerBase.h"
#include "core/ActionNotify.h"
#include "engine/base/Enum.h"
#include "engine/scene/App.h"

enum class AccountChange;

class LobbyController : public ControllerBase {
 public:
  ENUM_IN_CLASS(Page, int32_t, Home, Shop, Empty1, TeamSetting = 15, TutorialStart, Crestmark, GameMode, WorldLeague,
                TrophyReward, SituationTraining, PieceOfMemory, PieceOfMemoryChapter, WorldLeagueTeamSelect, SuperPass,
                LessonBatterSelect, LessonStadiumSelect, None)

  // Absent outside the lobby.
  static Ref<LobbyController> Instance();

  // Keeps touches off the page and the bars while they fade.
  void SetTouchCover(bool flag);
  // The music of the current page.
  void PlayLobbyBGM();

  // Set before a change to the lobby, to enter it on another page than the home page.
  static inline PerApp<Page> startingPage{Page::None};
  static inline PerApp<bool> enterClubCooperation;

  Page currentPage = Page::Home;
  Ref<Screen> bottomUI, topUI;
  bool fadeInCallbackFlag = false;  // The lobby has faded in.

  // A screen joins them with WhileShown(&LobbyController::mailUpdate, &MailBoxListPop::Refresh).
  ActionNotify<> uniformChange, playerCardUpdate, deckUpdate, shiftUpdate, profileUpdate;
  ActionNotify<int> skillUpdate;  // With the card's basic id.
  ActionNotify<> inventoryUpdate, mailUpdate, consumableItemSlotListUpdate;
  ActionNotify<> myLeagueRankUpdate, globalRankUpdate, nationRankUpdate, trophyUpdate;
  ActionNotify<> shopUpdate, honorShopUpdate, superPassUpdate, adRewardUpdate, deliveryUpdate;
  ActionNotify<> attendanceUpdate, longtermAttendanceUpdate, homeRewardEventUpdate, achievementUpdate;
  ActionNotify<> superSevenUpdate, pomTicketUpdate, playBtnUpdate, clubUpdate, homeStadiumUpdate;

 private:
  void OnCreate() override;
  void FadeInCallback() override;
  void LobbyFadeInCallback();
  void PassOn(AccountChange change);

  Ref<SceneObject> touchCover;
};
