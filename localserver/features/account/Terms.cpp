// The terms of content/LocalServer/ServerTerms.xml, their acceptance, and a parent's consent for young players.
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "localserver/Feature.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Texts.h"
#include "protocol/account/AccountMessages.h"
#include "protocol/account/TermsMessages.h"

namespace LocalServer {
namespace {

// The version that the account last agreed to, by the kind of document. A document whose version
// has changed since then counts as unconfirmed in ListForAccount.
struct AcceptedTerms {
  static constexpr char KeptAs[] = "AcceptedTerms";

  Map<int32_t, int32_t> VersionByKind;
  FIELDS(VersionByKind)
};

// A document as the content file has it. It carries no kind: Documents derives that from its
// place, so moving entries would make the acceptances that accounts have kept point at other
// documents. An empty OnlyIn means every language.
struct WrittenDocument {
  int32_t NameId{};
  int32_t Version{};
  bool Required{};
  std::optional<Language> OnlyIn;
  List<int32_t> MessageIds;
  FIELDS(NameId, Version, Required, OnlyIn, MessageIds)
};

struct WrittenTerms {
  static constexpr char File[] = "ServerTerms";

  int32_t Age{};
  List<WrittenDocument> Documents;
  FIELDS(Age, Documents)
};

// Zero or less turns the age check off, see AgeCheckOf.
int AgeLimit() { return Content<WrittenTerms>().Age; }

// Those that a player of that language is asked about; without one, all, in English.
List<Ref<Terms>> Documents(std::optional<Language> language = {}) {
  const auto textOf = [&](int id) { return TextIn(language.value_or(Language::English), id); };
  auto documents = List<Ref<Terms>>::Empty();
  for (const WrittenDocument& written : Content<WrittenTerms>().Documents) {
    // The list ends here instead of skipping one entry, so it is the beginning of the full list,
    // and its kinds are the same numbers that DocumentOf looks up.
    if (written.OnlyIn && language && written.OnlyIn != language) break;
    std::vector<std::string> paragraphs;
    for (int id : written.MessageIds) paragraphs.push_back(textOf(id));
    // The first document is kind 1, the second kind 2. Zero is never a kind.
    documents.Add(New<Terms>(Terms{.Kind = documents.Count() + 1,
                                   .Version = written.Version,
                                   .Title = textOf(written.NameId),
                                   .Content = Join(paragraphs, "\n\n"),
                                   .IsRequired = written.Required}));
  }
  return documents;
}

// Searches the full list in English, so it finds documents of any language, and its texts are
// English ones. Null for an unknown kind.
Ref<Terms> DocumentOf(int kind) {
  return Documents().Find([&](const Ref<Terms>& document) { return document->Kind == kind; });
}

// With the check turned off, whatever state the account has kept is passed over, not changed.
AgeCheckState AgeCheckOf(const Account& account) {
  return AgeLimit() > 0 ? account.AgeCheck : AgeCheckState::NotRequired;
}

void ListForStranger(Call&, const TermsListAllReq& request, TermsListAllRes& answer) {
  answer.List = Documents(request.Language);
  answer.AgeToCheck = AgeLimit();
}

void ListForAccount(Call& call, const TermsListReq& request, TermsListRes& answer) {
  const auto accepted = call.account->Kept<AcceptedTerms>();
  // Kept for later mails: AskParent has no language in its requests and reads this one.
  call.account->Kept<SpokenLanguage>()->Language = request.Language;
  answer.List = Documents(request.Language);
  for (const Ref<Terms>& document : answer.List) {
    // Only the very same version counts, so a new version of a document is asked about again.
    document->IsConfirmed = accepted->VersionByKind.Find(document->Kind) == document->Version;
  }
  answer.AgeCheckState = AgeCheckOf(*call.account);
  answer.AgeToCheck = AgeLimit();
}

// Names the code in the post. Sending, checking and using up must all go by this name, and the
// Suid keeps the codes of two accounts apart.
std::string ConsentFor(const Account& account) { return Format("consent {0}", account.Suid); }

// False when no code was sent. Confirm passes over that, AskParentAgain reports it.
bool AskParent(Call& call, Account& account, const std::string& email) {
  const Language language = account.Kept<SpokenLanguage>()->Language;
  const Notices& texts = Content<Notices>();
  return call.server.post.SendCode(ConsentFor(account), email, TextIn(language, texts.ConsentMessageId),
                                   TextIn(language, texts.TooManyTriesMessageId),
                                   TextIn(language, texts.TooManyCodesMessageId));
}

void Confirm(Call& call, const TermsConfirmReq& request, TermsConfirmRes&) {
  Account& account = *call.account;
  for (const Ref<TermsKindVersion>& confirmed : request.Confirms) {
    const Ref<Terms> document = confirmed ? DocumentOf(confirmed->Kind) : nullptr;
    // An empty entry, an unknown kind and a version other than the present one are all refused.
    if (!document || document->Version != confirmed->Version) Refuse(Result::InvalidParameter);
    account.Kept<AcceptedTerms>()->VersionByKind.Set(document->Kind, document->Version);
  }
  // Only an open question takes an answer. An account that already waits for a parent cannot get
  // out by confirming again with another age.
  if (AgeCheckOf(account) != AgeCheckState::Required) return;
  account.AgeCheck = request.OverYearsOld ? AgeCheckState::Checked : AgeCheckState::WaitingForCheck;
  // A bad address is no error here: the account just stays waiting, and AskParentAgain can send
  // the mail later.
  if (account.WaitsForConsent() && Post::IsAddress(request.Email)) AskParent(call, account, request.Email);
}

// The account is found by the id in the request and not by a session, because signing in is
// refused while consent is awaited.
Ref<Account> WaitingAccount(Call& call, const std::string& accountId) {
  const Ref<Account> account = call.server.accounts.ByAccountId(accountId);
  if (!account) Refuse(Result::UserNotExist);
  if (!account->WaitsForConsent()) Refuse(Result::InvalidUser);
  return account;
}

void AskParentAgain(Call& call, const AgeCheckConfirmMailReq& request, AgeCheckConfirmMailRes&) {
  const Ref<Account> account = WaitingAccount(call, request.AccountPass);
  if (!Post::IsAddress(request.Email)) Refuse(Result::EmailInvalid);
  if (!AskParent(call, *account, request.Email)) Refuse(Result::EmailRegisterFailed);
}

void TakeConsent(Call& call, const AgeCheckCompleteReq& request, AgeCheckCompleteRes&) {
  const Ref<Account> account = WaitingAccount(call, request.AccountPass);
  // The code is checked first and used up last, so a wrong one changes nothing and a right one
  // works once.
  if (!call.server.post.Check(ConsentFor(*account), request.ConfirmCode)) Refuse(Result::EmailKeyNotMatched);
  account->AgeCheck = AgeCheckState::Checked;
  call.server.post.UseUp(ConsentFor(*account));
}

HttpResponse PageOfKind(Server&, std::string_view kind) {
  // What is not a number becomes 0, which no document has, and so ends in the 404.
  const Ref<Terms> document = DocumentOf(ParseInt(kind).value_or(0));
  if (!document) return {.status = 404};
  return {.body = ToBytes(Format("{0}\n\n{1}\n", document->Title, document->Content)),
          .headers = {{{"Content-Type", "text/plain; charset=utf-8"}}}};
}

SERVE(ListForStranger, ListForAccount, Confirm, AskParentAgain, TakeConsent)
SERVE_PAGES("/Terms/", PageOfKind)

}  // namespace
}  // namespace LocalServer
