#pragma once

// The difficulties of the number puzzle, from the easiest to the hardest.
enum class Difficulty { None = 0, Apprentice = 1, Scholar = 2, Master = 3 };
