/*
 * Tells other features which live events are being played. Only the speed challenge's flag can
 * change: it starts as false and is shared by the whole program. The rest give fixed answers that
 * mean no event.
 */
#pragma once

// The live events that other features ask about.
class SpeedChallengeHandler {
public:
    static bool PlayingSpeedChallenge() { return playing; }
    static void setPlayingSpeedChallenge(bool now) { playing = now; }
    static int GetCurrentLevelIndex() { return 0; }
    static void StopTimer() {}

private:
    static inline bool playing = false;
};

class LevelChallengeHandler {
public:
    static bool InGame() { return false; }
};

class PuzzleCollectionHandler {
public:
    static bool PlayingChallenge() { return false; }
};

class PuzzleCollectionUIController {
public:
    static PuzzleCollectionUIController* Instance() { return nullptr; }
    int GetPuzzleWordIndex() const { return -1; }
};
