// Not called by the game: OpenEULADialog.
// The dialogs of the SDK's kit that belong to the terms of service.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Action.h"
#include "engine/base/Enum.h"
#include "services/terms/EULA.h"

class SceneObject;
class Template;

namespace Vastel::CanvasCommon {

ENUM(DialogStatus, int32_t, Opened, Closed)

using OnDialogStatus = Action<DialogStatus>;
using OnOpenEULADetailDialog = Action<std::string, std::string>;  // title, content

// The SDK's own form for two or three texts; the game shows EULAPopupUI in its place. It can only be agreed to.
// `onParentNamed` runs before `onConfirm` when a parent's address was given: the place to hide a wait indicator.
void OpenEULADialog(const Ref<Template>& eulabg, const Ref<Template>& parentalConsentDialog,
                    const Ref<SceneObject>& canvasEULA, const std::vector<std::string>& titles,
                    const std::vector<std::string>& contents, const std::vector<bool>& isChecked, bool checkAge,
                    int age, OnOpenEULADetailDialog onOpenDetail, EULA::OnConfirmEULA onConfirm,
                    Action<> onParentNamed = {});
// Locks that form, or gives each of its controls back the state that it had.
void SetEULAInteractable(bool value);

// One text, or the page at an address. Its status comes a frame late; without a callback it locks the form above
// until the page has loaded.
void ShowEULADetailWindow(const Ref<Template>& euladetail_l, const Ref<Template>& euladetail_p,
                          const Ref<SceneObject>& canvasEULA, std::string_view title, const std::string& content,
                          OnDialogStatus statusCallback = {});

}  // namespace Vastel::CanvasCommon
