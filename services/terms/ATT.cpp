/*
 * Holds one callback per app between request and completion.
 */
#include "services/terms/ATT.h"

#include "engine/scene/App.h"
#include "net/web/WebClient.h"

namespace Vastel::ATT {
namespace {

PerApp<OnCompleted> onCompleted;

}  // namespace

void RequestAppTrackingAuthorizationIfRequired(OnRequestAppTrackingAuthDialog, OnCompleted callback) {
  *onCompleted = std::move(callback);
  CallCallback();
}

void CallCallback() {
  WebClient::GetInstance()->RequestUpdateAdId();
  // Emptied before the call, so a request made from inside the callback is not wiped.
  std::exchange(*onCompleted, {})();
}

}  // namespace Vastel::ATT
