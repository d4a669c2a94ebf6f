#pragma once

#include <filesystem>

// Makes the folder, closed to the computer's other accounts. One that is there already stays as it is: it may
// be shared on purpose.
void makePrivateFolder(const std::filesystem::path& folder);

// Two processes on one data folder would overwrite each other's progress. This takes the folder until the
// process ends, in whatever way; false if another has it.
bool lockFolder(const std::filesystem::path& folder);
