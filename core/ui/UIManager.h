// Not called by the game: TouchUICamera.
// Where every screen is made: it hangs them on their layers (Open.h), keeps the stack of popups, and offers the toast.
// Its object is the canvas of the game's UI.
#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Singleton.h"
#include "core/ui/Open.h"

class AlertUI;
class Canvas;
class Grid;
class Panel;
class ScrollView;
class UINotice;

// The depths at which things begin on the UI's canvas. Over it lie the canvases of dialogs, web view and fade.
namespace UIDepth {
inline constexpr int Pages = 0;
inline constexpr int Popups = 2000;  // 100 for each
inline constexpr int Effects = 6000;
inline constexpr int Toast = 7000;
inline constexpr int Loading = 8000;
inline constexpr int Indicator = 9000;
}  // namespace UIDepth

class UIManager : public ComponentSingleton<UIManager> {
 public:
  ENUM_IN_CLASS(PagePopupType, int32_t, None, TournamentPopup, ChallengePopup, SpecialDerbyPopup, ClanPopup)

  // The stack. Components are looked for on the popups' roots, oldest first.
  Ref<SceneObject> GetCurrentPopup();
  int GetPopupCount();
  template <class T>
  std::vector<Ref<T>> GetPopupComponents();
  template <class T>
  Ref<T> GetPopupComponent();
  void ClearPopup();
  // That popup comes to lie over everything but the fade and the phone. As long as it is there, it is the current one,
  // nothing that opens later covers it, and ClearPopup does nothing.
  void GiveLastWord(const Ref<SceneObject>& popup);
  // For who brings what is seen next, but not at once. While it is awaited, what lies below a popup that closes stays
  // as dark, or it would flash up in between. It takes touches all the same.
  void StayDarkWhile(std::function<bool()> isAwaited);
  // By a popup, or by what one has left.
  bool IsCovered();
  // The call of a popup with that cover, as it closes.
  void LeaveCover(const SceneObject& cover);
  // When a scene ends: pages and popups go at once, and the toast is hidden.
  void Clear();

  // The toast. Without a duration it stays until it is hidden; with colliderSet it swallows all touches.
  void ShowAlert(std::string_view msg, float duration = -1, bool colliderSet = false);
  void HideAlert();

  // Gives the n-th object of a layer the n-th hundred of depths.
  void SetPanelDepth(UIPanelName panelName);
  static Ref<Panel> GetPanel();

  // Measure the screen, or any size, against the design size.
  static void SetScreen();
  static void SetUICustomeRate();
  static void SetUICustomeRate(float width, float height);
  // From edge to edge. On a narrow screen that is more than CUSTOM_WIDTH: there the canvas grows taller instead.
  static int FullWidth() { return std::max(*CUSTOM_WIDTH, RESOULTION_WIDTH); }

  // Where in the UI's world a point of the scene is seen, moved by so many pixels.
  Vec3 WorldToUIPos(Vec3 vec, Vec3 addUIPos = {}, Vec3 addWorldPos = {}) const;
  Vec3 ChangeToPosition(Vec3 worldPos) const { return object->ToLocal(worldPos); }
  void TouchUICamera(bool touchAble);

  // Brings item `idx` of `max` into view in the next frame. Within `limit` items of an end, it scrolls to that end.
  void AutoScroll(int idx, int max, int limit, const Ref<Grid>& grid, const Ref<ScrollView>& scrollView);
  Sequence CenterOnScroll(int idx, Ref<Grid> grid, Ref<ScrollView> scrollView, float strength = 8);
  Sequence EndOnScroll(Ref<Grid> grid, Ref<ScrollView> scrollView, float strength = 8);
  Sequence StartOnScroll(Ref<Grid> grid, Ref<ScrollView> scrollView, float strength = 8);
  // Centres an item, beginning at once.
  static void AutoScroll2(const Ref<ScrollView>& scrollView, const Ref<SceneObject>& item);

  PagePopupType PageType() const { return pageType; }
  void SetPageType(PagePopupType type);

  static constexpr int RESOULTION_WIDTH = 1600;
  static constexpr int RESOULTION_HEIGHT = 900;
  static constexpr float RESOULTION_RATE = 0.5625f;
  static inline PerApp<float> CUSTOM_RATE{1.0f};  // Above 1 on a screen that is wider than 16:9.
  static inline PerApp<int> CUSTOM_WIDTH{2000};   // The screen's width at the design's height.
  static inline PerApp<float> screenWidth, screenHeight;

  Ref<Canvas> uiCamera;
  Ref<SceneObject> defaultTrans, popupTrans;
  Ref<SceneObject> effectPanel, effectTopPanel, lastWordTrans;
  Ref<UINotice> uINotice;
  Ref<SceneObject> mainPopup;

 private:
  friend Ref<SceneObject> Open(const Opening& how);

  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnFrame() override;
  bool OnBackKey() override;

  Ref<SceneObject> Create(const Opening& how);
  void PushPopup(const Ref<SceneObject>& popup, bool withCover);
  Ref<SceneObject> AddPopupBack(const Ref<SceneObject>& popup);
  Sequence Co_StayDark(std::function<bool()> isAwaited);
  static std::vector<Ref<SceneObject>>& ResetObj(std::vector<Ref<SceneObject>>& list);

  std::vector<Ref<SceneObject>> defaultObj, popupObj;  // Oldest first.
  Ref<Panel> lastCover;                                // Stands in for that of a popup that has closed.
  Running stayingDark;
  Ref<Panel> defaultPanel;
  Ref<SceneObject> lastWord;
  Ref<AlertUI> alert;
  Vec2 measuredScreen;
  PagePopupType pageType = PagePopupType::None;
};
extern template class ComponentSingleton<UIManager>;

template <class T>
std::vector<Ref<T>> UIManager::GetPopupComponents() {
  std::vector<Ref<T>> found;
  for (const Ref<SceneObject>& popup : ResetObj(popupObj)) {
    if (Ref<T> component = popup->Get<T>()) found.push_back(component);
  }
  return found;
}

template <class T>
Ref<T> UIManager::GetPopupComponent() {
  std::vector<Ref<T>> found = GetPopupComponents<T>();
  return found.empty() ? nullptr : found.front();
}

namespace TransformExtensions {

// At the parent's origin, unscaled.
void SetParentInit(const Ref<SceneObject>& transform, const Ref<SceneObject>& parent);

}  // namespace TransformExtensions
