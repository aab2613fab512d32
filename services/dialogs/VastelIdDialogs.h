// The steps of signing in with the maker's e-mail ID. Cancelling and the back key answer NO in all of them.
#pragma once

#include <string>

#include "net/account/Account.h"

class SceneObject;
class Template;

namespace Vastel::VastelIdDialogs {

// YES with what was entered.
void AskForEmail(const Ref<Template>& layout, const Ref<SceneObject>& canvas, Account::OnSelect callback);
void AskForCode(const Ref<Template>& layout, const Ref<SceneObject>& canvas, const std::string& email,
                Account::OnSelect callback);
// VastelID with one of the first three remembered addresses, or YES for another.
void OfferStoredIds(const Ref<Template>& layout, const Ref<SceneObject>& canvas, Account::OnSelect callback);

}  // namespace Vastel::VastelIdDialogs
