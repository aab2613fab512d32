#include "services/dialogs/EmailAddress.h"
#include "tests/support/Test.h"

using namespace Vastel::CanvasCommon;

TEST(EmailAddress, TheTwoChecks) {
  const struct {
    std::string address;
    bool valid, plain;
  } cases[] = {
      {"kim@mail.com", true, true},
      {"k.i-m_9@my-mail.co.kr", true, true},
      {"김@메일.한국", true, true},
      {"a@b.c", true, false},
      {"kim@mail.info", true, false},
      {"kim@post.mail.com", true, false},
      {"kim+news@mail.com", true, false},
      {"", false, false},
      {" \t", false, false},
      {"kim", false, false},
      {"kim@", false, false},
      {"@mail.com", false, false},
      {"kim@mail", false, false},
      {"kim@mail.", false, false},
      {"kim@.com", false, false},
      {"kim@mail..com", false, false},
      {"kim@lee@mail.com", false, false},
      {"k m@mail.com", false, false},
      {"kim@mail.com\n", false, false},
      {"kim@ma\u3000il.com", false, false},
      {"kim@" + std::string(100'000, 'a') + ".com", false, true},
  };
  for (const auto& [address, valid, plain] : cases) {
    // The message shows the first 40 characters, because the last address has 4 + 100,000 + 4 =
    // 100,008 of them.
    EXPECT_EQ(IsValidEmail(address), valid) << address.substr(0, 40);
    EXPECT_EQ(IsPlainEmail(address), plain) << address.substr(0, 40);
  }
}
