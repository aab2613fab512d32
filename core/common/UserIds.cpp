#include "core/common/UserIds.h"

#include "core/util/Coupon.h"

namespace {

// Twelve characters hold 60 bits. The last byte carries its four in its upper half, where the code reads first.
constexpr size_t SuidBytes = 8;
constexpr int SpareBits = 4;

}  // namespace

std::string Common::SuidToString(int64_t suid, int dash) {
  if (suid < 0 || suid >= int64_t{1} << (64 - SpareBits)) Fail("Suid can't be minus.");
  Bytes bytes(SuidBytes);
  for (size_t i = 0; i < SuidBytes; ++i) bytes[i] = static_cast<uint8_t>(suid >> 8 * i);
  bytes.back() <<= SpareBits;

  std::string id;
  int position = 0;
  for (char character : G::Util::Coupon::ToString(bytes)) {
    if (dash > 0 && position > 0 && position % dash == 0) id += '-';
    id += character;
    ++position;
  }
  return id;
}

int64_t Common::StringToSuid(std::string_view id) {
  Bytes bytes = G::Util::Coupon::FromString(id);
  if (bytes.size() != SuidBytes || bytes.back() % (1 << SpareBits) != 0) Fail("Account is wrong.");
  bytes.back() >>= SpareBits;
  int64_t suid = 0;
  for (size_t i = 0; i < SuidBytes; ++i) suid |= int64_t{bytes[i]} << 8 * i;
  return suid;
}
