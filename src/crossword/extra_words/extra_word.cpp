/*
 * Judges words that are no answer, keeps those that count, and shows and pays their reward.
 * ProcessWord tests a word and, if it passes, starts its flight and hands it to AddNewExtraWord,
 * which saves the list and raises OnExtraWordAdded, to which the jar's label listens. In editions
 * with a list, OnLevelComplete turns the found words into golden apples; in the others the saved
 * progress lights up a full pot. The list loaded in onCreate must be in place before a word is
 * judged, since duplicates are found by it.
 */
#include "crossword/extra_words/extra_word.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/c_utils.h"
#include "core/notification_center.h"
#include "core/util/mono_utils.h"
#include "crossword/board/word_region.h"
#include "crossword/main_controller.h"
#include "crossword/messages/gameplay_message.h"
#include "crossword/wheel/text_preview.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/draw/particles.h"
#include "engine/draw/text/text.h"
#include "engine/motion/animator.h"
#include "engine/motion/fades.h"
#include "engine/storage/preferences.h"
#include "events/goals/challenge_controller.h"
#include "events/golden_apples/golden_apples_manager.h"
#include "events/speed_challenge/speed_challenge_handler.h"
#include "levels/content/mrl_data_parser.h"
#include "levels/prefs.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/localization/localization.h"

#include <algorithm>

namespace {

Ref<ExtraWord> latest;

using Clip = LVAudioDefinition::GeneralClip;

bool listMode() { return App::getBehavior().metaGameBehavior().supportsExtraWordsList(); }

// The challenge that plays, for its own list; empty in an ordinary level.
std::string challenge()
{
    return LVDailyChallengeManager::PlayingChallenge()      ? ExtraWord::GAMETYPE_DAILY_CHALLENGE
           : SpeedChallengeHandler::PlayingSpeedChallenge() ? ExtraWord::GAMETYPE_SPEED_CHALLENGE
                                                            : "";
}

} // namespace

ExtraWord* ExtraWord::instance() { return latest.get(); }

bool ExtraWord::HasViewedWordList() { return latest && latest->hasViewedWordList; }

void ExtraWord::setHasViewedWordList(bool viewed)
{
    if (latest) latest->hasViewedWordList = viewed;
}

void ExtraWord::onCreate()
{
    latest = this;
    MRLDataParser::Instance(); // from now on it can be told where the level stands
    // The place is remembered here, so AddNewExtraWord saves under the level the list was loaded
    // for, even if Prefs has moved on to another one meanwhile.
    world = Prefs::currentWorld();
    subWorld = Prefs::currentChapter();
    level = Prefs::currentLevel();
    const std::string game = challenge();
    extraWordsFound =
        game.empty() ? Prefs::GetExtraWords(world, subWorld, level) : Prefs::GetExtraWordsEvents(game);
}

void ExtraWord::onFirstFrame()
{
    if (auto* controller = MainController::instance())
        controller->onLevelComplete.add(*this, &ExtraWord::OnLevelComplete);
    UpdateUI();
}

// ------------------------------------------------------------------------------------------- the judgement

void ExtraWord::say(const std::string& message)
{
    // A message already showing stays; the new one is dropped, not queued.
    if (gameplayMessage && !gameplayMessage->isMessageShowing()) gameplayMessage->ShowMessage(message);
}

// The order of the tests decides what the player is told. Length comes before isWord, so even a
// non-word hears that its length does not fit, while a non-word of a fitting length is refused
// here in silence. True means that the word was new and has been kept.
bool ExtraWord::ProcessWord(const std::string& word, const std::vector<Ref<LineWord>>& lines, bool isWord)
{
    if (letterCount(word) < 2) return false; // a tap, of which the wheel says what is wrong
    if (std::find(extraWordsFound.begin(), extraWordsFound.end(), word) != extraWordsFound.end()) {
        playSound(Clip::ExtraWordExist);
        say(Localization::Localize("already_found_extra_word", "You already found this extra word!"));
        return false;
    }
    const size_t length = letterCount(word);
    auto fits = [&](const auto& line) { return letterCount(line->answer) == length; };
    // With lines of 3 and 5 letters, a word of 4 stops here. If there is a line of 4 but it is
    // already shown, the next test stops it instead, with "All 4-letter words already found!".
    if (std::none_of(lines.begin(), lines.end(), fits)) {
        say(Localization::Localize("extra_word_flyout_empty_space", "Make words that fit an empty space!"));
        return false;
    }
    if (std::none_of(lines.begin(), lines.end(),
                     [&](const auto& line) { return fits(line) && !line->isShown; })) {
        say(formatText(
            Localization::Localize("extra_word_flyout_found_all", "All {0}-letter words already found!"),
            static_cast<int>(length)));
        return false;
    }
    if (!isWord) return false;
    // The flight is only for show: without both points the word is still kept and counted.
    if (beginPoint && endPoint) fly(word, *MonoUtils::instance->textFlyTransform);
    AddNewExtraWord(word);
    if (auto goals = LVChallengeController::Instance()) goals->OnExtraWordFound();
    playSound(Clip::ExtraWordFound);
    return true;
}

bool ExtraWord::ProcessWord_QND(const std::string& word)
{
    if (std::find(extraWordsFound.begin(), extraWordsFound.end(), word) != extraWordsFound.end()) {
        playSound(Clip::ExtraWordExist);
        if (gameplayMessage)
            gameplayMessage->ShowMessage(
                Localization::Localize("already_found_extra_word", "You already found this extra word!"));
        return false;
    }
    auto& flying = fly(word, *endPoint);
    // Shrinks to three tenths and fades within 0.3 seconds, the time of the flight in fly, so the
    // word vanishes as it arrives.
    scaleTo(flying, flying.transform().scale() * 0.3f, 0.3f);
    fadeTo(*flying.getBelow<Text>(), 0, 0.3f);
    if (extraWordAnimator) extraWordAnimator->fire("Word Added");
    if (extraWordParticles) extraWordParticles->play();
    AddNewExtraWord(word);
    playSound(Clip::ExtraWordFound);
    return true;
}

void ExtraWord::AddNewExtraWord(const std::string& word)
{
    extraWordsFound.push_back(word);
    const std::string game = challenge();
    // The whole list is written each time. Challenges have lists of their own, so their words do
    // not mix with those of an ordinary level.
    if (game.empty())
        Prefs::SetExtraWords(world, subWorld, level, extraWordsFound);
    else
        Prefs::SetExtraWordsEvents(game, extraWordsFound);
    Prefs::setExtraProgress(Prefs::extraProgress() + 1);
    Prefs::setTotalExtraAdded(Prefs::totalExtraAdded() + 1);
    OnExtraWordAdded(static_cast<int>(extraWordsFound.size()));
}

void ExtraWord::ClearEventExtraWordProgress(const std::string& gameTypeId)
{
    if (!gameTypeId.empty()) Prefs::SetExtraWordsEvents(gameTypeId, {});
}

void ExtraWord::keepOnlyWordsOf(const GameLevel& gameLevel)
{
    const std::vector<std::string> known = wordsOf(gameLevel.extraWords);
    // Changes only the list in memory and raises no event; the stored one follows when
    // AddNewExtraWord next saves.
    std::erase_if(extraWordsFound,
                  [&](const std::string& word) { return std::ranges::count(known, word) == 0; });
}

// Now and then a found word is a good moment to say that words can be looked up, which English ones can.
void ExtraWord::CheckRequiredExtraWord(const std::string&)
{
    const char* const key = "LastExtraWordDisplay";
    const int now = App::Player()->level();
    // At least 20 levels lie between two showings: after one at level 40, levels 41 to 59 pass in
    // silence and 60 may show it again. From level 200 on it stays away.
    if (now - preferences().getInt(key) < 20 || now > 199 || levelLanguage() != "en") return;
    if (gameplayMessage)
        gameplayMessage->ShowMessage(
            Localization::Localize("tap_any_word_definition", "Tap any word to view\nits definition!"));
    preferences().setInt(key, now);
}

// ------------------------------------------------------------------------------------------- what one sees

SceneObject& ExtraWord::fly(const std::string& word, SceneObject& parent)
{
    auto& flying = MonoUtils::instance->letter->copy(&parent);
    flying.getBelow<Text>()->setText(word);
    const Vec3 from = beginPoint->transform().position(), to = endPoint->transform().position();
    flying.transform().setPosition(from);
    if (auto* preview = TextPreview::instance())
        flying.transform().setScale(preview->text->transform().scale());
    // Each flight takes the same 0.3 seconds, so words arrive in the order in which they left.
    // OnTextMoveToComplete relies on this when it takes the front of flyTexts as the word that has
    // just landed.
    moveAlong(flying, {from, CUtils::GetMiddlePoint(from, to, 0.4f), to}, 0.3f).onComplete([this] {
        OnTextMoveToComplete();
    });
    flyTexts.push_back(&flying);
    return flying;
}

void ExtraWord::OnTextMoveToComplete()
{
    // Progress rose as the word took off; refreshing now lets the pot light up when it lands. This
    // comes before the test below, so the word that fills the pot brings the lasting light and not
    // the short flash.
    UpdateUI();
    if (lightEffect && !(lightOpenEffect && lightOpenEffect->active())) {
        lightEffect->setActive(true);
        rotateBy(*lightEffect, -60, 0.4f).onComplete([this] { lightEffect->setActive(false); });
    }
    if (extraWordAnimator) extraWordAnimator->fire("Word Added");
    if (extraWordParticles) extraWordParticles->play();
    if (flyTexts.empty()) return;
    const Ref<SceneObject> arrived = flyTexts.front();
    flyTexts.pop_front();
    if (arrived)
        fadeTo(*arrived->getBelow<Text>(), 0, 0.3f).realTime().onComplete([arrived] { arrived->destroy(); });
}

void ExtraWord::UpdateUI()
{
    // A target of 0 must not light the pot: without the first test, a progress of 0 would already
    // reach it.
    if (!listMode() && lightOpenEffect)
        lightOpenEffect->setActive(Prefs::extraTarget() > 0 &&
                                   Prefs::extraProgress() >= Prefs::extraTarget());
}

// ---------------------------------------------------------------------------------------------- the reward

void ExtraWord::OnLevelComplete()
{
    if (lightOpenEffect) lightOpenEffect->setActive(false);
    // The level is also left for another language or a later level: only a finished one pays.
    auto* controller = MainController::instance();
    if (listMode() && controller && controller->IsLevelComplete()) AwardGoldenApples();
}

void ExtraWord::AwardGoldenApples()
{
    const int count = static_cast<int>(extraWordsFound.size());
    if (!challenge().empty() || count < 1) return;
    App::Player()->Properties().LifetimeApplesEarnedFromExtraWords += count;
    GoldenApplesManager::earnedApplesExtraWords = count;
    // The apples are credited in full before any of them flies, so leaving below for want of scene
    // objects costs only the show.
    if (auto apples = GoldenApplesManager::Instance()) apples->AwardApple(count);
    if (!flyToGoldenAppleParticleObject || !flyToGoldenAppleBeginPoint || !flyToGoldenAppleEndPoint) return;
    for (int i = 0; i < count; i++) {
        auto& apple = flyToGoldenAppleParticleObject->copy(&WordRegion::instance()->object());
        apple.transform().setPosition(flyToGoldenAppleBeginPoint->transform().position());
        apple.transform().setScale(0);
        const Ref<SceneObject> flying = &apple;
        // The starts are spread over less than 0.75 seconds, however many apples there are. For 3
        // apples they come after 0.5, 0.75 and 1 second, with left at 2, 1 and 0.
        callLater(0.5f + 0.75f * static_cast<float>(i) / static_cast<float>(count),
                  [this, flying, left = count - 1 - i] {
                      if (flying) flyApple(*flying, left);
                  });
    }
}

void ExtraWord::flyApple(SceneObject& apple, int left)
{
    const Vec3 from = flyToGoldenAppleBeginPoint->transform().position();
    const Vec3 to = flyToGoldenAppleEndPoint->transform().position();
    punchScale(apple, {1.2f, 1.2f, 1}, 1.125f, 0, 0);
    moveAlong(apple, {from, CUtils::GetMiddlePoint(from, to, -0.5f), to}, 1.125f).onComplete([&apple] {
        apple.destroy();
    });
    // The jar counts down as each apple leaves and ends blank, because SetLabel hides the 0.
    if (extraRaveVuvuplayIcon) extraRaveVuvuplayIcon->SetLabel(toText(left));
    NotificationCenter::DefaultCenter().PostNotification(this, "OnStarsUpdated");
}

// ------------------------------------------------------------------------------------------------- the jar

void ExtraRaveVuvuplayIcon::SetLabel(const std::string& text)
{
    wordCountLabel->setText(text == "0" ? "" : text);
}

void ExtraRaveVuvuplayIcon::onFirstFrame()
{
    auto* words = ExtraWord::instance();
    if (!words) return;
    words->OnExtraWordAdded.add(*this, &ExtraRaveVuvuplayIcon::OnExtraWordAdded);
    // Words loaded from Prefs raised no event, so the label is brought up to date once by hand.
    OnExtraWordAdded(static_cast<int>(words->extraWordsFound.size()));
}

void ExtraRaveVuvuplayIcon::OnExtraWordAdded(int totalCount)
{
    if (totalCount < 1) {
        wordCountLabel->setAlpha(0);
        wordCountLabel->transform().setScale({0.1f, 0.1f, 1});
        descriptionLabel->setAlpha(1);
        isWordCountDisplayed = false;
        return;
    }
    SetLabel(toText(totalCount));
    // Only the step from none to some plays the change; later words just replace the number.
    if (isWordCountDisplayed) return;
    isWordCountDisplayed = true;
    // The description is gone after 0.18 seconds. The count starts to fade in at 0.27 and to grow
    // at 0.36, and both end at 0.54.
    Sequence(*this)
        .append(fadeTo(*descriptionLabel, 0, 0.18f).ease(Ease::Linear))
        .insert(0.27f, fadeTo(*wordCountLabel, 1, 0.27f).ease(Ease::Linear))
        .insert(0.36f, scaleTo(wordCountLabel->object(), 1, 0.18f).ease(Ease::Linear));
}
