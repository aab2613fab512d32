// The form of a table file: one MessagePack value, enciphered unless the key is empty. Every failure throws.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/Bytes.h"
#include "engine/base/Files.h"
#include "engine/base/MessagePack.h"

namespace DataLoader {

Bytes Encipher(Bytes payload, std::string_view base62Key);
Bytes Decipher(ByteView file, std::string_view base62Key);

template <class Contents>
Contents Load(ByteView file, std::string_view base62Key) {
  return MessagePack::Unpack<Contents>(Decipher(file, base62Key));
}

template <class Contents>
Contents Load(const std::string& path, std::string_view base62Key) {
  std::optional<Bytes> file = Files::Read(path);
  if (!file) Fail("Cannot read " + path);
  return Load<Contents>(*file, base62Key);
}

template <class Contents>
void Save(const std::string& path, const Contents& contents, std::string_view base62Key) {
  Files::Write(path, Encipher(MessagePack::Pack(contents), base62Key));
}

}  // namespace DataLoader
