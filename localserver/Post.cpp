#include "localserver/Post.h"

#include <fstream>

#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"
#include "engine/scene/Clock.h"

namespace LocalServer {
namespace {

constexpr int Tries = 5;
constexpr size_t LongestAddress = 254;

}  // namespace

// No blanks or control characters: the address is shown on a terminal.
bool Post::IsAddress(std::string_view text) {
  const size_t at = text.find('@');
  if (at == 0 || at == text.npos || at + 1 == text.size() || text.size() > LongestAddress) return false;
  auto isUnprintable = [](char32_t c) { return c <= ' ' || (c >= 0x7F && c <= 0x9F); };
  return Unicode::IsValid(text) && std::ranges::none_of(Unicode::ToCodePoints(text), isUnprintable);
}

void Post::SendCode(const std::string& purpose, std::string to, std::string subject) {
  ForgetSpentCodes();
  const std::string digits = ToText(Random::Unpredictable() % 1'000'000, "D6");
  codes[purpose] = {digits, Clock::Current().utc + CodeLife, Tries};
  delivered({std::move(to), std::move(subject), digits});
}

bool Post::Check(const std::string& purpose, std::string_view code) {
  ForgetSpentCodes();
  const auto found = codes.find(purpose);
  if (found == codes.end()) return false;
  if (found->second.digits == Trim(code)) return true;
  --found->second.triesLeft;
  return false;
}

void Post::UseUp(const std::string& purpose) {
  if (const auto used = codes.extract(purpose)) usedUp(used.mapped().digits);
}

void Post::ForgetSpentCodes() {
  const DateTime now = Clock::Current().utc;
  std::erase_if(codes, [&](const auto& entry) { return entry.second.triesLeft == 0 || entry.second.expires <= now; });
}

void ShowOnTerminal(const Mail& mail) {
  std::ofstream terminal("/dev/tty", std::ios::in | std::ios::out);
  terminal << Format("\nMail for {0}\n  {1}: {2}\n\n", mail.to, mail.subject, mail.code);
}

}  // namespace LocalServer
