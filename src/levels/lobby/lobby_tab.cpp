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
    button.label->setFontSize(27);
    button.label->setBestFit(true, 22); // a club's name may be long
    button.label->setLineSpacing(0.88f);
    button.label->transform().place(bottom, {0, 10}, {lobbyTabSize.x - 22, 68});
    Image& image = addPicture(button.face->object(), picture, {top, {0, -14}, {108, 108}});
    image.keepAspect = true;
    image.takesInput = false;
    return image;
}
