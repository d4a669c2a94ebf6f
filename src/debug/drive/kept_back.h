#pragma once

// Whoever plays by commands expects no window that asks for stars, friends or an address (until `requests
// on`), and no offer of a kind of advertising that the stand-in network doesn't have (until `video` or
// `ads`). The driver keeps them back as a server could, by putting the levels at which they begin out of
// reach. Call it before each frame, since a reply may have set those levels anew.
void keepUnaskedWindowsBack();
