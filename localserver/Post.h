// The server's mail. None leaves this machine: a mail goes to whoever listens, and neither to a log nor to a file,
// because its code opens an account.
#pragma once

#include <map>
#include <string>

#include "engine/base/Action.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"

namespace LocalServer {

class ServerClock;

struct Mail {
  std::string to;
  std::string subject;
  std::string code;  // Empty when it only tells something.
};

class Post {
 public:
  explicit Post(ServerClock& clock) : clock(clock) {}

  static constexpr TimeSpan CodeLife = {10 * TimeSpan::TicksPerMinute};

  static bool IsAddress(std::string_view text);

  // Mails a code for a `purpose`, a text of the caller's choice. While the last one is good it is mailed again, so that
  // a late mail opens too, but no more than five times. The next five only say how long to wait. So do those that are
  // asked for while no code is accepted, and then this gives false.
  bool SendCode(const std::string& purpose, std::string to, const Text& subject, const Text& tooManyTries,
                const Text& tooManyCodes);
  // A code is good for ten minutes, or until it is used up. After five wrong tries, in however many codes, none is
  // accepted for ten minutes, and then long ones, which nobody guesses, until there was no wrong try for an hour: so
  // whoever goes on guessing keeps nobody out.
  bool Check(const std::string& purpose, std::string_view code);
  void UseUp(const std::string& purpose);

  Event<const Mail&> delivered;
  Event<const std::string&> usedUp;  // With the code.

 private:
  struct Code {
    // It says nothing about the next one.
    bool IsForgotten(DateTime now) const;

    std::string text;  // Empty while none is accepted.
    DateTime expires;
    int mailsLeft = 0;
    int wrongTries = 0;
    DateTime lastWrongTry;
  };

  void MakeRoom(DateTime now);

  ServerClock& clock;
  std::map<std::string, Code> codes;
  size_t room = 64;  // Before the forgotten ones are thrown out.
};

// On the terminal itself, so that no redirected output holds it. Without a terminal the log says so, and no code.
void ShowOnTerminal(const Mail& mail);

}  // namespace LocalServer
