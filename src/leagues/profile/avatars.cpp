/*
 * Turns avatar ids into pictures for clubs and members, and shows them in a member's slot and in
 * the grid where a club's badge is picked. An id is the place of a picture's name in its set, so
 * the order of the names must hold. A slot shows the avatar at once and lays the network's photo
 * over it only if a fitting one arrives later.
 */
#include "leagues/profile/avatars.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/scene/template.h"
#include "leagues/leagues_manager.h"
#include "leagues/screens/create_guild_view.h"
#include "presentation/kit/buttons.h"
#include "social/network/social_network.h"

static std::vector<std::string> numbered(const std::string& folder, int count)
{
    std::vector<std::string> names;
    // Ids start at 0: for "club" and 24 the names run from ui/avatar/club/0 to ui/avatar/club/23.
    for (int i = 0; i < count; i++) names.push_back("ui/avatar/" + folder + "/" + toText(i));
    return names;
}

const AvatarConfig& AvatarConfig::clubs()
{
    static const AvatarConfig set(numbered("club", 24));
    return set;
}

const AvatarConfig& AvatarConfig::members()
{
    // The count equals SocialManager::MAX_AVATARS; if they part, ids and pictures no longer match.
    static const AvatarConfig set(numbered("member", 25));
    return set;
}

// An id outside the set draws anew at each call, so the same member can change faces between two
// refreshes.
Picture* AvatarConfig::GetAvatarSpriteByID(int id) const
{
    if (id >= 0 && id < AvatarSpritesCount()) return Picture::find(avatarSprites[static_cast<size_t>(id)]);
    logWarning("Returning random Avatar Sprite for: " + toText(id));
    return Picture::find(Random().pick(avatarSprites));
}

// Compares pointers, so it finds only a picture that Picture::find itself gives out for one of the
// names. Without randomIfNotFound a miss returns 0, which is also the id of the first picture.
int AvatarConfig::GetIDByAvatarSprite(const Picture* sprite, bool randomIfNotFound) const
{
    for (int i = 0; i < AvatarSpritesCount(); i++)
        if (Picture::find(avatarSprites[static_cast<size_t>(i)]) == sprite) return i;
    return randomIfNotFound ? Random().range(0, AvatarSpritesCount()) : 0;
}

// ------------------------------------------------------------------------------------------------ a member

void AvatarSlotUGUI::Setup(const ProfileRef& profile)
{
    facebookImage->object().setActive(false);
    avatarImage->setPicture(AvatarConfig::members().GetAvatarSpriteByID(profile->AvatarId));
    // Counted up even when no photo is asked for, so that an answer still due for the previous
    // member is dropped. If A was asked as 1 and B is set up as 2, A's photo arrives with 1, finds
    // 2 and is ignored.
    const int64_t mine = ++asked;
    if (profile->FacebookId.empty() || !(profile->UseFacebook || alwaysFacebook)) return;
    FacebookAvatarHelper::RequestProfilePic(
        profile->FacebookId,
        [me = Ref(this), mine](const std::string& fileName, Ref<Picture> picture) {
            // The slot may be gone by the time the answer comes; me is then empty.
            if (me && me->asked == mine) me->OnResponseSuccess(fileName, picture);
        },
        [me = Ref(this), mine] {
            if (me && me->asked == mine) me->OnResponseFail();
        });
}

void AvatarSlotUGUI::OnResponseSuccess(const std::string& fileName, const Ref<Picture>& texture)
{
    // A photo must be at least 256 wide, and its file name must hold more than the prefix;
    // otherwise the avatar stays.
    if (!texture || texture->size().x <= 255 || replaceAll(fileName, "fbavatar_", "").empty())
        return OnResponseFail();
    facebookImage->setPicture(texture.get());
    facebookImage->object().setActive(true);
}

void AvatarSlotUGUI::OnResponseFail() { facebookImage->object().setActive(false); }

void AvatarSlotUGUI::onEnable()
{
    if (auto* data = LeaguesManager::DAO(); alwaysMe && data) Setup(data->MyProfile());
}

AvatarSlotUGUI& addAvatarSlot(SceneObject& parent, float size, Vec2 anchor, Vec2 position)
{
    SceneObject& place = addArea(parent, "Avatar", {anchor, position, {size, size}});
    auto& slot = place.add<AvatarSlotUGUI>();
    slot.avatarImage = addFilling(place, "Picture").add<Image>();
    slot.facebookImage = addFilling(place, "Photo").add<Image>();
    for (Image* image : {slot.avatarImage.get(), slot.facebookImage.get()}) image->takesInput = false;
    slot.facebookImage->object().setActive(false);
    return slot;
}

// -------------------------------------------------------------------------------------------------- a club

void LeaguesUIGuildAvatarSelect::onFirstFrame()
{
    const AvatarConfig& badges = AvatarConfig::clubs();
    for (int i = 0; i < badges.AvatarSpritesCount(); i++) {
        SceneObject& made = avatarButtonTemplate->copy(gridTransform.get());
        made.setName("Avatar_" + toText(i));
        Image* image = made.get<Image>();
        image->setPicture(badges.GetAvatarSpriteByID(i));
        // The image sits on the same object as the button, so the pointer holds for as long as the
        // button can be tapped.
        made.get<Button>()->clicked.add(*this, [this, image] {
            SetSprite(*image);
            object().setActive(false);
        });
    }
}

void LeaguesUIGuildAvatarSelect::SetSprite(Image& selected)
{
    // The picture is set before the view is told, so that the view finds the new badge in place.
    if (imageSprite) imageSprite->setPicture(selected.picture());
    if (editGuildView) editGuildView->OnClubImageChanged();
}
