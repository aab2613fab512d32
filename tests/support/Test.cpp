#include "tests/support/Test.h"

#include <cstdlib>
#include <filesystem>
#include <mutex>

namespace {

struct Announcement {
  std::string part;
  bool stillAwaited;
};

std::mutex mutex;
std::vector<Announcement> announcements;
std::vector<std::string> lines;
bool longRun = false;

void Hear(const Log::Entry& entry) {
  std::lock_guard lock(mutex);
  lines.push_back(entry.text);
  if (entry.level != Log::Level::Error) return;
  bool announced = false;
  for (Announcement& announcement : announcements) {
    if (entry.text.find(announcement.part) == std::string::npos) continue;
    announcement.stillAwaited = false;
    announced = true;
  }
  if (announced) return;
  // Finding the lines is slow, and what follows a first failure seldom needs them.
  std::string where = testing::Test::HasFailure() ? "" : entry.Where();
  ADD_FAILURE() << "An error was logged: " << entry.text << where;
}

class LogWatch : public testing::EmptyTestEventListener {
  void OnTestEnd(const testing::TestInfo&) override {
    std::lock_guard lock(mutex);
    for (const auto& [part, stillAwaited] : std::exchange(announcements, {})) {
      if (stillAwaited) ADD_FAILURE() << "No error was logged with: " << part;
    }
    lines.clear();
  }
};

void Announce(std::string part, bool required) {
  std::lock_guard lock(mutex);
  announcements.push_back({std::move(part), required});
}

}  // namespace

void ExpectError(std::string part) { Announce(std::move(part), true); }
void AllowError(std::string part) { Announce(std::move(part), false); }

std::vector<std::string> LoggedLines() {
  std::lock_guard lock(mutex);
  return lines;
}

bool WasLogged(std::string_view part) {
  return std::ranges::any_of(LoggedLines(), [&](const std::string& line) { return line.find(part) != line.npos; });
}

bool LongRun() { return longRun; }

ScratchFolder::ScratchFolder() : path(std::filesystem::temp_directory_path() / "pelandrix-XXXXXX") {
  if (!mkdtemp(path.data())) Fail("Cannot make a scratch folder");
}

ScratchFolder::~ScratchFolder() {
  std::error_code ignored;
  std::filesystem::remove_all(path, ignored);
}

// The graphics driver keeps memory to the end of the process.
extern "C" const char* __lsan_default_suppressions() { return "leak:_dri.so\nleak:libEGL\nleak:libLLVM\n"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
extern "C" const char* __ubsan_default_options() { return "print_stacktrace=1"; }

int main(int argumentCount, char** arguments) {
  testing::InitGoogleMock(&argumentCount, arguments);
  longRun = argumentCount > 1 && std::string_view(arguments[1]) == "--long";
  Log::SetListener(Hear);
  testing::UnitTest::GetInstance()->listeners().Append(new LogWatch);
  return RUN_ALL_TESTS();
}
