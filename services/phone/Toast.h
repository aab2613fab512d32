// A short message that the phone itself shows.
#pragma once

#include <string>

namespace Vastel::Toast {

void ShowToast(const std::string& text);

}  // namespace Vastel::Toast
