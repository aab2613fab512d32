// The server's mail. None leaves this machine: a mail goes to whoever listens, and neither to a log nor to a file,
// because its code opens an account.
#pragma once

#include <map>
#include <string>

#include "engine/base/Action.h"
#include "engine/base/Time.h"

namespace LocalServer {

struct Mail {
  std::string to;
  std::string subject;
  std::string code;
};

class Post {
 public:
  static constexpr TimeSpan CodeLife = {10 * TimeSpan::TicksPerMinute};

  static bool IsAddress(std::string_view text);

  // Mails a new code. It takes the place of the last one for the same `purpose`, a text of the caller's choice.
  void SendCode(const std::string& purpose, std::string to, std::string subject);
  // A code is good for ten minutes, until it is used up, or until five wrong ones were tried.
  bool Check(const std::string& purpose, std::string_view code);
  void UseUp(const std::string& purpose);

  Event<const Mail&> delivered;
  Event<const std::string&> usedUp;  // With the code.

 private:
  struct Code {
    std::string digits;
    DateTime expires;
    int triesLeft = 0;
  };

  void ForgetSpentCodes();

  std::map<std::string, Code> codes;
};

// On the terminal itself, so that no redirected output holds it. Without a terminal it shows nothing.
void ShowOnTerminal(const Mail& mail);

}  // namespace LocalServer
