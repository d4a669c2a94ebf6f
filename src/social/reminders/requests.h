#pragma once

// Whether requests to players (for stars, friends, an address) come by themselves. The test driver keeps them
// back, since whoever plays by commands expects none: `requests on` there.
inline bool requestsComeByThemselves = true;
