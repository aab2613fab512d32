#include "engine/base/CallStack.h"

#include <dlfcn.h>
#include <execinfo.h>
#include <link.h>
#include <unistd.h>

#include <cstdio>
#include <map>
#include <mutex>
#include <string_view>

namespace {

constexpr int MostCalls = 24;
thread_local void* lastCalls[MostCalls];
thread_local int lastCallCount = 0;

const link_map* ModuleOf(const void* address) {
  Dl_info info{};
  void* module = nullptr;
  return dladdr1(address, &info, &module, RTLD_DL_LINKMAP) ? static_cast<link_map*>(module) : nullptr;
}

// Lines of the libraries, and of the machinery that every failure and callback passes, say nothing about the fault.
bool IsNoise(std::string_view line) {
  for (std::string_view part : {"??", "/include/", "base/CallStack.", "base/Failure.", "base/Ref.", "base/List.",
                                "base/Map.", "base/Action.", "base/Log."}) {
    if (line.find(part) != line.npos) return true;
  }
  return false;
}

// Asks once for each call, as that takes a tenth of a second.
std::mutex mutex;
std::map<void*, std::string> linesOfCalls;

void LookUp(const std::vector<void*>& calls) {
  const link_map* program = ModuleOf(reinterpret_cast<void*>(&LookUp));
  std::vector<std::string*> asked;
  std::string addresses;
  for (void* call : calls) {
    const auto [entry, isNew] = linesOfCalls.try_emplace(call);
    if (!isNew || ModuleOf(call) != program) continue;
    asked.push_back(&entry->second);
    // A return address points behind its call.
    addresses += " " + std::to_string(reinterpret_cast<uintptr_t>(call) - program->l_addr - 1);
  }
  if (asked.empty()) return;

  std::string command = "llvm-symbolizer-16 --functions=none --obj=/proc/" + std::to_string(getpid()) + "/exe" +
                        addresses + " 2>/dev/null";
  FILE* output = popen(command.c_str(), "r");
  if (!output) return;
  // An empty line ends what belongs to an address: its own line, and those that it was inlined into.
  size_t position = 0;
  for (char buffer[1024]; position < asked.size() && std::fgets(buffer, sizeof buffer, output);) {
    std::string_view line(buffer);
    line = line.substr(0, line.find('\n'));
    if (line.empty()) {
      ++position;
    } else if (!IsNoise(line)) {
      asked[position]->append("\n    ").append(line);
    }
  }
  pclose(output);
}

}  // namespace

// Every throw of the process passes here on its way to the runtime's own function.
extern "C" [[noreturn]] void __cxa_throw(void* exception, void* type, void (*destruct)(void*)) {
  using Throw = void (*)(void*, void*, void (*)(void*));
  static const auto runtimeThrow = reinterpret_cast<Throw>(dlsym(RTLD_NEXT, "__cxa_throw"));
  lastCallCount = backtrace(lastCalls, MostCalls);
  runtimeThrow(exception, type, destruct);
  __builtin_unreachable();
}

std::vector<void*> CallStack::OfLastThrow() { return std::vector<void*>(lastCalls, lastCalls + lastCallCount); }

std::string CallStack::Describe(const std::vector<void*>& calls) {
  std::lock_guard lock(mutex);
  LookUp(calls);
  std::string lines;
  for (void* call : calls) lines += linesOfCalls[call];
  return lines;
}
