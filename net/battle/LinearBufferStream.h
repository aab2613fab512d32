// Bytes that have arrived and wait to be read, in one piece. The room before them is won back by Optimize.
#pragma once

#include <algorithm>

#include "engine/base/Bytes.h"
#include "engine/base/Failure.h"

namespace G::Network {

class LinearBufferStream {
 public:
  explicit LinearBufferStream(size_t capacity) : buffer(capacity) {}

  size_t Readable() const { return offsetW - offsetR; }
  size_t Writable() const { return buffer.size() - offsetW; }
  ByteView ReadableArraySegment() const { return ByteView(buffer).subspan(offsetR, Readable()); }

  void Write(ByteView bytes) {
    if (bytes.size() > Writable()) Fail("Buffer is Full : recvStream");
    std::ranges::copy(bytes, buffer.begin() + offsetW);
    offsetW += bytes.size();
  }
  // So many have been read.
  void OnRead(size_t count) { offsetR += std::min(count, Readable()); }
  void Optimize() {
    if (offsetR > 0) std::ranges::copy(ReadableArraySegment(), buffer.begin());
    offsetW -= std::exchange(offsetR, 0);
  }
  void Reset() { offsetR = offsetW = 0; }

 private:
  Bytes buffer;
  size_t offsetR = 0, offsetW = 0;
};

}  // namespace G::Network
