/*
 * Enciphers text for the settings store and reads it back, where a step that fails makes the whole
 * result empty.
 */
#include "net/account/StoredText.h"

#include "core/util/Base62.h"
#include "engine/base/Strings.h"

namespace Vastel::StoredText {

std::optional<std::string> Encrypt(std::string_view text, const G::Util::XXTea& cipher) {
  return cipher.EncryptString(ToBase64(AsBytes(text)));
}

std::optional<std::string> Decrypt(std::string_view stored, const G::Util::XXTea& cipher) {
  std::optional<Bytes> block = FromBase64(stored);
  // Undoes Encrypt from the outside in: outer Base64, cipher, inner Base64.
  std::optional<Bytes> base64 = block ? cipher.Decrypt(*block) : std::nullopt;
  std::optional<Bytes> text = base64 ? FromBase64(AsText(*base64)) : std::nullopt;
  if (!text) return std::nullopt;
  return std::string(AsText(*text));
}

G::Util::XXTea CipherOf(std::string_view keyText) {
  // XXTea takes its key as Base62, so the raw text is converted first.
  return G::Util::XXTea(G::Util::Base62::ToBase62(AsBytes(keyText)));
}

}  // namespace Vastel::StoredText
