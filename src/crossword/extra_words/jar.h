#pragma once

class ExtraWord;
class SceneObject;

// The jar beside the wheel in which extra words land.
ExtraWord& addExtraWordsJar(SceneObject& slot);
