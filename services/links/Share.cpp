/*
 * Hands title, text and file to the phone's Share call; a picture is first written out as a PNG,
 * whose path then goes through the other overload.
 */
#include "services/links/Share.h"

#include "engine/device/LocalFiles.h"
#include "engine/device/phone/System.h"
#include "engine/paint/Picture.h"

namespace Vastel::Share {

// The name is fixed, so the next picture goes to the same file.
constexpr char SharedPicture[] = "cache/sharedimg.png";

void OpenShareDialog(std::string dialogTitle, std::string text, std::string filePath, std::string fileType) {
  Phone::System::Current().Share({std::move(dialogTitle), std::move(text), std::move(filePath), std::move(fileType)});
}

void OpenShareDialog(std::string dialogTitle, std::string text, const Ref<Picture>& image) {
  if (!image) return OpenShareDialog(std::move(dialogTitle), std::move(text), "", "");
  // Written first, because Share receives just the path.
  LocalFiles::Current().Write(SharedPicture, image->Pixels().EncodePng());
  OpenShareDialog(std::move(dialogTitle), std::move(text), SharedPicture, "image/png");
}

}  // namespace Vastel::Share
