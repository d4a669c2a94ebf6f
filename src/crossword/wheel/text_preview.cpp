/*
 * Shows the swiped word on a coloured background and takes it away again. SetIndexes spells the
 * word from slots and fits the background to it, the colour methods repaint both, and FadeIn and
 * FadeOut control the visibility through one CanvasGroup. A fade out tells its observers when it
 * begins and ends, and clears the word last. The optional buttons end the swipe through the
 * LineDrawer, but only while the word is fully there.
 */
#include "crossword/wheel/text_preview.h"

#include "core/notification_center.h"
#include "crossword/main_controller.h"
#include "crossword/wheel/line_drawer.h"
#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/ui/selectable.h"
#include "events/golden_apples/golden_apples_manager.h"

static Ref<TextPreview> latestPreview;

TextPreview* TextPreview::instance() { return latestPreview.get(); }

void TextPreview::onCreate()
{
    latestPreview = this;
    // The content gets its CanvasGroup here if it has none. content and backgroundRT have to be
    // wired before this runs.
    canvasGroup = &content->getOrAdd<CanvasGroup>();
    backgroundImage = backgroundRT->get<Image>();
    if (submitButton) submitButton->get<Button>()->clicked.add(*this, &TextPreview::OnClick_SubmitButton);
    if (denyButton) denyButton->get<Button>()->clicked.add(*this, &TextPreview::OnClick_DenyButton);
}

void TextPreview::onFirstFrame()
{
    ClearText();
    canvasGroup->setAlpha(0);
    if (auto* controller = MainController::instance())
        controller->onLevelComplete.add(*this, &TextPreview::OnLevelComplete);
}

// ------------------------------------------------------------------------------------------------ the word

void TextPreview::SetIndexes(const std::vector<int>& slots)
{
    std::string word;
    // A tile may hold several letters: slots {2, 0} of {"A", "B", "QU"} give "QUA". The slots have
    // to lie within tileStrings.
    for (int slot : slots) word += toUpper(tileStrings[static_cast<size_t>(slot)]);
    SetText(word);
    const Vec2 size = backgroundRT->transform().size();
    // Measured after SetText, so the width belongs to the new word; the height stays.
    backgroundRT->transform().setSize({text->preferredWidth() + extraBackgroundWidth, size.y});
}

void TextPreview::SetText(const std::string& word) { text->setText(word); }
std::string TextPreview::GetText() const { return text->text(); }
void TextPreview::ClearText() { text->setText(""); }

void TextPreview::SetActive(bool isActive, bool useButtons)
{
    // An empty word is never shown, so the text has to be set before this call. The buttons do not
    // depend on it.
    content->setActive(isActive && !GetText().empty());
    for (const auto& button : {submitButton, denyButton})
        if (button) button->setActive(isActive && useButtons);
}

// --------------------------------------------------------------------------------------------- the verdict

void TextPreview::paint(Color ground, Color ink)
{
    backgroundImage->setColor(ground);
    text->setColor(ink);
}
void TextPreview::SetAnswerColor() { paint(answerColor, verdictInk); }
void TextPreview::SetValidColor() { paint(validColor, verdictInk); }
void TextPreview::SetExistColor() { paint(existColor, verdictInk); }
void TextPreview::SetDefaultColor() { paint(defaultColor, defaultInk); }

void TextPreview::SetWrongColor()
{
    paint(wrongColor, verdictInk);
    // A shake still running is brought to its end first, so that the new one starts from the
    // resting place.
    completeTweens(*content);
    shakeMove(*content, 0.35f, {20, 0, 0}, 14, 0); // like a head
}

// ---------------------------------------------------------------------------------------- coming and going

void TextPreview::FadeIn()
{
    // The old fade must not go on, or its ending would clear the new word.
    fade.stop();
    isFading = false;
    SetDefaultColor();
    canvasGroup->setAlpha(1);
}

void TextPreview::FadeOut()
{
    if (canvasGroup->alpha() == 0) return;
    // Set before the notice goes out, so that observers asking IsInvisibleOrFading already get
    // true.
    isFading = true;
    auto centre = NotificationCenter::DefaultCenter();
    centre.PostNotification(this, ON_FADE_OUT_BEGIN);
    fade.stop();
    // On a streak the next word comes sooner.
    CanvasGroup* group = canvasGroup.get();
    fade = tweenFloat(
        *this, [] { return 1.f; }, [group](float now) { group->setAlpha(now); }, 0,
        GoldenApplesManager::streak >= 2 ? 0.1f : 0.4f);
    // With the delay the word is gone after 0.5 s, or 0.2 s on a streak. The notice precedes
    // ClearText, so observers can still read the word.
    fade.delay(0.1f).onComplete([this] {
        isFading = false;
        NotificationCenter::DefaultCenter().PostNotification(this, ON_FADE_OUT_COMPLETE);
        ClearText();
    });
}

bool TextPreview::IsInvisibleOrFading() const { return canvasGroup->alpha() == 0 || isFading; }

void TextPreview::OnLevelComplete() { SetActive(false, false); }

void TextPreview::OnClick_SubmitButton()
{
    // A word already on its way out cannot be submitted a second time.
    if (LineDrawer::instance() && !IsInvisibleOrFading()) LineDrawer::instance()->EndDrag(true);
}

void TextPreview::OnClick_DenyButton()
{
    if (LineDrawer::instance() && !IsInvisibleOrFading()) LineDrawer::instance()->EndDrag(false);
}
