/*
 * Shows a letter that asks which kind of story the player would like, stores the answer on the
 * player's record and thanks them. One card holds two groups, letter and feedback, and only one of
 * them is active at a time. PrepFeedback fills the letter and shows it; an answer goes through
 * OnDialogClick, which either closes the window or has OnFeedbackSelected swap the groups. The
 * build function must have filled the references before onCreate runs, since that wires the
 * buttons.
 */
#include "events/story_mode_popup.h"

#include "app/app.h"
#include "player/player.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_template.h"

void LVStoryModePopup::onCreate()
{
    PrepFeedback();
    // Each handler captures its own copy of i, so the position in response_buttons becomes the
    // index into the votes of OnDialogClick. The buttons must therefore stay in the order mystery,
    // adventure, romance.
    for (size_t i = 0; i < response_buttons.size(); i++)
        response_buttons[i]->clicked.add(*this, [this, i] { OnDialogClick(static_cast<int>(i)); });
    if (close_button) close_button->clicked.add(*this, [this] { OnDialogClick(3); });
    continue_button->clicked.add(*this, &LVStoryModePopup::Close);
}

void LVStoryModePopup::PrepFeedback()
{
    const auto say = [](const Ref<Text>& text, const char* key, const char* otherwise) {
        // Labels are optional: a missing reference is skipped, which lets a layout carry only one
        // of the two close texts.
        if (text) text->setText(Localization::Localize(key, otherwise));
    };
    if (close_button) close_button->object().setActive(true);
    for (const auto& button : response_buttons) button->object().setActive(true);
    say(title, "mysterious_letter_upper", "A MYSTERIOUS LETTER");
    if (response_buttons_text.size() >= 3) {
        say(response_buttons_text[0], "mystery_upper", "MYSTERY");
        say(response_buttons_text[1], "adventure_upper", "ADVENTURE");
        say(response_buttons_text[2], "romance_upper", "ROMANCE");
    }
    message->setText(
        Localization::Localize(
            "story_mode_popup_text_1",
            "An envelope slides under your front door.\nYou open the door, but no one is there.") +
        "\n\n" +
        Localization::Localize("story_mode_popup_text_2",
                               "You know whatever is inside\nthe envelope will lead you on\na new journey.") +
        "\n\n" + Localization::Localize("story_mode_popup_text_3", "What kind of journey would you like?"));
    say(close_text_no_thanks, "no_thanks", "No Thanks");
    say(close_text_just_for_puzzles, "just_for_puzzles", "I'm just here for puzzles");
    letter_group->setActive(true);
    feedback_group->setActive(false);
}

// Index 1, for example, stores "Adventure" and shows the thanks, while 3 stores "No Thanks" and
// closes at once. An index outside 0 to 3 leaves the stored vote as it was.
void LVStoryModePopup::OnDialogClick(int index)
{
    // Stored as fixed English words, whatever language the buttons show.
    static constexpr const char* votes[] = {"Mystery", "Adventure", "Romance", "No Thanks"};
    if (index >= 0 && index < 4) App::Player()->Properties().story_mode_vote = votes[index];
    if (index == 3)
        Close();
    else
        OnFeedbackSelected();
}

void LVStoryModePopup::OnFeedbackSelected()
{
    letter_group->setActive(false);
    feedback_message->setText(Localization::Localize("story_coming_soon", "Story Mode is coming soon!") +
                              "\n" +
                              Localization::Localize("thanks_for_feedback", "Thanks for your feedback!"));
    feedback_group->setActive(true);
}

void LVStoryModePopup::Close() { FBGWindow::CloseWindow(object()); }

static void build(SceneObject& window, LVStoryModePopup& popup)
{
    Card card = addLastingCard(window, {"mysterious_letter_upper", "A MYSTERIOUS LETTER"}, 940);
    popup.title = card.title;
    SceneObject& letter = addGroup(card, 30);
    popup.letter_group = letter;
    addPicture(letter, "picture/mystery_letter", {middle, {}, {220, 172}}).keepAspect = true;
    popup.message = addParagraph(letter, "", 39);
    // The order here sets the index of each answer. The kind is only a first label, which
    // PrepFeedback replaces with the localized one; the object keeps it as its name.
    for (const char* kind : {"Mystery", "Adventure", "Romance"}) {
        KitButton& answer = addButton(letter, kind);
        answer.object().setName(kind);
        popup.response_buttons.emplace_back(answer);
        popup.response_buttons_text.emplace_back(answer.label);
    }
    KitButton& close = addButton(letter, "", ButtonKind::Secondary);
    popup.close_button = close;
    // This layout has a single close label, so close_text_no_thanks stays unset and PrepFeedback
    // passes over it.
    popup.close_text_just_for_puzzles = close.label;
    SceneObject& feedback = addGroup(card);
    popup.feedback_group = feedback;
    addPicture(feedback, "picture/heart", {middle, {}, {230, 230}});
    popup.feedback_message = addParagraph(feedback, "", 52);
    popup.continue_button = addButton(feedback, {"continue_upper", "CONTINUE"});
}
static const WindowTemplate<LVStoryModePopup> story{build, [](LVStoryModePopup&) {}};
