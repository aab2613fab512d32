#include "services/terms/EULA.h"

#include "net/ThreadSafeDispatcher.h"
#include "net/account/Account.h"
#include "net/web/WebClient.h"
#include "protocol/account/TermsMessages.h"
#include "services/phone/Toast.h"

namespace Vastel::EULA {

namespace {

using ZezGame::Terms;
using ZezGame::TermsKindVersion;
using TermsList = List<Ref<Terms>>;

constexpr float FinishDelay = 2.2f;
constexpr int TermsWithAdvertising = 3;  // The third is the consent to advertising messages.

// What the player has accepted, until the server has it.
struct Acceptance {
  List<Ref<TermsKindVersion>> confirms;  // Absent when nothing is pending.
  Text parentalConsentEmail;
  int64_t suid = 0;  // Whose it is. Before sign-in nobody's yet, and then that of the account that signs in.
};

PerApp<Acceptance> pending;
PerApp<bool> confirmOverAge, checkAgeRequired;

void DropUnlessOf(int64_t suid) {
  if (pending->suid == 0) pending->suid = suid;
  if (pending->suid != suid) *pending = {};
}

// Korean law wants the player told, with the date, that the choice was recorded.
void ShowAdvertisingNotice() {
  Toast::ShowToast("[VASTEL] " + ToText(App::Current().clock.Local(), "yyyy-MM-dd") +
                   " 광고성 정보 수신 동의가 처리되었습니다.");
}

// One run of the check. Whatever it waits for keeps it.
class Check : public Object {
 public:
  Check(OnOpenEULADialog onOpenDialog, OnFinishedEULADelegate onFinished, bool isLoginFinished)
      : onOpenDialog(std::move(onOpenDialog)), onFinished(std::move(onFinished)), isLoginFinished(isLoginFinished) {}

  void OnList(ErrorCode error, TermsList list, bool checkAge, int age) {
    if (error != ErrorCode::SUCCESS) return onFinished(EULAResult::Failed);
    if (IsNotRequiredEULA(list)) {
      // Kept, it would go out unseen for the next account that signs in.
      if (isLoginFinished) *pending = {};
      return onFinished(EULAResult::OK);
    }
    if (isLoginFinished && !pending->confirms.IsAbsent()) return Send(false);

    // The kinds come from the server, so they order the terms and are never used as positions.
    terms = list.FindAll([](const Ref<Terms>& one) { return bool(one); });
    terms.Sort([](const Ref<Terms>& a, const Ref<Terms>& b) { return a->Kind < b->Kind; });
    *checkAgeRequired = checkAge;
    *ageYears = age;
    Ask();
  }

 private:
  void Ask() {
    std::vector<std::string> titles, contents;
    std::vector<bool> isChecked;
    for (const Ref<Terms>& one : terms) {
      titles.push_back(one->Title);
      contents.push_back(one->Content);
      isChecked.push_back(one->IsConfirmed);
    }
    // The action itself keeps the check, however the dialog stores it.
    OnConfirmEULA onConfirm{Nobody, [self = Self(this)](bool first, bool second, bool third, bool overAge, Text email) {
                              self->OnConfirm({first, second, third}, overAge, std::move(email));
                            }};
    onOpenDialog(titles, contents, isChecked, *checkAgeRequired, *ageYears, onConfirm);
  }

  void OnConfirm(std::array<bool, 3> accepted, bool overAge, Text email) {
    const int64_t suid = isLoginFinished ? WebClient::GetInstance()->Suid() : 0;
    *pending = {List<Ref<TermsKindVersion>>::Empty(), std::move(email), suid};
    *confirmOverAge = overAge;
    for (size_t i = 0; i < std::min(accepted.size(), terms.size()); ++i) {
      if (accepted[i])
        pending->confirms.Add(New<TermsKindVersion>(TermsKindVersion{terms[i]->Kind, terms[i]->Version}));
    }

    bool hasAdvertising = terms.Count() == TermsWithAdvertising;
    if (isLoginFinished) return Send(hasAdvertising);
    if (hasAdvertising) ShowAdvertisingNotice();
    onFinished(EULAResult::OK);
  }

  void Send(bool withNotice) {
    auto onAnswer = [this, withNotice](ErrorCode error, bool accepted) {
      // What has not reached the server waits for the next check.
      if (error == ErrorCode::SUCCESS) *pending = {};
      if (accepted && withNotice) ShowAdvertisingNotice();
      ThreadSafeDispatcher::Invoke({this, &Check::Finish}, FinishDelay);
    };
    WebClient::GetInstance()->RequestTermsConfirm(pending->confirms, *confirmOverAge, pending->parentalConsentEmail,
                                                  {this, onAnswer});
  }

  void Finish() { onFinished(*checkAgeRequired && !*confirmOverAge ? EULAResult::ParentalConsent : EULAResult::OK); }

  decltype(Pending(OnOpenEULADialog())) onOpenDialog;
  Pending<EULAResult> onFinished;
  bool isLoginFinished;
  TermsList terms;
};

void NoteAgeLimit(ErrorCode error, TermsList, bool, int age) {
  if (error == ErrorCode::SUCCESS) *ageYears = age;
}

}  // namespace

void CheckEULA(OnOpenEULADialog onOpenDialog, OnFinishedEULADelegate onFinished, bool isLoginFinished) {
  Ref<WebClient> client = WebClient::GetInstance();
  if (!isLoginFinished && !Account::IsAccountCreationRequired()) {
    client->RequestPreTermsList({Nobody, &NoteAgeLimit});
    return onFinished(EULAResult::OK);
  }

  if (isLoginFinished) DropUnlessOf(client->Suid());
  Ref<Check> check = New<Check>(std::move(onOpenDialog), std::move(onFinished), isLoginFinished);
  WebClient::TermsListResult onList{check, &Check::OnList};
  if (isLoginFinished) {
    client->RequestTermsList(onList);
  } else {
    client->RequestPreTermsList(onList);
  }
}

void VerifyParentalConsentCode(const std::string& verifyCode, OnParentalConsentVerifyFinished onFinished) {
  WebClient::GetInstance()->RequestVerifyParentalConsent(verifyCode, std::move(onFinished));
}

bool IsNotRequiredEULA(const TermsList& list) {
  return list.IndexWhere([](const Ref<Terms>& one) { return one && one->IsRequired && !one->IsConfirmed; }) < 0;
}

}  // namespace Vastel::EULA
