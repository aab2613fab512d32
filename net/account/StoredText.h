// How a secret stands in the settings store: Base64, enciphered, and Base64 again. It holds no blanks.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/util/XXTea.h"

namespace Vastel::StoredText {

// Both give nothing for whatever goes wrong.
std::optional<std::string> Encrypt(std::string_view text, const G::Util::XXTea& cipher);
std::optional<std::string> Decrypt(std::string_view stored, const G::Util::XXTea& cipher);

// Its key is the first 16 bytes of the text; a shorter one leaves it without a key.
G::Util::XXTea CipherOf(std::string_view keyText);

}  // namespace Vastel::StoredText
