#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/json/json.h"
#include "levels/content/game_level.h"

// The chapters of one language by their keys, which count from 0. A chapter is a JSON object that holds its
// key under "index" and its levels in play order; level numbers run on from chapter to chapter.
using Chapters = std::map<int, Json>;

// Adds a chapter, in place of one with the same key. One that can't be played through is reported and left
// out.
bool addChapter(Chapters& chapters, const Json& chapter, const std::string& source);

const std::vector<Json>& levelsOf(const Chapters& chapters, int key); // none for a missing chapter
int numberOfLevel(const Json& level);

// All 0 when no chapter has that level.
LevelDefinition findLevel(const Chapters& chapters, int number);
