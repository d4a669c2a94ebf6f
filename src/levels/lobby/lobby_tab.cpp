/*
 * Makes a lobby tab by taking an ordinary secondary button, replacing its face and lip, resizing
 * its label and laying the picture into the face.
 */
#include "levels/lobby/lobby_tab.h"

KitButton& addLobbyTab(SceneObject& row, const std::string& picture, const Words& words)
{
    KitButton& button = addButton(row, words, ButtonKind::Secondary, {middle, {}, lobbyTabSize});
    dressAsLobbyTab(button, picture);
    return button;
}

Image& dressAsLobbyTab(KitButton& button, const std::string& picture)
{
    button.kind = "tab";
    button.face->setPicture(skin("button/tab_face"));
    button.lip->setPicture(skin("button/tab_lip"));
    button.label->setFontSize(30);
    button.label->setBestFit(true, 22); // a club's name may be long
    button.label->setLineSpacing(0.88f);
    constexpr float condensed = 0.88f; // so that ten capitals fit on a line
    // The box is widened by what the scale takes away: 166 / 0.88 is about 189, which shows 166
    // wide and leaves 11 at either side.
    button.label->transform().place(bottom, {0, 8}, {(lobbyTabSize.x - 22) / condensed, 74});
    button.label->transform().setScale({condensed, 1, 1});
    Image& image = addPicture(button.face->object(), picture, {top, {0, -12}, {106, 106}});
    image.keepAspect = true;
    image.takesInput = false;
    return image;
}
