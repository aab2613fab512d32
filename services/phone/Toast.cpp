/*
 * Hands the text to the native NetworkInfo module, which shows it.
 */
#include "services/phone/Toast.h"

#include "net/native/NativeModule.h"

void Vastel::Toast::ShowToast(const std::string& text) {
  NativeModule::Call(NativeModule::NetworkInfo, "showToast", {text});
}
