/*
 * Shows a short message by passing its text to showToast on the native NetworkInfo module.
 */
#include "services/Toast.h"

#include "services/native/NativeModule.h"

void Vastel::Toast::ShowToast(const std::string& text) {
  NativeModule::Call(NativeModule::NetworkInfo, "showToast", {text});
}
