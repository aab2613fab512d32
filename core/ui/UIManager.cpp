/*
 * Makes screens from layouts and keeps them in order. Create shows a new screen and then enters it
 * in the list of pages or of popups; one on the effect layer is in neither. The lists hold
 * references that turn empty when a screen is destroyed elsewhere, so they are read through
 * ResetObj, which drops those first. The order in a list decides the depths, and the end of the
 * popup list decides who gets the back key. OnFrame watches the screen's size and renews the
 * shared measures when it changes.
 */
#include "core/ui/UIManager.h"

#include "core/AudioManager.h"
#include "core/CameraManager.h"
#include "core/FilePathDefines.h"
#include "core/settings/GameState.h"
#include "core/settings/ResourceManager.h"
#include "core/ui/AlertUI.h"
#include "core/ui/CustomUISize.h"
#include "core/ui/PopupBase.h"
#include "core/ui/UINotice.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/device/Display.h"
#include "engine/render/DepthBand.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Inspection.h"
#include "engine/widgets/Panel.h"

// The header declares this instantiation extern, so other files rely on the definition made here.
template class ComponentSingleton<UIManager>;

namespace {

constexpr float PopupDistance = 200;  // Each popup stands so much nearer, in front of the figures of those below.
constexpr float WidthAllowance = 2;   // Pixels, so that what is as wide as the screen leaves no seam.

// From the pack, unless it is built in.
Ref<Template> LoadLayout(std::string_view path) {
  const bool builtIn = bool(Assets::BuiltIn(Template::Kind, path));
  Ref<Template> layout = ResourceManager::LoadAtPath<Template>(path, builtIn);
  if (!layout) Fail(Format("There is no layout \"{0}\"", path));
  return layout;
}

void FitToScreen(SceneObject& screen) {
  if (Ref<CustomUISize> fitting = screen.Get<CustomUISize>()) return fitting->Setting(fitting->resizeType);
  screen.scale = Vec3::One;
}

// The cover has the lowest depth of a popup's hundred; the popup needs a panel to lie over it.
void MakePopupOf(SceneObject& screen) {
  screen.GetOrAdd<PopupBase>();
  Ref<Panel> panel = screen.GetOrAdd<Panel>();
  // An order of 300 becomes 301, which leaves the band's lowest depth to the cover.
  if (panel->sortingOrder % DepthBand::Width == 0) ++panel->sortingOrder;
}

void FollowWishes(PopupBase& popup, const Opening& how) {
  // A callback without a type means Callback. With neither given, what the layout or the screen
  // itself has set stays. This runs after Show, so the opener's wishes win over the screen's.
  if (how.back || how.onBack) popup.SetBackKeyAction(how.back.value_or(BackKeyAction::Callback), how.onBack);
  if (how.closed) popup.SetDestroyCallback(how.closed);
}

}  // namespace

SCREEN(UIManager, IComponentSingleton,
  WIDGETS(uiCamera, defaultTrans, defaultPanel, popupTrans, effectPanel, effectTopPanel, lastWordTrans, lastCover))

void UIManager::OnCreate() {
  ComponentSingleton::OnCreate();
  HearBackKey(BackKeyLevel::Popup);
  *Button::clickSound = {Nobody, [] { AudioManager::Instance()->PlayUINormalClk(); }};
  *Inspection::popupDepth = UIDepth::Popups;
  // Remembered here, so that the first OnFrame does not measure the same screen again.
  measuredScreen = Display::Current().nativeSize;
  SetUICustomeRate();
  uINotice = MakeHidden(LoadLayout("UI/Prefabs/GameNotice"), object)->Get<UINotice>();
}

void UIManager::OnFrame() {
  const Vec2 screen = Display::Current().nativeSize;
  if (measuredScreen != screen) {
    measuredScreen = screen;
    SetUICustomeRate();
  }
}

bool UIManager::OnBackKey() {
  Ref<SceneObject> popup = GetCurrentPopup();
  // False leaves the key to others; from here on every path uses it up, even if the popup does
  // nothing with it.
  if (!popup) return false;
  // In a match a popup listens for itself, which a hidden one does not.
  if (*currentGameState == GameState::InGame && !popup->IsShown()) return true;
  for (const Ref<Component>& part : popup->GetAllBelow<Component>(SceneObject::Hidden::Skip)) {
    if (part->IsLive() && part->OnBackKey()) return true;
  }
  // Create gives each popup a PopupBase. One that is handed to GiveLastWord needs it as well,
  // since it is also found here.
  popup->Get<PopupBase>()->OnClickBack();
  return true;
}

// Making screens.

Ref<SceneObject> Open(const Opening& how) { return UIManager::Instance()->Create(how); }

Ref<SceneObject> UIManager::Create(const Opening& how) {
  const std::array parents{defaultTrans, popupTrans, effectPanel};
  Ref<SceneObject> made = MakeHidden(LoadLayout(how.path), parents.at(+how.layer));
  if (how.layer == UIPanelName::Popup) MakePopupOf(*made);
  // A popup that the screen opens on being shown comes to lie below it.
  made->Show();
  // Showing a screen can already destroy it, and then it must not enter a list.
  if (!made) return {};

  if (how.layer == UIPanelName::Default) defaultObj.push_back(made);
  if (how.layer == UIPanelName::Popup) {
    FollowWishes(*made->Get<PopupBase>(), how);
    PushPopup(made, how.cover);
  }
  FitToScreen(*made);
  return made;
}

void UIManager::PushPopup(const Ref<SceneObject>& popup, bool withCover) {
  lastCover->object->Hide();
  // The cover must be there before SetPanelDepth runs, or it would get no band.
  if (withCover) popup->Get<PopupBase>()->popupBack = AddPopupBack(popup);
  popupObj.push_back(popup);
  SetPanelDepth(UIPanelName::Popup);

  // SetPanelDepth has just dropped dead entries, so only living popups count: the first stands 200
  // nearer, the second 400. Its cameras are moved the other way by as much.
  float nearer = PopupDistance * static_cast<float>(popupObj.size());
  popup->position.z -= nearer;
  for (const Ref<Camera>& camera : popup->GetAllBelow<Camera>()) camera->object->position.z += nearer;
}

Ref<SceneObject> UIManager::AddPopupBack(const Ref<SceneObject>& popup) {
  return Make(LoadLayout(CommonString::PopupBack), popup);
}

void UIManager::StayDarkWhile(std::function<bool()> isAwaited) {
  // A new wait replaces the one before, so only the latest condition counts.
  Restart(stayingDark, Co_StayDark(std::move(isAwaited)));
}

Sequence UIManager::Co_StayDark(std::function<bool()> isAwaited) {
  co_await While(isAwaited);
  co_await NextFrame();  // What closes now is still drawn once.
  lastCover->object->Hide();
}

bool UIManager::IsCovered() { return GetPopupCount() > 0 || lastCover->object->IsActive(); }

void UIManager::LeaveCover(const SceneObject& cover) {
  // Without a wait there is nothing to bridge. Otherwise lastCover takes over the alpha, position
  // and depth band of the closing cover, so the picture does not change. Co_StayDark hides it
  // later, or PushPopup does when a new popup opens.
  if (!stayingDark) return;
  lastCover->alpha = cover.Get<Panel>()->alpha;
  lastCover->object->SetWorldPosition(cover.WorldPosition());
  DepthBand::Set(*lastCover->object, DepthBand::BaseOf(cover).value());
  lastCover->object->Show();
}

void UIManager::SetPanelDepth(UIPanelName panelName) {
  bool popups = panelName == UIPanelName::Popup;
  int base = popups ? UIDepth::Popups : UIDepth::Pages;
  // Dead screens are dropped first, so the bands close up: three living popups get 2000, 2100 and
  // 2200.
  for (const Ref<SceneObject>& screen : ResetObj(popups ? popupObj : defaultObj)) {
    DepthBand::Set(*screen, base);
    // The cover has a band of its own, which it takes along while it is away from its popup.
    Ref<PopupBase> popup = screen->Get<PopupBase>();
    if (popup && popup->popupBack) DepthBand::Set(*popup->popupBack, base);
    base += DepthBand::Width;
  }
}

Ref<Panel> UIManager::GetPanel() { return IsValidInstance() ? Instance()->defaultPanel : nullptr; }

// The stack.

std::vector<Ref<SceneObject>>& UIManager::ResetObj(std::vector<Ref<SceneObject>>& list) {
  std::erase_if(list, [](const Ref<SceneObject>& screen) { return !screen; });
  return list;
}

Ref<SceneObject> UIManager::GetCurrentPopup() {
  // Once that popup is destroyed the reference is empty, and the stack decides again.
  if (lastWord) return lastWord;
  return ResetObj(popupObj).empty() ? nullptr : popupObj.back();
}

int UIManager::GetPopupCount() { return static_cast<int>(ResetObj(popupObj).size()); }

void UIManager::ClearPopup() {
  if (lastWord) return;
  for (const Ref<SceneObject>& popup : ResetObj(popupObj)) popup->Destroy();
  popupObj.clear();
}

void UIManager::GiveLastWord(const Ref<SceneObject>& popup) {
  lastWord = popup;
  popup->SetParent(lastWordTrans, SceneObject::Placement::KeepLocal);
}

void UIManager::Clear() {
  // Both lists are emptied before the screens end, so whatever calls back in meanwhile finds no
  // old pages or popups.
  std::vector<Ref<SceneObject>> screens = std::exchange(defaultObj, {});
  std::ranges::move(std::exchange(popupObj, {}), std::back_inserter(screens));
  Scenes::Current().End(ResetObj(screens));
  stayingDark.Stop();
  lastCover->object->Hide();
  HideAlert();
}

void UIManager::SetPageType(PagePopupType type) {
  pageType = type;
  // The main popup belongs to a page type and is forgotten along with it.
  if (type == PagePopupType::None) mainPopup = {};
}

// The toast.

void UIManager::ShowAlert(std::string_view msg, float duration, bool colliderSet) {
  // Made at the first message and used again for later ones.
  if (!alert) {
    alert = Make<AlertUI>(LoadLayout("UI/Prefabs/CommonModalPopupUI"), object);
    DepthBand::Set(*alert->object, UIDepth::Toast);
  }
  alert->View(msg, duration, colliderSet);
}

void UIManager::HideAlert() {
  if (alert) alert->Hide();
}

// The screen.

void UIManager::SetScreen() {
  *screenWidth = Display::Current().Size().x + WidthAllowance;
  *screenHeight = Display::Current().Size().y;
}

void UIManager::SetUICustomeRate() {
  SetScreen();
  SetUICustomeRate(Display::Current().Size().x, Display::Current().Size().y);
}

// Takes the plain width, as the allowance is added here; passing screenWidth would add it twice.
// For 2340 by 1080 the rate is 0.5625 / (1080 / 2342), about 1.22, and the width rounds to 1952.
void UIManager::SetUICustomeRate(float width, float height) {
  *CUSTOM_RATE = RESOULTION_RATE / (height / (width + WidthAllowance));
  *CUSTOM_WIDTH = RoundHalfEven(*CUSTOM_RATE * RESOULTION_WIDTH);
}

Vec3 UIManager::WorldToUIPos(Vec3 vec, Vec3 addUIPos, Vec3 addWorldPos) const {
  // addWorldPos moves the point in the scene, before projection; addUIPos moves it afterwards, in
  // pixels. The distance from the main camera is kept as depth.
  Vec3 onScreen = CameraManager::Instance()->mainCamera->WorldToScreen(vec + addWorldPos) + addUIPos;
  return uiCamera->ToWorld(onScreen.XY()) + Vec3::Forward * onScreen.z;
}

void UIManager::TouchUICamera(bool touchAble) { uiCamera->eventMask = touchAble ? Layers::Mask(Layers::UI) : 0; }

void TransformExtensions::SetParentInit(const Ref<SceneObject>& transform, const Ref<SceneObject>& parent) {
  transform->SetParent(parent);
  // Scale and position are reset after the change of parent, so nothing carried over from the old
  // one remains.
  transform->scale = Vec3::One;
  transform->position = {};
}
