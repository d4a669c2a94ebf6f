/*
 * Ties the names in an edition's audio JSON to the members they fill, both for the definition and
 * for its nested clip lists. These names must stay equal to the ones in the data.
 */
#include "presentation/audio/audio_definition.h"

void LVAudioDefinition::ClipObjects::fields(FieldList<ClipObjects>& field)
{
    field("id", &ClipObjects::id);
    field("clips", &ClipObjects::clips);
}

void LVAudioDefinition::fields(FieldList<LVAudioDefinition>& field)
{
    field("generalClips", &LVAudioDefinition::generalClips);
    field("buttonClips", &LVAudioDefinition::buttonClips);
    field("fadeBetweenTracks", &LVAudioDefinition::fadeBetweenTracks);
    field("menuMusic", &LVAudioDefinition::menuMusic);
    field("gameplayMusic", &LVAudioDefinition::gameplayMusic);
    field("gameSpecificClips", &LVAudioDefinition::gameSpecificClips);
}
