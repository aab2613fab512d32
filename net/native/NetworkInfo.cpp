/*
 * Asks the native module by method name and converts its untyped answer to the type that the
 * method is defined to return.
 */
#include "net/native/NetworkInfo.h"

#include "net/native/NativeModule.h"

using namespace Vastel;

bool NetworkInfo::IsActiveVPN() { return NativeModule::Call(NativeModule::NetworkInfo, "isVPNActive").As<bool>(); }

std::string NetworkInfo::GetNetworkOperatorName() {
  return NativeModule::Call(NativeModule::NetworkInfo, "getNetworkOperatorName").As<std::string>();
}
