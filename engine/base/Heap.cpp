// Draw lists, painted pictures and sounds take and free megabytes at a time. Left to itself the C library hands those
// back to the system at once, and faulting them in again costs more than the work that they are for.
#include <malloc.h>

#include "engine/base/UniqueName.h"

namespace {

bool KeepFreedMemory() {
  constexpr int Megabyte = 1 << 20;
  return mallopt(M_MMAP_THRESHOLD, 32 * Megabyte) && mallopt(M_TRIM_THRESHOLD, 64 * Megabyte);
}

AT_START(KeepFreedMemory())

}  // namespace
