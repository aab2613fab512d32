// The consent to tracking. This platform needs none, so the step only tells the server the advertising id.
#pragma once

#include "engine/base/Action.h"

namespace Vastel::ATT {

using OnCompleted = Action<>;
using OnRequestAppTrackingAuthDialogCallback = Action<>;
using OnRequestAppTrackingAuthDialog = Action<OnRequestAppTrackingAuthDialogCallback>;

// Completes inside the call, and never shows the dialog.
void RequestAppTrackingAuthorizationIfRequired(OnRequestAppTrackingAuthDialog dialog, OnCompleted callback);
// Sends the advertising id, then completes the pending request, if there is one.
void CallCallback();
// 0 is not determined, 1 restricted, 2 denied, 3 authorised.
constexpr int GetAppTrackingAuthorizationStatus() { return 3; }

}  // namespace Vastel::ATT
