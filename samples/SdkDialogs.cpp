// The SDK's dialogs, the terms popup and the splash.
#include "app/global/PhoneDialogs.h"
#include "core/settings/LanguageSettings.h"
#include "core/text/TextManager.h"
#include "engine/base/Strings.h"
#include "engine/device/Display.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Template.h"
#include "net/account/ID.h"
#include "samples/Stage.h"
#include "services/dialogs/AccountDialogController.h"
#include "services/dialogs/PromoEventWindow.h"
#include "services/scenes/VastelSplash.h"
#include "services/terms/ParentalConsentDialogs.h"
#include "ui/title/QuintaroDialogController.h"

using namespace Vastel;
using namespace Vastel::CanvasCommon;
using Account::DialogType;
using TextManager::GetString;

namespace {

constexpr int AgeLimit = 14;
// One paragraph that the terms samples and the long message repeat as often as they need.
constexpr char Clause[] =
    "Your account is yours alone. Cards, coins and gems belong to the game and cannot be sold or handed on. Play fair: "
    "programs that play for you, and abuse of other players, can lead to a ban.";

// Gives the global canvas.
Ref<SceneObject> Start() {
  // Comes first, because the canvas is looked up only once the client has started.
  Stage::Start();
  return PhoneDialogs::Current().canvas;
}

// Completes the path, so "TermsDialog" becomes "UI/Sdk/TermsDialog".
Ref<Template> Sdk(const std::string& name) { return Template::Named("UI/Sdk/" + name); }
// The game's own controller. Each caller runs Start() before it asks for this.
QuintaroDialogController& Controller() { return *PhoneDialogs::Current().dialogController; }
// The braces make a list of count copies, and the separator stands only between them: three copies
// of A with "|" give A|A|A. The cast is needed because braces do not allow narrowing an int to
// size_t.
std::string Repeated(const char* text, int count, const char* between) { return Join({size_t(count), text}, between); }

std::vector<std::string> Titles(size_t count) {
  std::vector titles{GetString(StringTag::EULA1Title), GetString(StringTag::EULA2Title),
                     GetString(StringTag::EULA3Title)};
  // Cuts the three titles down to the first count, so 2 drops the last one. A count above 3 would
  // add empty titles.
  titles.resize(count);
  return titles;
}

void OpenTerms(size_t count, bool checkAge) {
  Start();
  // Titles, texts and flags all get count entries, so that each title has its own text and flag.
  // The flags all begin as false. Start() has to run before this line, since Titles reads texts
  // that the client loads.
  Controller().OpenEULADialog(Titles(count), {count, Clause}, std::vector<bool>(count), checkAge, AgeLimit, {});
}

void AskTheGame(DialogType type) {
  Start();
  Controller().OpenSelectDialog(type, {}, "Guest Slugger", "robin@mail.example.org", {}, {});
}

// Unlike AskTheGame, this makes the SDK's controller from its template instead of using the one
// that PhoneDialogs holds.
void AskTheSdk(DialogType type) {
  Ref<SceneObject> canvas = Start();
  auto controller = Make<AccountDialogController>(Sdk("AccountDialogController"));
  // The new controller is given its canvas by hand, before it opens a dialog.
  controller->canvas = canvas;
  controller->OpenSelectDialog(type, {}, "Guest Slugger", "Google Robin", {}, {});
}

}  // namespace

// Starts no stage, so the splash comes up without the client or a ballpark.
SAMPLE(VastelSplash) { VastelSplash::ShowVastelSplash(VastelSplash::Orientations::Landscape, {}); }

SAMPLE(EULAPopupUI) { OpenTerms(2, true); }
SAMPLE(EULAPopupUIKorean) {
  // Set before OpenTerms starts the client, because StartClient loads the texts for the language
  // that is current then.
  LanguageSettings::SetCurrent(Zez::Language::Korean);
  OpenTerms(3, true);
}

SAMPLE(TermsDetail) {
  Start();
  // Twelve clauses with blank lines between them make a long text for the detail dialog.
  Controller().OpenEULADetailDialog("Terms of Service", Repeated(Clause, 12, "\n\n"));
}

SAMPLE(TermsDetailPortrait) {
  // The size changes before the stage starts. The canvas that Start() gives back then has its
  // reference size reset before the dialog opens.
  Display::Current().nativeSize = {900, 1600};  // A window needs --size 900x1600 as well.
  ResetCanvasReferenceSize(Start());
  // The second argument is an address here, where TermsDetail passes the text itself.
  Controller().OpenEULADetailDialog("Privacy Policy", "https://service.vastel.example/cs/v2/en-us/PP.html");
}

SAMPLE(TermsDialog) {
  // Start() has a statement of its own because C++ does not fix the order in which arguments are
  // evaluated. Inside the call, Titles(3) could run before the texts are loaded.
  Ref<SceneObject> canvas = Start();
  OpenEULADialog(Sdk("TermsDialog"), Sdk("EmailDialog"), canvas, Titles(3), {3, Clause}, {true, false, false}, true,
                 AgeLimit, {}, {});
}

SAMPLE(ParentalConsentEmail) { OpenParantalConsentEmailDialog(Sdk("EmailDialog"), Start(), 14, {}); }
SAMPLE(ParentalConsentCode) { OpenParantalConsentVerifyDialog(Sdk("EmailDialog"), Start(), 14, {}); }

SAMPLE(VastelIdEmail) { AskTheGame(DialogType::VastelIdEmailInput); }
SAMPLE(VastelIdCode) { AskTheGame(DialogType::VastelIdVerifyCodeInput); }

SAMPLE(VastelIdList) {
  // The second address is much longer than the first, so the list has to lay out both lengths.
  for (const char* email : {"robin@mail.example.org", "a.very.long.name.for.a.mailbox@ballpark.example.org"}) {
    ID::SetCurrentIDInfo(email, "sample");
  }
  // Called after both IDs are set and before the list opens, so the list is not opened straight
  // after a login.
  ID::Logout();
  AskTheGame(DialogType::VastelIdEmailList);
}

SAMPLE(SdkYesNo) {
  // Apart from the call, as in TermsDialog, so that GetString finds its texts loaded.
  Ref<SceneObject> canvas = Start();
  ShowYesNoDialog(Sdk("SystemDialog"), Sdk("Paragraph"), canvas, GetString(StringTag::Quit),
                  GetString(StringTag::QuitConfirm), {});
}

SAMPLE(SdkLongMessage) {
  // The three paragraphs are joined by "|" and not by line breaks, like the lines of the text in
  // SdkVersionUp.
  ShowMessageDialog(Sdk("SystemDialog"), Sdk("Paragraph"), Start(), "Fair Play", Repeated(Clause, 3, "|"), {});
}

SAMPLE(SdkTextInput) {
  ShowTextInputDialog(Sdk("SystemDialog"), Sdk("Paragraph"), Start(), "Coupon", "Enter your code.", {}, "Send", "Back");
}

SAMPLE(SdkPermission) {
  Ref<SceneObject> canvas = Start();
  ShowRequestPermission(Sdk("RequestPermissionDialog"), canvas, GetString(StringTag::AppPermissionsTitle1),
                        GetString(StringTag::AppPermissionsInfo1), {});
}

SAMPLE(SdkRegisterEmail) {
  ShowRegisterEmailDialog(Sdk("RegisterEmailDialog"), Sdk("SystemDialog"), Sdk("Paragraph"), Start(), {});
}

SAMPLE(SdkTransferCode) { ShowLinkTransferCoderDialog(Sdk("LinkTransferCodeDialog"), Start(), {}); }

SAMPLE(SdkVersionUp) {
  ShowVersionUpWindow(Sdk("VersionUpWindow"), Sdk("Paragraph"), Start(), {}, true,
                      "Two new ballparks|Faster matchmaking|Curveballs break a little later", "market://details");
}

SAMPLE(SdkServiceCheck) {
  Ref<SceneObject> canvas = Start();
  ShowServiceCheckDialog(Sdk("ServiceCheckDialog"), canvas, GetString(StringTag::ServerMaintenance), "02:00 - 06:00",
                         {});
}

SAMPLE(SdkHelp) { ShowHelpWindow(Sdk("HelpWindow"), Start(), {Help::HelpItem::ZendeskMain}, {}); }

SAMPLE(SdkPromo) {
  OpenPromoEventWindow(Sdk("PromoEventWindow"), Start(), Picture::Named("Logo_Pelandrix"), "https://vastel.example",
                       {});
}

// From here on the dialogs come from the SDK's controller, while the VastelId samples above use
// the game's. Only the dialog type changes from one sample to the next.
SAMPLE(SdkAccountLink) { AskTheSdk(DialogType::Link); }
SAMPLE(SdkAccountSelect) { AskTheSdk(DialogType::Select); }
SAMPLE(SdkAccountNotice) { AskTheSdk(DialogType::CannotLogin); }
SAMPLE(SdkAccountProviders) { AskTheSdk(DialogType::SelectSocialAccount); }
SAMPLE(SdkAccountWarning) { AskTheSdk(DialogType::WarningRemovingFacebook); }
