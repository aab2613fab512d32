#include "localserver/Post.h"

#include <fstream>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"
#include "localserver/ServerClock.h"

namespace LocalServer {
namespace {

constexpr int MostTries = 5;
constexpr int MostCodes = 5, MostRefusals = 5;
constexpr TimeSpan Pause = {10 * TimeSpan::TicksPerMinute}, TimeToForget = {TimeSpan::TicksPerHour};
constexpr size_t LongestAddress = 254;

std::string NewCode(std::string_view characters, int length) {
  std::string code;
  while (length-- > 0) code += characters[Random::Unpredictable() % characters.size()];
  return code;
}

std::string ShortCode() { return NewCode("0123456789", 6); }
// Without the characters that are easily misread.
std::string LongCode() { return NewCode("ABCDEFGHJKMNPQRSTUVWXYZ23456789", 8); }

}  // namespace

// No blanks or control characters: the address is shown on a terminal.
bool Post::IsAddress(std::string_view text) {
  const size_t at = text.find('@');
  if (at == 0 || at == text.npos || at + 1 == text.size() || text.size() > LongestAddress) return false;
  auto isUnprintable = [](char32_t c) { return c <= ' ' || (c >= 0x7F && c <= 0x9F); };
  return Unicode::IsValid(text) && std::ranges::none_of(Unicode::ToCodePoints(text), isUnprintable);
}

bool Post::SendCode(const std::string& purpose, std::string to, const Text& subject, const Text& tooManyTries,
                    const Text& tooManyCodes) {
  const DateTime now = clock.Now();
  MakeRoom(now);
  Code& code = codes[purpose];
  if (code.IsForgotten(now)) code = {};
  if (code.expires <= now) {
    code.text = code.wrongTries < MostTries ? ShortCode() : LongCode();
    code.mailsLeft = MostCodes + MostRefusals;
  }
  const bool isAccepted = !code.text.empty();
  if (code.mailsLeft == 0) return isAccepted;
  if (code.mailsLeft-- > MostRefusals) {
    code.expires = now + CodeLife;
    delivered({std::move(to), subject, code.text});
  } else {
    const int minutesLeft = CeilToInt((code.expires - now).TotalMinutes());
    delivered({std::move(to), Format(isAccepted ? tooManyCodes : tooManyTries, minutesLeft), {}});
  }
  return isAccepted;
}

bool Post::Check(const std::string& purpose, std::string_view text) {
  const DateTime now = clock.Now();
  const auto found = codes.find(purpose);
  if (found == codes.end() || found->second.text.empty() || found->second.expires <= now) return false;
  Code& code = found->second;
  if (code.text == ToUpper(Trim(text))) return true;
  code.lastWrongTry = now;
  if (++code.wrongTries != MostTries) return false;
  usedUp(std::exchange(code.text, {}));
  code.expires = now + Pause;
  code.mailsLeft = MostRefusals;
  return false;
}

void Post::UseUp(const std::string& purpose) {
  if (const auto used = codes.extract(purpose)) usedUp(used.mapped().text);
}

bool Post::Code::IsForgotten(DateTime now) const {
  return expires <= now && (wrongTries == 0 || lastWrongTry + TimeToForget <= now);
}

// Seldom enough that a crowd of addresses costs each request no more than a few.
void Post::MakeRoom(DateTime now) {
  if (codes.size() < room) return;
  std::erase_if(codes, [now](const auto& entry) { return entry.second.IsForgotten(now); });
  room = std::max(room, 2 * codes.size());
}

void ShowOnTerminal(const Mail& mail) {
  std::ofstream terminal("/dev/tty", std::ios::in | std::ios::out);
  if (!terminal) {
    return Log::Warning(mail.code.empty() ? mail.subject : "A code was mailed, but there is no terminal to show it on");
  }
  terminal << Format("\n{0}\n  {1}  {2}\n\n", mail.to, mail.subject, mail.code);
}

}  // namespace LocalServer
