// Byte buffers to use again, in the sizes 16, 32 and so on to 16384. Any thread may use it; the process's own is
// Singleton<MemoryPool>::Instance().
#pragma once

#include <array>
#include <mutex>
#include <queue>

#include "engine/base/Bytes.h"

namespace G::Util {

class MemoryPool {
 public:
  // Of the smallest size that is enough; empty when none is. One that was used before still holds its old bytes.
  Bytes CheckOut(int size);
  // A buffer of any other size is dropped.
  void CheckIn(Bytes buffer);

  Bytes CheckOut16() { return CheckOut(16); }
  Bytes CheckOut32() { return CheckOut(32); }
  Bytes CheckOut64() { return CheckOut(64); }
  Bytes CheckOut128() { return CheckOut(128); }
  Bytes CheckOut256() { return CheckOut(256); }
  Bytes CheckOut512() { return CheckOut(512); }
  Bytes CheckOut1024() { return CheckOut(1024); }
  Bytes CheckOut2048() { return CheckOut(2048); }
  Bytes CheckOut4096() { return CheckOut(4096); }
  Bytes CheckOut8192() { return CheckOut(8192); }
  Bytes CheckOut16384() { return CheckOut(16384); }

 private:
  struct SizeClass {
    std::mutex mutex;
    std::queue<Bytes> buffers;
  };

  SizeClass& ClassOf(size_t size);

  std::array<SizeClass, 11> classes;
};

}  // namespace G::Util
