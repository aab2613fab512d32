#include "app/lobby/LobbyController.h"

#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingManager.h"
#include "app/scenes/ScreenFadeManager.h"
#include "core/AudioManager.h"
#include "core/ui/UIManager.h"
#include "model/account/AccountChange.h"

namespace {

using Page = LobbyController::Page;

struct PageMusic {
  Page page;
  const char* track;
};

constexpr char UsualTrack[] = "Sound/KX_BGM_01";  // Built in: the title plays it too.
constexpr PageMusic OwnTracks[] = {
    {Page::WorldLeague, "Sound/BGM/KX_BGM_02"},          {Page::WorldLeagueTeamSelect, "Sound/BGM/KX_BGM_02"},
    {Page::SituationTraining, "Sound/BGM/KX_BGM_06"},    {Page::PieceOfMemory, "Sound/BGM/KX_BGM_10"},
    {Page::PieceOfMemoryChapter, "Sound/BGM/KX_BGM_10"},
};

}  // namespace

KNOWN_TO_LAYOUTS(LobbyController)

Ref<LobbyController> LobbyController::Instance() {
  return ControllerManager::Instance()->controller.As<LobbyController>();
}

void LobbyController::PassOn(AccountChange change) {
  switch (change) {
    case AccountChange::Cards: return playerCardUpdate.Notify();
    case AccountChange::Inventory: return inventoryUpdate.Notify();
    case AccountChange::Mail: return mailUpdate.Notify();
    case AccountChange::Achievements: return achievementUpdate.Notify();
  }
}

void LobbyController::OnCreate() {
  accountChanged->Add({this, &LobbyController::PassOn});
  ControllerBase::OnCreate();
  LoadingManager::Instance()->AddLoadinBase(New<LobbyLoading>());
  Ref<ScreenFadeManager> fade = ScreenFadeManager::Instance();
  fade->stopWaitingForFadeIn = true;
  fade->SetAfterFadeInCallback({this, &LobbyController::LobbyFadeInCallback});

  Page asked = std::exchange(*startingPage, Page::None);
  currentPage = asked == Page::None ? Page::Home : asked;
  PlayLobbyBGM();
  Clock::Current().timeScale = 1;
}

// From the title the first fade reveals the lobby. From anywhere else it reveals the loading screen.
void LobbyController::LobbyFadeInCallback() {
  if (ControllerManager::Instance()->prevState == GameState::Title) fadeInCallbackFlag = true;
}

void LobbyController::FadeInCallback() {
  if (ControllerManager::Instance()->prevState != GameState::Title) fadeInCallbackFlag = true;
}

void LobbyController::SetTouchCover(bool flag) {
  if (!touchCover) touchCover = Open({.path = "UI/Prefabs/TouchCover", .layer = UIPanelName::Default});
  touchCover->SetActive(flag);
}

void LobbyController::PlayLobbyBGM() {
  auto own = std::ranges::find(OwnTracks, currentPage, &PageMusic::page);
  bool fromPack = own != std::end(OwnTracks);
  AudioManager::Instance()->PlayBGM(fromPack ? own->track : UsualTrack, 1, AudioManager::BGMType::Main,
                                    AudioManager::FadeType::MuteAndPlay, fromPack);
}
