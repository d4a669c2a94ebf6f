#pragma once

enum class Difficulty { None = 0, Apprentice = 1, Scholar = 2, Master = 3 };
