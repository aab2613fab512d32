/*
 * Asks the native module for an auth code and hands the answer, which comes back to this scene
 * object by name, to the waiting callback.
 */
#include "net/native/GPGSServerAuthCode.h"

#include "engine/scene/Layout.h"
#include "net/native/NativeModule.h"

using namespace Vastel;

SCREEN(GPGSServerAuthCode, Component, EVENTS(NativeOnServerAuthCode))

Ref<GPGSServerAuthCode> GPGSServerAuthCode::GetInstance() { return NativeModule::Listener<GPGSServerAuthCode>(); }

void GPGSServerAuthCode::OnCreate() { object->name = ObjectName; }

void GPGSServerAuthCode::GetServerAuthCode(const std::string& clientId, OnServerAuthCode callback) {
  // Stored before the call, so that an answer arriving during it finds its callback.
  onServerAuthCode = std::move(callback);
  NativeModule::Call(NativeModule::PlayServicesManager, "GetServerAuthCode", {clientId});
}

void GPGSServerAuthCode::NativeOnServerAuthCode(std::string authCode) { onServerAuthCode(std::move(authCode)); }
