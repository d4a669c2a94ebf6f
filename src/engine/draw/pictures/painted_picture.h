#pragma once

#include "engine/draw/output/texture.h"
#include "engine/draw/pictures/picture.h"

// A picture whose pixels take long to make: the texture store has them painted on a thread of its own when it
// is first shown.
Ref<Picture> paintedPicture(int width, int height, std::function<Pixels()> paint,
                            const std::string& name = {});
