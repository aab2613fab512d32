#include "core/ui/UIManager.h"

#include "core/AudioManager.h"
#include "core/CameraManager.h"
#include "core/FilePathDefines.h"
#include "core/settings/ResourceManager.h"
#include "core/ui/AlertUI.h"
#include "core/ui/CustomUISize.h"
#include "core/ui/PopupBase.h"
#include "core/ui/UINotice.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/device/Display.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Panel.h"
#include "tables/SysMessageTable.h"

namespace {

constexpr int DepthsPerScreen = 100;
constexpr float PopupDistance = 200;  // Each popup stands so much nearer, in front of the figures of those below.
constexpr float WidthAllowance = 2;   // Pixels, so that what is as wide as the screen leaves no seam.

Ref<Template> LoadLayout(std::string_view path, bool builtIn) {
  Ref<Template> layout = ResourceManager::LoadAtPath<Template>(path, builtIn);
  if (!layout) Fail(Format("There is no layout \"{0}\"", path));
  return layout;
}

void FitToScreen(SceneObject& screen) {
  if (Ref<CustomUISize> fitting = screen.Get<CustomUISize>()) fitting->Setting(fitting->resizeType);
}

// The cover has the lowest depth of a popup's hundred; the popup needs a panel to lie over it.
void MakePopupOf(SceneObject& screen) {
  screen.Add<PopupBase>();
  Ref<Panel> panel = screen.GetOrAdd<Panel>();
  if (panel->sortingOrder % DepthsPerScreen == 0) ++panel->sortingOrder;
}

}  // namespace

SCREEN(UIManager, IComponentSingleton,
  WIDGETS(uiCamera, defaultTrans, defaultPanel, popupTrans, effectPanel, effectTopPanel))

void UIManager::OnCreate() {
  ComponentSingleton::OnCreate();
  HearBackKey(BackKeyLevel::Popup);
  *Button::clickSound = {Nobody, [] { AudioManager::Instance()->PlayUINormalClk(); }};
  measuredScreen = Display::Current().nativeSize;
  SetUICustomeRate();
  uINotice = MakeHidden(LoadLayout("UI/Prefabs/GameNotice", true), object)->Get<UINotice>();
}

void UIManager::OnFrame() {
  const Vec2 screen = Display::Current().nativeSize;
  if (std::exchange(measuredScreen, screen) != screen) SetUICustomeRate();
}

bool UIManager::OnBackKey() {
  Ref<SceneObject> popup = GetCurrentPopup();
  if (!popup) return false;
  for (const Ref<Component>& part : popup->GetAllBelow<Component>(SceneObject::Hidden::Skip)) {
    if (part->IsLive() && part->OnBackKey()) return true;
  }
  popup->Get<PopupBase>()->OnClickBack();
  return true;
}

// Making screens.

Ref<SceneObject> UIManager::Create(UIPanelName panelName, std::string_view path, bool bLoadInternal, bool bBack) {
  const std::array parents{defaultTrans, popupTrans, effectPanel};
  Ref<SceneObject> made = MakeHidden(LoadLayout(path, bLoadInternal), parents.at(+panelName));
  if (panelName == UIPanelName::Popup) MakePopupOf(*made);
  // A popup that the screen opens on being shown comes to lie below it.
  made->Show();
  if (!made) return {};

  if (panelName == UIPanelName::Default) defaultObj.push_back(made);
  if (panelName == UIPanelName::Popup) PushPopup(made, bBack);
  FitToScreen(*made);
  return made;
}

void UIManager::PushPopup(const Ref<SceneObject>& popup, bool withCover) {
  if (withCover) popup->Get<PopupBase>()->popupBack = AddPopupBack(popup);
  popupObj.push_back(popup);
  SetPanelDepth(UIPanelName::Popup);

  float nearer = PopupDistance * static_cast<float>(popupObj.size());
  popup->position.z -= nearer;
  for (const Ref<Camera>& camera : popup->GetAllBelow<Camera>()) camera->object->position.z += nearer;
}

Ref<SceneObject> UIManager::AddPopupBack(const Ref<SceneObject>& popup) {
  return Make(LoadLayout(CommonString::PopupBack, true), popup);
}

void UIManager::SetPanelDepth(UIPanelName panelName) {
  bool popups = panelName == UIPanelName::Popup;
  int base = popups ? UIDepth::Popups : UIDepth::Pages;
  for (const Ref<SceneObject>& screen : ResetObj(popups ? popupObj : defaultObj)) {
    SetDepthBelow(*screen, base);
    // A cover that is away from its popup would otherwise stay behind, and might come to lie over it.
    Ref<PopupBase> popup = screen->Get<PopupBase>();
    if (popup && popup->popupBack) SetDepthBelow(*popup->popupBack, base);
    base += DepthsPerScreen;
  }
}

void UIManager::SetDepthBelow(const SceneObject& root, int base) {
  for (const Ref<Drawable>& drawable : root.GetAllBelow<Drawable>()) {
    drawable->sortingOrder = base + drawable->sortingOrder % DepthsPerScreen;
  }
}

Ref<Panel> UIManager::GetPanel() { return IsValidInstance() ? Instance()->defaultPanel : nullptr; }

// The stack.

std::vector<Ref<SceneObject>>& UIManager::ResetObj(std::vector<Ref<SceneObject>>& list) {
  std::erase_if(list, [](const Ref<SceneObject>& screen) { return !screen; });
  return list;
}

Ref<SceneObject> UIManager::GetCurrentPopup() { return ResetObj(popupObj).empty() ? nullptr : popupObj.back(); }

int UIManager::GetPopupCount() { return static_cast<int>(ResetObj(popupObj).size()); }

void UIManager::ClearPopup() {
  for (const Ref<SceneObject>& popup : ResetObj(popupObj)) popup->Destroy();
  popupObj.clear();
}

void UIManager::Clear() {
  std::vector<Ref<SceneObject>> screens = std::exchange(defaultObj, {});
  std::ranges::move(std::exchange(popupObj, {}), std::back_inserter(screens));
  Scenes::Current().End(ResetObj(screens));
  HideAlert();
}

void UIManager::SetPageType(PagePopupType type) {
  pageType = type;
  if (type == PagePopupType::None) mainPopup = {};
}

// Message boxes and the toast.

Ref<SceneObject> UIManager::CreateDefaultPopup(std::string_view explain, ButtonType btnType, Action<> ok,
                                               Action<> cancel, Action<> destroy) {
  std::string title = SysMessageTable::GetSysMessage(SysMessageType::Common_Notice);
  return CreateDefaultPopup(title, explain, btnType, std::move(ok), std::move(cancel), std::move(destroy));
}

Ref<SceneObject> UIManager::CreateDefaultPopup(std::string_view title, std::string_view explain, ButtonType btnType,
                                               Action<> ok, Action<> cancel, Action<> destroy) {
  Ref<DefaultPopupUI> box = Create<DefaultPopupUI>(UIPanelName::Popup, "UI/Prefabs/DefaultPopup", true);
  box->object->Get<PopupBase>()->SetDestroyCallback(std::move(destroy));
  box->SetCallback(std::move(ok), std::move(cancel));
  box->SetButtonType(btnType);
  box->SetExplain(explain);
  if (!title.empty()) box->SetTitle(title);
  return box->object;
}

void UIManager::ShowAlert(std::string_view msg, float duration, bool colliderSet) {
  if (!alert) {
    alert = Make<AlertUI>(LoadLayout("UI/Prefabs/CommonModalPopupUI", false), object);
    SetDepthBelow(*alert->object, UIDepth::Toast);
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

void UIManager::SetUICustomeRate(float width, float height) {
  *CUSTOM_RATE = RESOULTION_RATE / (height / (width + WidthAllowance));
  *CUSTOM_WIDTH = RoundHalfEven(*CUSTOM_RATE * RESOULTION_WIDTH);
}

Vec3 UIManager::WorldToUIPos(Vec3 vec, Vec3 addUIPos, Vec3 addWorldPos) const {
  Vec3 onScreen = CameraManager::Instance()->mainCamera->WorldToScreen(vec + addWorldPos) + addUIPos;
  return uiCamera->ToWorld(onScreen.XY()) + Vec3::Forward * onScreen.z;
}

void UIManager::TouchUICamera(bool touchAble) { uiCamera->eventMask = touchAble ? Layers::Mask(Layers::UI) : 0; }

void TransformExtensions::SetParentInit(const Ref<SceneObject>& transform, const Ref<SceneObject>& parent) {
  transform->SetParent(parent);
  transform->scale = Vec3::One;
  transform->position = {};
}
