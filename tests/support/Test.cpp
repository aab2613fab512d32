#include "tests/support/Test.h"

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <mutex>

#include "engine/base/CallStack.h"

namespace {

struct Announcement {
  std::string part;
  bool stillAwaited;
};

std::mutex mutex;
std::vector<Announcement> announcements;
std::vector<std::string> lines;

// Of a long run: this process takes every `shares`-th of the numbers, from `share` on.
int share = 0, shares = 0;

std::string FullName(const testing::TestInfo& test) { return std::string(test.test_suite_name()) + "." + test.name(); }

// Leaves only the tests that are written in one of those folders or files of tests/.
void RunOnly(const std::vector<std::string>& places) {
  std::string filter = "none";
  const testing::UnitTest& all = *testing::UnitTest::GetInstance();
  for (int suite = 0; suite < all.total_test_suite_count(); ++suite) {
    for (int index = 0; index < all.GetTestSuite(suite)->total_test_count(); ++index) {
      const testing::TestInfo& test = *all.GetTestSuite(suite)->GetTestInfo(index);
      auto holdsIt = [&](const std::string& place) { return std::strstr(test.file(), ("/tests/" + place).c_str()); };
      if (std::ranges::any_of(places, holdsIt)) filter += ":" + FullName(test);
    }
  }
  GTEST_FLAG_SET(filter, filter);
}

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
  ADD_FAILURE() << "An error was logged: " << entry.text << entry.Where();
}

class LogWatch : public testing::EmptyTestEventListener {
  // Of an exception that ends a test GoogleTest knows no place.
  void OnTestPartResult(const testing::TestPartResult& result) override {
    if (result.file_name()) return;
    std::printf("It was thrown here:%s\n", CallStack::Describe(CallStack::OfLastThrow()).c_str());
  }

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

// The line tells ./test --long which tests to run again.
bool LongRun() {
  const std::string name = FullName(*testing::UnitTest::GetInstance()->current_test_info());
  static std::string told;
  if (told != name) std::printf("[   LONG   ] %s\n", name.c_str());
  told = name;
  return shares > 0;
}

std::vector<int> Runs(int inShort, int inLong) {
  constexpr int64_t Seeds = 50'000'000;  // Then they begin again: tests multiply them by up to 40.
  const int count = LongRun() ? inLong : inShort;
  const int before = static_cast<int>(GTEST_FLAG_GET(random_seed) * int64_t{count} % Seeds);
  std::vector<int> numbers;
  for (int place = share + 1; place <= count; place += std::max(shares, 1)) numbers.push_back(before + place);
  return numbers;
}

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
// The leak checker now and then misreads where the driver's thread-local data lies, and crashes on looking there.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }
extern "C" const char* __ubsan_default_options() { return "print_stacktrace=1"; }

// test-NAME [--gtest_...] [--long=SHARE/SHARES] [PLACE...]
int main(int argumentCount, char** arguments) {
  testing::InitGoogleMock(&argumentCount, arguments);
  std::vector<std::string> places;
  for (const char* argument : std::span(arguments, argumentCount).subspan(1)) {
    if (std::sscanf(argument, "--long=%d/%d", &share, &shares) != 2) places.push_back(argument);
  }
  if (!places.empty()) RunOnly(places);
  Log::SetListener(Hear);
  testing::UnitTest::GetInstance()->listeners().Append(new LogWatch);
  return RUN_ALL_TESTS();
}
