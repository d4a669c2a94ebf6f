#pragma once

#include "engine/scene/component.h"

namespace Oakumbry {

// There is no room for another pet.
class OKBShelterFullPopup : public Component {
public:
    void OnCloseButtonClicked();
};

} // namespace Oakumbry
