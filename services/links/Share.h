// Not called by the game.
// Hands a text, with or without a file, to the phone's share sheet.
#pragma once

#include <string>

#include "engine/base/Ref.h"

class Picture;

namespace Vastel::Share {

// The file is one of the LocalFiles, its type a MIME type.
void OpenShareDialog(std::string dialogTitle, std::string text, std::string filePath, std::string fileType);
// The picture may be absent.
void OpenShareDialog(std::string dialogTitle, std::string text, const Ref<Picture>& image);

}  // namespace Vastel::Share
