#pragma once

#include "engine/base/json/fields.h"
#include "engine/base/values/vec.h"

#include <string>
#include <vector>

class Picture;

// The colours that dress the running edition in its theme, from content/ui/palettes.json. All pictures are
// drawn in those that stand there as "drawn" and take on the edition's by themselves; what is coloured in
// code asks here.
struct Palette {
    Color accent, accentShade;           // what invites the finger, and the lip under it
    Color on;                            // words on the accent
    Color ink;                           // words on cards, buttons and tiles
    Color onSky, onHills;                // words straight on the scene, above and below the horizon
    Color danger;                        // badges and warnings
    Color card, button, lip;             // papers, and the edge under them
    Color plate, cell;                   // see-through grounds on the scene: under words, for empty cells
    Color glow, line;                    // the scene's light, and that of its windows and lanterns
    std::vector<Color> sky, hills, tile; // gradients, from above
    bool light = false;                  // the scene is a light one
    std::string hillShape, motif, skyMotif;

    static void fields(FieldList<Palette>& field);
};

const Palette& palette();
// When an edition starts or its theme changes: dresses every picture, also those in sight, and all that the
// kit builds from now on.
void wearPalette(const std::string& edition, const std::string& theme);

// A picture of the interface in the theme that is worn, else the one that all themes share:
// skin("button/primary_face"), skin("icon/star").
Picture* skin(const std::string& name);
