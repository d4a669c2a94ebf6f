#include "games/row_builder/play/extra_word.h"

#include "app/app.h"
#include "core/c_utils.h"
#include "core/storage/c_player_prefs.h"
#include "core/storage/player_prefs_x.h"
#include "engine/base/values/format.h"
#include "engine/draw/particles.h"
#include "engine/draw/text/text.h"
#include "engine/motion/fades.h"
#include "games/row_builder/play/cobblerush_controller.h"
#include "games/row_builder/play/game_mode.h"
#include "games/row_builder/rules/data_parser.h"
#include "levels/prefs.h"
#include "player/economy/game_econ.h"
#include "presentation/audio/lv_audio_controller.h"

#include <algorithm>

using Clip = LVAudioDefinition::GeneralClip;
using LevelState = CRHGameMode::LevelState;

int CRHExtraWord::ExtraProgress() { return Prefs::extraProgress(); }
void CRHExtraWord::setExtraProgress(int words) { Prefs::setExtraProgress(words); }
int CRHExtraWord::ExtraTarget() { return App::getGameEcon().ExtraWordsTarget(); }
void CRHExtraWord::setExtraTarget(int words) { Prefs::setExtraTarget(words); }

// The daily board has a list of its own: the chapter's level waits meanwhile.
static std::string keyOfCollected()
{
    const auto game = CobblerushController::Instance();
    return game && game->playsDailyChallenge() ? game->CurrentGameMode().savedAs(CRHExtraWord::collectedKey)
                                               : CRHExtraWord::collectedKey;
}

void CRHExtraWord::GetCollectedExtraWords()
{
    collectedExtraWords = CryptoPlayerPrefsX::GetStringArray(keyOfCollected());
}

void CRHExtraWord::SetCollectedExtraWords() const
{
    CryptoPlayerPrefsX::SetStringArray(keyOfCollected(), collectedExtraWords);
}

void CRHExtraWord::InitMonoSingleton()
{
    GetCollectedExtraWords();
    CRHGameMode::OnLevelStateChanged.add(*this, [this](LevelState state) {
        if (state == LevelState::Playing) {
            GetCollectedExtraWords();
            UpdateUI();
        }
        if (state != LevelState::Completed) return;
        lightOpenEffect->setActive(false);
        collectedExtraWords.clear();
        SetCollectedExtraWords();
    });
}

bool CRHExtraWord::CheckExtraWord(const std::string& word) const
{
    if (int(word.size()) < minExtraWordLength) return false;
    const auto& words = CRHDataParser::Instance()->GetExtraWordsOfLength(int(word.size()));
    return std::find(words.begin(), words.end(), word) != words.end();
}

static bool sounds(Clip clip)
{
    const auto audio = LVAudioController::Instance();
    return audio && audio->sound->IsSoundPlaying(clip);
}

static void play(Clip clip)
{
    if (auto audio = LVAudioController::Instance()) audio->sound->PlayGeneralSound(clip, false);
}

bool CRHExtraWord::ProcessWord(const std::string& word, const SceneObject& beginPoint)
{
    if (std::find(collectedExtraWords.begin(), collectedExtraWords.end(), word) !=
        collectedExtraWords.end()) {
        if (!sounds(Clip::ExtraWordFound) && !sounds(Clip::WordFound)) play(Clip::ExtraWordExist);
        return false;
    }
    DoFlyingAnimation(word, beginPoint);
    if (!sounds(Clip::WordFound)) play(Clip::ExtraWordFound);
    AddNewExtraWord(word);
    return true;
}

void CRHExtraWord::AddNewExtraWord(const std::string& word)
{
    collectedExtraWords.push_back(word);
    SetCollectedExtraWords();
    setExtraProgress(ExtraProgress() + 1);
    CPlayerPrefs::Save();
}

void CRHExtraWord::UpdateExtraWordProgress()
{
    const GameEcon& economy = App::getGameEcon();
    setExtraProgress(ExtraProgress() - ExtraTarget());
    setExtraTarget(std::min(economy.ExtraWordsMaxReq, ExtraTarget() + economy.ExtraWordsIncrement));
    UpdateUI();
}

void CRHExtraWord::Hacks_AddExtraWord()
{
    for (int tries = 0; tries < 1000; tries++) {
        const auto& words = CRHDataParser::Instance()->GetExtraWordsOfLength(sharedRandom().range(3, 6));
        if (!words.empty() && ProcessWord(sharedRandom().pick(words), object())) return;
    }
}

// ---------------------------------------------------------------------------------------------- the flight

void CRHExtraWord::UpdateUI()
{
    lightOpenEffect->setActive(ExtraTarget() > 0 && ExtraProgress() >= ExtraTarget());
}

void CRHExtraWord::DoFlyingAnimation(const std::string& word, const SceneObject& beginPoint)
{
    const Vec3 begin = beginPoint.transform().position(), end = endPoint->transform().position();
    Text& flying = flyTextTemplate(object());
    flying.setText(word);
    flying.transform().setPosition(begin);
    flying.transform().setScale(1);
    moveAlong(flying.object(), {CUtils::GetMiddlePoint(begin, end, 0.4f), end}, 0.23f).onComplete([this] {
        OnTextMoveToComplete();
    });
    scaleTo(flying.object(), 0.4f, 0.23f).ease(Ease::OutExpo);
    flyTexts.emplace_back(flying);
}

void CRHExtraWord::OnTextMoveToComplete()
{
    UpdateUI();
    if (!lightOpenEffect->active()) {
        lightEffect->setActive(true);
        rotateBy(*lightEffect, -60, 0.2f).onComplete([this] { lightEffect->setActive(false); });
    }
    DoExtraWordAddedAnimation();
    if (flyTexts.empty()) return;
    const Ref<Text> landed = flyTexts.front();
    flyTexts.pop_front();
    if (landed) opacityTo(*landed, 0, 0.15f).realTime().onComplete([landed] { landed->object().destroy(); });
}

void CRHExtraWord::resetCounter()
{
    for (const auto& label : {potLabelText, potQtyText}) {
        label->object().setActive(true);
        label->setOpacity(label == potLabelText ? 1 : 0);
    }
    potQtyText->transform().setScale(1);
}

void CRHExtraWord::DoExtraWordAddedAnimation()
{
    currentExtraWordAddCount = extraWordAddedSeq.playing() ? currentExtraWordAddCount + 1 : 1;
    extraWordAddedSeq.stop();
    resetCounter();
    potQtyText->setText(formatText("+{0}", currentExtraWordAddCount));
    Sequence count(*this);
    count.at(0, [this] { extraWordParticles->play(); })
        .insert(0, opacityTo(*potLabelText, 0, 0.18f))
        .insert(0.27f, opacityTo(*potQtyText, 1, 0.27f))
        .insert(0.36f, scaleTo(potQtyText->object(), {1.55f, 1.55f, 1}, 0.18f))
        .insert(1.02f, opacityTo(*potLabelText, 1, 0.28f))
        .insert(1.02f, opacityTo(*potQtyText, 0, 0.09f));
    count.onComplete([this] {
        resetCounter();
        currentExtraWordAddCount = 0;
    });
    extraWordAddedSeq = count;
}
