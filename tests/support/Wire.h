// Checks of values against MessagePack bytes that were written by hand.
#pragma once

#include "engine/base/MessagePack.h"
#include "engine/base/Records.h"
#include "engine/base/Strings.h"
#include "tests/support/Test.h"

// "92 CD 01 2C 'Bo'": pairs of hexadecimal digits, and between single quotes the bytes of a text, without a header.
inline Bytes Hex(std::string_view written) {
  Bytes bytes;
  bool quoted = false;
  for (size_t i = 0; i < written.size(); ++i) {
    if (written[i] == '\'') {
      quoted = !quoted;
    } else if (quoted) {
      bytes.push_back(uint8_t(written[i]));
    } else if (written[i] != ' ') {
      bytes.push_back(FromHex(written.substr(i++, 2)).value().at(0));
    }
  }
  return bytes;
}

template <class T>
T Decode(std::string_view hex) {
  return MessagePack::Unpack<T>(Hex(hex));
}

// The value is written as these bytes, and read from them.
template <class T>
void ExpectWire(const T& value, std::string_view hex) {
  EXPECT_EQ(ToHex(MessagePack::Pack(value)), ToHex(Hex(hex))) << Print(value);
  const T read = Decode<T>(hex);
  EXPECT_THAT(read, SameAs(value));
}

// The same for a record that is easier to show than to build: its printout names the member of each value.
template <class T>
void ExpectLayout(std::string_view hex, std::string_view printout) {
  const T read = Decode<T>(hex);
  EXPECT_EQ(Print(read), printout);
  EXPECT_EQ(ToHex(MessagePack::Pack(read)), ToHex(Hex(hex)));
}

// Why the bytes are no T.
template <class T>
MessagePack::Error Refusal(ByteView bytes, size_t budget = MessagePack::DefaultBudget) {
  try {
    ADD_FAILURE() << "Accepted as " << Print(MessagePack::Unpack<T>(bytes, budget)).substr(0, 200);
  } catch (const MessagePack::Error& error) {
    return error;
  }
  return MessagePack::Error("accepted");
}
