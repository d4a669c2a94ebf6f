#pragma once

#include "engine/draw/image.h"
#include "engine/scene/component.h"
#include "leagues/model/profile.h"

#include <string>
#include <vector>

class Button;
class LeaguesUICreateGuildView;
class Template;

// A set of pictures from which a club or a member has one, known by its place in the set.
class AvatarConfig {
public:
    static const AvatarConfig& clubs();
    static const AvatarConfig& members();

    explicit AvatarConfig(std::vector<std::string> names) : avatarSprites(std::move(names)) {}
    int AvatarSpritesCount() const { return static_cast<int>(avatarSprites.size()); }
    Picture* GetAvatarSpriteByID(int id) const; // any picture for an id that isn't there
    int GetIDByAvatarSprite(const Picture* sprite, bool randomIfNotFound) const;

private:
    std::vector<std::string> avatarSprites; // names of pictures
};

// Shows a member's face: the chosen avatar, or the picture of the social network once that has come.
class AvatarSlotUGUI : public Component {
public:
    Ref<Image> avatarImage;
    Ref<Image> facebookImage;
    bool alwaysMe = false;       // shows the local player
    bool alwaysFacebook = false; // also where the member doesn't wish it

    void Setup(const ProfileRef& profile);
    void OnResponseSuccess(const std::string& fileName, const Ref<Picture>& texture);
    void OnResponseFail();
    void onEnable() override;

private:
    int64_t asked = 0; // a later picture isn't overtaken by an earlier one's answer
};
AvatarSlotUGUI& addAvatarSlot(SceneObject& parent, float size, Vec2 anchor = {0.5f, 0.5f},
                              Vec2 position = {});

// The grid from which a club's badge is chosen.
class LeaguesUIGuildAvatarSelect : public Component {
public:
    const Template* avatarButtonTemplate = nullptr;
    Ref<SceneObject> gridTransform;
    std::vector<Ref<Image>> buttonImages;
    Ref<LeaguesUICreateGuildView> editGuildView; // may be none

    void setImageSpriteToSet(Image* image) { imageSprite = image; }
    void SetSprite(Image& selected);
    void onFirstFrame() override;

    // Nothing in the game uses this.
    Image* ImageSpriteToSet() const { return imageSprite.get(); }

private:
    Ref<Image> imageSprite; // shows the chosen one
};
