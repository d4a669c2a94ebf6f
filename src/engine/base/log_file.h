#pragma once

#include <cstddef>
#include <filesystem>
#include <string>

// From now on the log goes to this file. When it has reached `limit` bytes it is renamed to FILE.old, in
// place of the one before. Unless `alsoPrinted`, the terminal stays quiet: what libraries write to standard
// error, as the sound system does on a computer without a speaker, goes to the file too.
void logToFile(const std::filesystem::path& file, bool alsoPrinted, std::size_t limit = 1 << 20);

// An error line that the player has to act on. It reaches the terminal wherever the log goes.
void logForPlayer(std::string text);
