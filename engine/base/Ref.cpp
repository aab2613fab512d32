#include "engine/base/Ref.h"

#include <sanitizer/asan_interface.h>  // Its macros do nothing in ordinary builds.

#include <cstdio>
#include <cstdlib>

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

#if __has_feature(address_sanitizer)
// Not a Failure: the thread might keep that to itself, or be about to drop the Ref.
void Life::EndOnOtherThread() {
  std::fputs("A Ref was touched by another thread than made its object\n", stderr);
  __sanitizer_print_stack_trace();
  std::abort();
}
#endif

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
