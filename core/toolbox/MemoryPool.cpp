#include "core/toolbox/MemoryPool.h"

#include <algorithm>
#include <bit>

namespace G::Util {

constexpr int Smallest = 16;
constexpr int Largest = 16384;

Bytes MemoryPool::CheckOut(int size) {
  if (size > Largest) return {};
  const size_t classSize = std::bit_ceil(size_t(std::max(size, Smallest)));
  SizeClass& pooled = ClassOf(classSize);
  std::lock_guard lock(pooled.mutex);
  if (pooled.buffers.empty()) return Bytes(classSize);
  Bytes oldest = std::move(pooled.buffers.front());
  pooled.buffers.pop();
  return oldest;
}

void MemoryPool::CheckIn(Bytes buffer) {
  if (buffer.size() < Smallest || buffer.size() > Largest || !std::has_single_bit(buffer.size())) return;
  SizeClass& pooled = ClassOf(buffer.size());
  std::lock_guard lock(pooled.mutex);
  pooled.buffers.push(std::move(buffer));
}

MemoryPool::SizeClass& MemoryPool::ClassOf(size_t size) { return classes[std::countr_zero(size / Smallest)]; }

}  // namespace G::Util
