// The dialogs of the SDK's kit through which a player under the age limit gets a parent's consent.
#pragma once

#include <string>

#include "engine/base/Action.h"
#include "engine/base/Text.h"

class SceneObject;
class Template;

namespace Vastel::CanvasCommon {

using OnParentalConsentEmailDialogClosed = Action<bool, Text>;  // isCancel; the address, absent when cancelled
using OnParentalConsentVerifyCodeEntered = Action<std::string>;

// Gives the dialog, for an opener that may have to take it away unanswered.
Ref<SceneObject> OpenParantalConsentEmailDialog(const Ref<Template>& parentalConsentEmailDialog,
                                                const Ref<SceneObject>& canvas, int age,
                                                OnParentalConsentEmailDialogClosed callback);
// It cannot be cancelled. Having the mail sent again ends in `resent`, whether that worked or not, in place of the
// callback.
void OpenParantalConsentVerifyDialog(const Ref<Template>& parentalConsentEmailDialog, const Ref<SceneObject>& canvas,
                                     int age, OnParentalConsentVerifyCodeEntered callback, Action<> resent = {});

}  // namespace Vastel::CanvasCommon
