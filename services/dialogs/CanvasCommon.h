// Not called by the game: ShowTextInputDialog, ShowRegisterEmailDialog, ShowLinkTransferCoderDialog,
// ShowVersionUpWindow, ShowServiceCheckDialog, CloseServiceCheckDialog, ShowHelpWindow, FindObject.
// The SDK's kit of common dialogs. Each is a copy of the caller's template on the caller's canvas; the templates are
// in content/UI/Sdk. A message breaks into paragraphs at every '|'. Answers come after the dialog has closed.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/Action.h"
#include "engine/base/Enum.h"
#include "engine/base/Text.h"
#include "services/help/Help.h"

class SceneObject;
class Template;

namespace Vastel::CanvasCommon {

ENUM(ButtonType, int32_t, Yes, No, Ok)
ENUM(HelpDialogAction, int32_t, Open, Close)

using OnButtonDelegate = Action<ButtonType>;
using OnButtonWithStringDelegate = Action<ButtonType, std::string>;  // The text is empty with No.
using OnFinishedDelegate = Action<>;
using OnHelpDialog = Action<HelpDialogAction>;

// Makes the canvas an overlay that shows all of 2560 by 1600 units, turned as the screen is. It may be absent.
void ResetCanvasReferenceSize(const Ref<SceneObject>& canvas);

// The display's native size, as it was when first asked for.
void SaveDisplaySize();
int GetDisplayWidth();
int GetDisplayHeight();

// The back key answers No in all of these. An absent label leaves the template's.
void ShowYesNoDialog(const Ref<Template>& systemdialog, const Ref<Template>& eulatext, const Ref<SceneObject>& canvas,
                     std::string_view title, std::string_view message, OnButtonDelegate callback,
                     const Text& btnYesLabel = {}, const Text& btnNoLabel = {});
void ShowMessageDialog(const Ref<Template>& systemdialog, const Ref<Template>& eulatext, const Ref<SceneObject>& canvas,
                       std::string_view title, std::string_view message, OnButtonDelegate callback,
                       const Text& btnLabel = {});
void ShowTextInputDialog(const Ref<Template>& systemdialog, const Ref<Template>& eulatext,
                         const Ref<SceneObject>& canvas, std::string_view title, std::string_view message,
                         OnButtonWithStringDelegate callback, const Text& btnYesLabel = {},
                         const Text& btnNoLabel = {});
void ShowRegisterEmailDialog(const Ref<Template>& registerEmailDialog, const Ref<Template>& systemdialog,
                             const Ref<Template>& eulatext, const Ref<SceneObject>& canvas,
                             OnButtonWithStringDelegate callback);
// Its Yes comes a frame later.
void ShowLinkTransferCoderDialog(const Ref<Template>& linkTransferCodeDialog, const Ref<SceneObject>& canvas,
                                 OnButtonWithStringDelegate callback);

// Only an optional update can be put off, which calls back.
void ShowVersionUpWindow(const Ref<Template>& updatemessage, const Ref<Template>& eulatext,
                         const Ref<SceneObject>& canvas, OnFinishedDelegate callback, bool isOption,
                         std::string_view versionInfo, std::string urlString);

// Its button calls back and leaves it open, for the caller to close.
Ref<SceneObject> ShowServiceCheckDialog(const Ref<Template>& serviceDialog, const Ref<SceneObject>& canvas,
                                        std::string_view contents, std::string_view time, Action<> callback);
void CloseServiceCheckDialog(const Ref<SceneObject>& dialog);

// A help page in a web view, out of sight until it has loaded. The callback may be left out.
void ShowHelpWindow(const Ref<Template>& helpDialog, const Ref<SceneObject>& canvas, Help::Page page,
                    const Help::Visitor& visitor, OnHelpDialog callback = {});

// Its button and the back key both answer Ok.
Ref<SceneObject> ShowRequestPermission(const Ref<Template>& systemdialog, const Ref<SceneObject>& canvas,
                                       std::string_view title, std::string_view message, OnButtonDelegate callback);

// The object at that path, else the first child, else absent.
Ref<SceneObject> FindObject(const Ref<SceneObject>& rootTransform, std::string_view name);

}  // namespace Vastel::CanvasCommon
