// Not called by the game: SetWorkName.
// The loading screen: it covers a change of scene, runs the new scene's steps, and then starts its controller.
#pragma once

#include <string_view>
#include <vector>

#include "app/scenes/LoadingBase.h"
#include "core/Singleton.h"

class Label;
class Texture;
class UILoading;

ENUM(LoadingState, int32_t,
     LoadingStart,  // a loading screen runs: changes of scene and the back key are refused
     LoadingEnd,    // its closing fade has begun
     LoadingNone)   // the last change of scene went without one

class LoadingManager : public ComponentSingleton<LoadingManager> {
 public:
  bool IsLoading() const { return loadingState == LoadingState::LoadingStart; }
  // A little longer: until its closing fade is black.
  bool IsShown() const;
  // Runs when the running loading has ended; at once if there is none.
  void AfterLoading(Action<> action);

  // For a change of scene: with a loading screen, or without.
  void LoadingStart();
  void LoadingSkip();
  // Abandons the loading, and whatever else was started on this component.
  void Clear();

  // For the steps.
  void AddLoadinBase(Ref<LoadingBase> step) { listLoadingBases.push_back(std::move(step)); }
  void AddLoadingCount();
  bool IsLoadingWait() const;
  // Both say that the other player is being waited for.
  void SetUserWait();
  void SetTurnStartWait() { SetUserWait(); }
  // Shows the tip whose turn it is. The player never sees the name.
  void SetWorkName(std::string_view name);

  // After a change of language: gives the tip that language's font.
  void LabelLocalized();

  LoadingState loadingState = LoadingState::LoadingNone;
  std::vector<Ref<LoadingBase>> listLoadingBases;
  bool waitingStep = false;  // Set by a load action, and cleared by the work that it has started.

 private:
  void Fill(Layout& layout) override;
  void Initialize() override;
  void OnFrame() override;
  bool OnBackKey() override { return IsLoading(); }
  void Release() override;

  Sequence Loading();
  Sequence RunSteps();
  // Says that the match cannot be played. Closing the box leads to the title.
  Ref<SceneObject> OfferTitle();
  Sequence PointProc();
  void ShowPictureAndTips();
  void ShowPicture();
  void OnFadeOutCallback();
  Sequence StartController();
  void OnFadeInCallback();

  Ref<UILoading> uILoading;  // Its object is the whole screen.
  Ref<SceneObject> defaultLoadingUI, battleLoadingUI, tipObject, tipIcon, loadingTextParents, loadingText;
  Ref<Label> tipLabel, pointLabel, gameTip;
  Ref<Texture> back;

  int loadingCurCnt = 0;      // The step that runs.
  int loadingPrecentCnt = 0;  // Ticks reported so far.
  float loadingRait = 0;      // The share of the gauge that one tick fills.
  bool hasFailed = false;     // The scene or a step has.
  Running dots;
  std::vector<Pending<>> afterLoading;
};
