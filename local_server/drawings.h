// Pictures that the server draws where a real one would have files: each is made from a name, and is the same
// for the same name. All are the bytes of a PNG.
#pragma once

#include <string>

namespace game_server {

std::string landscapePng(const std::string& name); // a puzzle to collect
std::string gameIconPng(const std::string& name);
std::string portraitPng(const std::string& name);

}
