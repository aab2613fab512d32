#include "services/Toast.h"

#include "engine/device/phone/Native.h"

void Vastel::Toast::ShowToast(const std::string& text) {
  Phone::Native::Current().Call("com.vastel.vastelmodule.NetworkInfo", "showToast", {text});
}
