/*
 * Creates the invisible objects that the game's scenes share and names the word lists to load.
 */
#include "games/pet_rescue/screens/scene_services.h"

#include "engine/base/resources.h"
#include "games/pet_rescue/play/oakumbry_controller.h"
#include "games/pet_rescue/shelter/shelter_controller.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/localization/localization.h"

namespace Oakumbry {

void addSceneServices()
{
    SceneObject::create("OakumbryController").add<OakumbryController>();
    SceneObject::create("OKBShelterController").add<OKBShelterController>();
    addAudio();
}

std::vector<std::string> wordResources()
{
    const auto* texts = Localization::instance();
    std::string folder = "game/Oakumbry/Words/" + (texts ? texts->currentLanguage() : "en") + "/";
    // A language without word resources of its own falls back to English.
    if (!hasResourcesBelow(folder)) folder = "game/Oakumbry/Words/en/";
    std::vector<std::string> lists;
    // The order matters: OKBWordList takes the first entry for 3-letter words, the next for 4, up
    // to 9 in the seventh.
    for (int length = 3; length <= 9; length++) lists.push_back(folder + std::to_string(length));
    return lists;
}

} // namespace Oakumbry
