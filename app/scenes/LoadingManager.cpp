#include "app/scenes/LoadingManager.h"

#include "app/common/Waits.h"
#include "app/scenes/ControllerBase.h"
#include "app/scenes/ControllerManager.h"
#include "app/scenes/ScreenFadeManager.h"
#include "core/common/Chance.h"
#include "core/settings/ResourceManager.h"
#include "core/text/TextManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/UIManager.h"
#include "core/widgets/looks/WidgetLocalizedText.h"
#include "core/widgets/numbers/UILoading.h"
#include "engine/base/Format.h"
#include "engine/render/DepthBand.h"
#include "engine/render/Renderer.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "match/link/BattleSession.h"
#include "model/match/GameManager.h"
#include "tables/SysMessageTable.h"

namespace {

constexpr int PictureCount = 4;
constexpr int TipCount = 5;
constexpr float SceneShare = 0.1f;  // Of the gauge; the steps fill the rest.
constexpr int BelowPopups = UIDepth::Popups - 100;

bool IsMatch() { return ControllerManager::Instance()->currentState == GameState::InGame; }

std::string Tip(int index) { return TextOf(+SysMessageType::Loading_Message_1 + index); }

}  // namespace

SCREEN(LoadingManager, IComponentSingleton,
  WIDGETS(uILoading, defaultLoadingUI, battleLoadingUI, tipObject, tipIcon, loadingTextParents, tipLabel, pointLabel,
          gameTip, back))

void LoadingManager::Initialize() {
  uILoading->object->Hide();
  uILoading->object->SetParent(UIManager::Instance()->object, SceneObject::Placement::KeepLocal);
  HearBackKey(BackKeyLevel::Barrier);
}

void LoadingManager::Release() {
  listLoadingBases.clear();
  afterLoading.clear();
}

// The screen lies over the new scene's popups, but gives way to a message box: the loading may be waiting for it.
void LoadingManager::OnFrame() {
  if (!IsShown()) return;
  bool asking = bool(UIManager::Instance()->GetPopupComponent<DefaultPopupUI>());
  DepthBand::Set(*uILoading->object, asking ? BelowPopups : UIDepth::Loading);
  Renderer::PreparePictures();
}

bool LoadingManager::IsShown() const { return uILoading->object->IsActive(); }

void LoadingManager::AfterLoading(Action<> action) {
  if (!IsLoading()) return action();
  afterLoading.push_back(std::move(action));
}

void LoadingManager::LoadingStart() {
  loadingState = LoadingState::LoadingStart;
  Start(Loading());
}

// The change may have cut into the last loading's closing fade, which then never hid the screen.
void LoadingManager::LoadingSkip() {
  loadingState = LoadingState::LoadingNone;
  uILoading->object->Hide();
}

void LoadingManager::Clear() {
  StopAll();
  afterLoading.clear();
  uILoading->object->Hide();
  // Nothing is left to end it, and every change of scene would be refused.
  if (IsLoading()) loadingState = LoadingState::LoadingNone;
}

void LoadingManager::AddLoadingCount() {
  ++loadingPrecentCnt;
  uILoading->LoadingPercent(loadingRait * static_cast<float>(loadingPrecentCnt) + SceneShare);
}

bool LoadingManager::IsLoadingWait() const {
  if (loadingCurCnt >= std::ssize(listLoadingBases)) return false;
  const Ref<LoadingBase>& step = listLoadingBases[loadingCurCnt];
  return step && step->IsWait();
}

void LoadingManager::SetUserWait() {
  tipLabel->text = TextOf(SysMessageType::Loading_Message_999);
  Restart(dots, PointProc());
  pointLabel->object->Show();
  tipObject->Reshow();  // Puts the dots behind the new text.
}

void LoadingManager::SetWorkName(std::string_view) { tipLabel->text = Tip(loadingPrecentCnt % TipCount); }

void LoadingManager::LabelLocalized() { tipLabel->object->GetOrAdd<WidgetLocalizedFont>()->Localize(); }

Sequence LoadingManager::Loading() {
  Ref<ScreenFadeManager> fade = ScreenFadeManager::Instance();
  loadingCurCnt = 0;
  loadingPrecentCnt = 0;
  Guard([this] { ShowPictureAndTips(); });
  uILoading->LoadingPercent(0);
  co_await NextFrame();  // The scene loads; after a reload nothing else tells when it has.

  fade->stopWaitingForFadeIn = true;
  hasFailed = !ControllerManager::Instance()->IsSceneLoad();  // It can't be read, and the old one stands.
  if (!hasFailed) {
    uILoading->LoadingPercent(SceneShare);
    co_await NextFrame();
    co_await RunSteps();
  }
  listLoadingBases.clear();
  co_await While([fade] { return !fade->IsFadeEnd(); });
  // A match that is only half there hears neither a touch nor the back key.
  if (hasFailed) {
    const Ref<SceneObject> box = OfferTitle();
    co_await While([box] { return bool(box); });
  }
  uILoading->LoadingPercent(1);
  co_await EndOfFrame();

  fade->SetFadeOutAndIn({this, &LoadingManager::OnFadeOutCallback}, {this, &LoadingManager::OnFadeInCallback});
  loadingState = LoadingState::LoadingEnd;
  for (const Pending<>& action : std::exchange(afterLoading, {})) Guard(action);
}

Sequence LoadingManager::RunSteps() {
  // A step that fails is over, or the loading screen would stay for good.
  std::vector<Ref<LoadingBase>> failed;
  int ticks = 0;
  for (const Ref<LoadingBase>& step : std::vector(listLoadingBases)) {
    if (!Guard([&] { step->Init(); })) failed.push_back(step);
    ticks += step->maxLoadingCount;
  }
  loadingRait = ticks == 0 ? 0 : 90.0f / static_cast<float>(ticks) * 0.01f;

  // Steps that are added from here on have had no Init.
  const ptrdiff_t count = std::ssize(listLoadingBases);
  for (; loadingCurCnt < std::min(count, std::ssize(listLoadingBases)); ++loadingCurCnt) {
    const Ref<LoadingBase> step = listLoadingBases[loadingCurCnt];
    if (std::ranges::count(failed, step) > 0 || !Guard([&] { step->Start(); })) {
      hasFailed = true;
      continue;
    }
    co_await While([this] { return IsLoadingWait(); });
    hasFailed |= step->loadingState == LoadingBase::State::Fail;
  }
}

Ref<SceneObject> LoadingManager::OfferTitle() {
  const GameManager& game = *GameManager::Instance();
  if (game.GameMode == GameMode::PVP) BattleSession::Of(game.PvPMode)->OnNotLoaded();
  return CreateDefaultPopup({.text = Vastel::TextManager::GetString(Vastel::StringTag::MatchNotLoaded),
                             .closed = {ControllerManager::Instance(), &ControllerManager::ReturnToTitle}})
      ->object;
}

Sequence LoadingManager::PointProc() {
  for (size_t count = 0;; count = (count + 1) % 4) {
    pointLabel->text = std::string(count, '.');
    co_await Seconds(0.5f);
  }
}

void LoadingManager::ShowPictureAndTips() {
  tipLabel->text = Tip(Common::Rand(0, TipCount));
  pointLabel->object->Hide();
  tipObject->Show();
  tipIcon->Reshow();

  const bool intoLiveMatch = ControllerManager::Instance()->reserveState == GameState::InGame &&
                             GameManager::Instance()->GameMode == GameMode::PVP;
  defaultLoadingUI->SetActive(!intoLiveMatch);
  battleLoadingUI->SetActive(intoLiveMatch);
  if (!intoLiveMatch) ShowPicture();
}

void LoadingManager::ShowPicture() {
  int picture = Common::Rand(0, PictureCount);
  std::string name = Format("loading_bg_{0}", picture);
  back->picture = ResourceManager::LoadResource<Picture>("Texture/Loading/" + name);
  if (loadingText) loadingText->Hide();
  loadingText = loadingTextParents->Find(name);
  if (loadingText) loadingText->Show();
  gameTip->text = TextOf(+SysMessageType::Loading_bg_0 + picture);
}

void LoadingManager::OnFadeOutCallback() {
  uILoading->object->Hide();
  back->picture = {};
  battleLoadingUI->Hide();
  Start(StartController());
}

// Still behind the black screen: nothing is to be missing from the scene's first picture.
Sequence LoadingManager::StartController() {
  const Ref<ControllerBase> entered = ControllerManager::Instance()->controller;
  co_await WhilePainting();
  if (ControllerManager::Instance()->controller != entered) co_return;  // Its scene has been left meanwhile.
  ScreenFadeManager::Instance()->stopWaitingForFadeIn = true;
  if (!Guard([entered] { entered->ControlStart(); }) && IsMatch()) OfferTitle();
}

void LoadingManager::OnFadeInCallback() { ControllerManager::Instance()->controller->FadeInCallback(); }
