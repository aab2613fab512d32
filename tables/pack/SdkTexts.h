// Packs the SDK's texts, one file for each language, as services/TextManager reads them.
#pragma once

#include <string>
#include <vector>

#include "tables/pack/Packer.h"

// From SdkTexts.csv in a folder like content/. What is wrong with it is added to the refusals.
std::vector<PackedFile> PackSdkTexts(const std::string& contentFolder, std::vector<std::string>& refusals);
