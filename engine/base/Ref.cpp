#include "engine/base/Ref.h"

#include <sanitizer/asan_interface.h>  // Its macros do nothing in ordinary builds.

Life* Life::Allocate(size_t size) {
  auto* life = new (::operator new(sizeof(Life) + size)) Life;
  life->size = static_cast<uint32_t>(size);
  return life;
}

void Life::End() {
  if (ended) return;
  destroyed = ended = true;
  if (destruct) destruct(Thing());
  // The block lasts as long as any handle does; poisoned, a stale `this` shows at once.
  ASAN_POISON_MEMORY_REGION(Thing(), size);
}

void Life::LastRefGone() {
  if (!inScene) {
    ++refs;  // The destructor may drop the last Weak.
    End();
    --refs;
  }
  FreeIfUnused();
}

void Life::FreeIfUnused() {
  if (!ended || refs > 0 || weaks > 0) return;
  ASAN_UNPOISON_MEMORY_REGION(Thing(), size);
  ::operator delete(this);
}
