// The graphics level that a phone should begin with.
#include "engine/base/Strings.h"
#include "engine/device/Device.h"
#include "localserver/Feature.h"
#include "protocol/account/SessionMessages.h"

namespace LocalServer {
namespace {

void RecommendGraphics(Call&, const GraphicsOptionGetReq& request, GraphicsOptionGetRes& answer) {
  const bool isSlow = Contains(request.DeviceModel, Device::SoftwareGraphics);
  answer.Level = isSlow ? Zez::GraphicsOption::Low : Zez::GraphicsOption::High;
}

SERVE(RecommendGraphics)

}  // namespace
}  // namespace LocalServer
