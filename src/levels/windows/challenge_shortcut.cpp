/*
 * Builds a menu's button for the daily challenge and dresses it for the morning or the evening. A
 * menu calls buildShortcut once, then showGroup with whether the button is wanted; availableNow
 * tells if either challenge is open.
 */
#include "levels/windows/challenge_shortcut.h"

#include "daily/daily_challenge_manager.h"
#include "presentation/effects/outline8.h"
#include "presentation/kit/card.h"
#include "presentation/widgets/networked_button.h"

bool ChallengeShortcut::availableNow()
{
    return LVDailyChallengeManager::MorningChallengeAvailableNow() ||
           LVDailyChallengeManager::EveningChallengeAvailableNow();
}

void ChallengeShortcut::showGroup(bool ready)
{
    if (ChallengeGroup) ChallengeGroup->setActive(ready);
    // The marks and colours stay as they were while the group is hidden, and are set anew when it
    // shows.
    if (!ready) return;
    const bool morning = LVDailyChallengeManager::MorningChallengeAvailableNow();
    const bool evening = LVDailyChallengeManager::EveningChallengeAvailableNow();
    for (const auto& sun : sun_groups) sun->setActive(morning);
    for (const auto& moon : moon_groups) moon->setActive(evening);
    if (!morning && !evening) return;
    // Should both challenges be open, the evening's colours win.
    challenge_number_text->setColor(evening ? moonTextColor : sunTextColor);
    // The outline is optional, and buildShortcut makes none.
    if (!challenge_number_text_outline) return;
    challenge_number_text_outline->effectColor = evening ? moonTextOutlineColor : sunTextOutlineColor;
    challenge_number_text_outline->refresh();
}

void ChallengeShortcut::buildShortcut(SceneObject& card)
{
    SceneObject& group = addGroup(card);
    ChallengeGroup = group;
    auto& button = addNetworkedButton(group, {"daily_challenge_upper", "DAILY CHALLENGE"}, ButtonKind::Good,
                                      {middle, {}, {708, 136}});
    challenge_Button = button;
    button.label->setWrapping(false);
    // Keeps the words clear of both sides: the icon ends 110 from the left edge (354 - 280 + 36),
    // and the number takes 36 + 110 = 146 on the right.
    button.label->transform().fillParent(140, 8, 150, 8);
    SceneObject& face = button.face->object();
    sun_groups = {&addIcon(face, "sun", 72, Color::white(), {-280, 0}).object()};
    moon_groups = {&addIcon(face, "moon", 72, Color::white(), {-280, 0}).object()};
    challenge_number_text = addWords(face, "", 44, Color::white(), {rightEdge, {-36, 0}, {110, 60}});
    sunTextColor = moonTextColor = Color::white();
    // Stays hidden until showGroup(true).
    group.setActive(false);
}
