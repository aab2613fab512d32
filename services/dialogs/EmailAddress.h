// The SDK's two checks on an e-mail address.
#pragma once

#include <string_view>

namespace Vastel::CanvasCommon {

// The newsletter's: one at sign, no white space, and a domain with a dot in it that has an ASCII form.
bool IsValidEmail(std::string_view email);

// That of sign-in and parental consent: word characters, dots and hyphens before the at sign; after it a label, and
// then parts of two or three word characters ("kim@mail.co.kr", but not "kim@mail.info").
bool IsPlainEmail(std::string_view email);

}  // namespace Vastel::CanvasCommon
