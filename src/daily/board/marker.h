#pragma once

#include <optional>
#include <vector>

class Random;

// The sun or moon that lies on a hidden letter of one hidden answer. Who finds that answer gets a point; with
// every other answer found it moves on, one hidden letter to the right, and at the end of its answer to
// another one. So it pays to look for the marked answer first.
struct MarkedLetter {
    int word = -1, letter = -1;
    bool operator==(const MarkedLetter&) const = default;
};

// What the marker does next: whether it stays, moves or goes, and where to.
struct MarkerStep {
    enum Kind {
        Stay,
        Move,
        Leave,  // all is found
        Retire, // nowhere to go: no more points in this stage
    } kind = Stay;
    MarkedLetter to = {};
    bool flies = false; // its answer was found, or it has done its work: a sun flies up to the stars
};

// `shown` tells of each letter of each answer whether it can be seen. Without a marker the first one is
// placed.
MarkerStep nextMarker(const std::vector<std::vector<bool>>& shown, std::optional<MarkedLetter> marker,
                      bool hintUsed, Random& random);
