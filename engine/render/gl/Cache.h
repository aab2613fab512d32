// What the graphics card holds for pictures or meshes. Their `onGpu` is only a token, so they may outlive the renderer,
// and what was made for them goes soon after they do.
#pragma once

#include <memory>
#include <unordered_map>

namespace Gl {

template <class T>
class Cache {
 public:
  // An empty T at first.
  T& For(std::shared_ptr<void>& token) {
    if (!token) token = std::make_shared<char>();
    Entry& entry = entries[token.get()];
    entry.token = token;
    return entry.value;
  }

  void DropUnowned() {
    std::erase_if(entries, [](const auto& entry) { return entry.second.token.expired(); });
  }

 private:
  struct Entry {
    std::weak_ptr<void> token;  // Also keeps its address from being used again.
    T value;
  };

  std::unordered_map<const void*, Entry> entries;
};

}  // namespace Gl
