/*
 * Lays out a level of the two-emoji minigame and moves letters between the tiles to choose from
 * and the blocks of the phrase. StartLevel builds the blocks, shuffles the tiles and decides
 * whether the tutorial runs. After that, taps on blocks go to the manager, and the screen carries
 * out the moves: a placed letter hides its tile, and a returned one finds a hidden tile again by
 * its letter. A block's index is also its position in the answer without spaces, and the whole
 * exchange rests on that.
 */
#include "minigames/two_emojis/screen.h"

#include "core/util/plugin_extension.h"
#include "core/util/random_set.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/motion/fades.h"
#include "engine/ui/layout.h"
#include "minigames/framework/emoji/emoji_art.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "minigames/two_emojis/manager.h"
#include "minigames/two_emojis/tutorial.h"

#include <algorithm>

static Ref<Vudi2ZivodiManager> rules() { return Vudi2ZivodiManager::Instance(); }

// --------------------------------------------------------------------------------------------------- tiles

void Vudi2ZivodiItem::SetUp(const std::string& newLetter)
{
    letter = newLetter;
    look.letter->setText(letter);
    // Lets a tile that a hint took in the last level be given back again in this one. isHidden is
    // left alone, as StartLevel calls Show itself.
    isHinted = false;
}

void Vudi2ZivodiItem::Hide()
{
    isHidden = true;
    // Only the face goes: the tile's own object stays active and keeps its place for Show.
    look.face->object().setActive(false);
    button->setInteractable(false);
}

void Vudi2ZivodiItem::Show()
{
    isHidden = false;
    Unhighlight();
    look.face->object().setActive(true);
    look.letter->setText(letter);
    button->setInteractable(true);
}

// isHinted keeps tileFor from giving this tile back, so the letter stays spent until SetUp.
void Vudi2ZivodiItem::Hinted()
{
    Hide();
    isHinted = true;
}

std::string Vudi2ZivodiItem::ToString() const { return formatText("J2E Item: {0}", letter); }

void Vudi2ZivodiAnswer::Fill(const std::string& newLetter, float fontSize)
{
    letter = newLetter;
    text->setBestFit(false);
    text->setFontSize(fontSize);
    text->setText(letter);
    image->setPicture(skin("tile/letter"));
    popIn(object());
}

void Vudi2ZivodiAnswer::Empty()
{
    letter.clear();
    text->setText("");
    image->setPicture(skin("tile/empty"));
}

std::string Vudi2ZivodiAnswer::ToString() const
{
    return formatText("J2E Answer: {0}, index {1}", letter, index);
}

// --------------------------------------------------------------------------------------------------- level

void Vudi2ZivodiUIController::Initialize()
{
    if (std::exchange(init, true)) return;
    EmojiManagerMinigames::Instance()->BuildEmojiLookup();
}

void Vudi2ZivodiUIController::onFirstFrame()
{
    hintButton->clicked.add(*this, &Vudi2ZivodiUIController::OnClick_Hint);
    quitButton->clicked.add(*this, [this] {
        pauseCanvas->setActive(false);
        giveUpMinigame();
    });
    resumeButton->clicked.add(*this, [this] { pauseCanvas->setActive(false); });
    if (const auto host = MinigameManager::Instance())
        host->OnPauseClicked.assign(*this, [this] { OnClick_Pause(); });
}

// Not while an answer is judged: its window would come on top of the one that quitting opens.
void Vudi2ZivodiUIController::OnClick_Pause()
{
    if (!judged) pauseCanvas->setActive(true);
}

void Vudi2ZivodiUIController::StartLevel(const J2ELevel& currentLevel)
{
    Initialize();
    pauseCanvas->setActive(false);
    refreshMinigameBar();
    answer = currentLevel.StrippedAnswer();
    rightMark->object().setActive(false);
    wrongMark->object().setActive(false);
    shouldDisable = judged = false;
    // Zero makes FindBestAnswerFontSize measure again, since block widths differ between levels.
    answerLetterFontSize = 0;

    answerBlocks.clear();
    const auto lines = currentLevel.lines();
    // There must be at least one line, as the result of max_element is dereferenced. Both lines
    // are sized by this length, so their blocks come out alike.
    const size_t longest = std::max_element(lines.begin(), lines.end(), [](auto& a, auto& b) {
                               return a.size() < b.size();
                           })->size();
    buildLine(*answerLine1, lines[0], longest);
    answerLine2->setActive(lines.size() > 1);
    // Without a second line the empty string still goes through buildLine, which clears away the
    // blocks of the previous level.
    buildLine(*answerLine2, lines.size() > 1 ? lines[1] : "", longest);
    // One line gives 600 + 70 + 156 = 826, two give 982.
    question->setBoardSize({1000, pictureHeight + 70 + float(lines.size()) * lineHeight});

    const int tiles = J2ELevel::GetNumberOfTilesForLetters(int(answer.size()));
    // A layout for this number must exist and hold that many tiles, because the rolls below index
    // letters.
    for (const auto& [count, layout] : layoutDictionary) layout->setActive(count == tiles);
    letters.clear();
    RandomSet places;
    places.addIntRange(0, tiles - 1);
    for (auto* item : layoutDictionary[tiles]->allBelow<Vudi2ZivodiItem>(true)) letters.push_back(item);
    // Each round shows one tile and relabels another, in whatever order: Show repaints from
    // letter, so a tile relabelled before its turn keeps the new letter. Rolls may not repeat, or
    // some tile would keep a letter of the last level.
    for (size_t i = 0; i < letters.size(); i++) {
        letters[i]->Show();
        popIn(letters[i]->object(), 0.02f * float(i));
        // Letters past the end of lettersSet are random fillers from A to Z: with 12 tiles and a
        // set of 9, the last 3 rounds draw one.
        const char letter = i < currentLevel.lettersSet.size() ? currentLevel.lettersSet[i]
                                                               : char('A' + sharedRandom().range(0, 26));
        letters[size_t(places.roll())]->SetUp(std::string(1, letter));
    }
    emoji1->DisplayEmoji(currentLevel.emojis[0].Name);
    emoji2->DisplayEmoji(currentLevel.emojis[1].Name);
    popIn(emoji1->object(), 0.1f);
    popIn(emoji2->object(), 0.25f);

    const auto lesson = Vudi2ZivodiFTUXManager::Instance();
    // Until the tutorial is completed this is decided anew for each level; it needs a host as well
    // as level 0.
    if (!lesson->checkedFTUX)
        lesson->ftux = rules()->GetPlayerCurrentLevel() == 0 && MinigameManager::Instance();
    if (lesson->ftux) {
        lesson->StartFTUX();
    } else {
        SetLettersInteractable(true);
        lesson->setEnabled(false);
    }
}

// Blocks are as large as the longer line lets them be.
void Vudi2ZivodiUIController::buildLine(SceneObject& line, const std::string& words, size_t longest)
{
    const float gap = 8, width = 1000;
    MethodExtensionForComponentTransform::DestroyChildren(line);
    // With 12 characters a block is (1000 - 88) / 12 = 76 wide; with 5 it would be 193.6 and is
    // held at 140.
    const float size = std::min(140.f, (width - float(longest - 1) * gap) / float(longest));
    const float height = std::min(size * 1.3f, lineHeight - 12); // many narrow places are high ones
    // Centre of the first place, with the line centred on 0: three blocks of 140 span 436, so they
    // stand at -148, 0 and 148.
    float x = -(float(words.size()) * (size + gap) - gap) / 2 + size / 2;
    for (char letter : words) {
        // x moves on before the test for a space, so a space leaves a gap but makes no block and
        // takes no index.
        const float place = std::exchange(x, x + size + gap);
        if (letter == ' ') continue;
        Image& image = addPicture(line, "tile/empty", {middle, {place, 0}, {size, height}});
        Vudi2ZivodiAnswer& block = image.object().add<Vudi2ZivodiAnswer>();
        block.image = image;
        block.text = addWords(image.object(), "", size * 0.68f);
        block.text->setFont("letter");
        block.text->transform().fillParent();
        Button& button = image.object().add<PieceButton>();
        button.transition = Selectable::Transition::None;
        button.clicked.add(*this,
                           [this, answered = Ref<Vudi2ZivodiAnswer>(&block)] { AnswerClicked(*answered); });
        block.button = button;
        block.index = int(answerBlocks.size());
        answerBlocks.push_back(block);
    }
}

float Vudi2ZivodiUIController::FindBestAnswerFontSize()
{
    // Zero means not measured yet. Block 0 speaks for all, as they share one width.
    if (answerLetterFontSize == 0) answerLetterFontSize = answerBlocks[0]->transform().size().x * 0.68f;
    return answerLetterFontSize;
}

// ------------------------------------------------------------------------------------------------- letters

void Vudi2ZivodiUIController::OnLetterBlockClicked(const std::string& letter, int index,
                                                   Vudi2ZivodiItem& item)
{
    playMinigameButtonSound();
    answerBlocks[size_t(index)]->Fill(letter, FindBestAnswerFontSize());
    // The tile has to be hidden before FTUXHighlight looks for the next letter, or the one just
    // placed could be pointed at again.
    item.Hide();
    const auto lesson = Vudi2ZivodiFTUXManager::Instance();
    if (!lesson->ftux) return;
    lesson->ResetFTUXTimer();
    rules()->ftuxIndex++;
    FTUXHighlight();
}

void Vudi2ZivodiUIController::AnswerClicked(Vudi2ZivodiAnswer& block)
{
    playMinigameButtonSound();
    rules()->AnswerClick(block, answerBlocks);
}

// Tiles with the same letter are interchangeable, so the first hidden one will do, whichever was
// tapped. Null if none is waiting.
Vudi2ZivodiItem* Vudi2ZivodiUIController::tileFor(const std::string& letter)
{
    for (const auto& item : letters)
        if (item->letter == letter && item->isHidden && !item->isHinted) return item.get();
    return nullptr;
}

// Empties the blocks from the last down to index: with five blocks and index 2 these are 4, 3 and
// 2. While it runs, shouldDisable turns hint taps away.
Routine Vudi2ZivodiUIController::DelayedReturn(int index)
{
    shouldDisable = true;
    for (int i = int(answerBlocks.size()) - 1; i >= index; i--) {
        const Ref<Vudi2ZivodiAnswer> block = answerBlocks[size_t(i)];
        if (block->isHinted) continue;
        const std::string letter = block->letter;
        block->Empty();
        rules()->ClearCurrentAnswerChar(i);
        Vudi2ZivodiItem* item = letter.empty() ? nullptr : tileFor(letter);
        if (!item) continue;
        item->Show();
        popIn(item->object());
        playMinigameButtonSound();
        co_await seconds(0.05f);
    }
    shouldDisable = false;
}

// Puts in the right letter, spends one tile for it and then clears the blocks without a hint. The
// tile may be one that already lies in another block: with E placed there and a second E still
// visible, the hint can spend the first, and the second stays to be chosen.
void Vudi2ZivodiUIController::Hinted(int index)
{
    Vudi2ZivodiAnswer& block = *answerBlocks[size_t(index)];
    block.Fill(answer.substr(size_t(index), 1), FindBestAnswerFontSize());
    block.image->setPicture(skin("tile/found"));
    block.isHinted = true;
    for (const auto& item : letters)
        if (item->letter == block.letter && !item->isHinted) {
            item->Hinted();
            break;
        }
    startRoutine(DelayedReturn(0));
}

void Vudi2ZivodiUIController::mark(bool correct)
{
    judged = true;
    Image& shown = correct ? *rightMark : *wrongMark;
    shown.object().setActive(true);
    popIn(shown.object());
    SetLettersInteractable(false);
    playMinigameSound(correct ? "Win" : "Lose");
    for (size_t i = 0; correct && i < answerBlocks.size(); i++) {
        answerBlocks[i]->image->setPicture(skin("tile/found"));
        SceneObject& block = answerBlocks[i]->object();
        jumpTo(block, block.transform().localPosition(), 30, 1, 0.3f).delay(0.03f * float(i));
    }
}

// Only the painted text changes; the letter of each block keeps what was put there.
void Vudi2ZivodiUIController::DisplayAnswer()
{
    wrongMark->object().setActive(false);
    for (size_t i = 0; i < answerBlocks.size(); i++) {
        answerBlocks[i]->text->setText(answer.substr(i, 1));
        answerBlocks[i]->image->setPicture(skin("tile/letter"));
    }
}

void Vudi2ZivodiUIController::SetLettersInteractable(bool on)
{
    hintButton->setInteractable(on);
    // A placed tile stays off even when the rest are turned on; Show turns it on again.
    for (const auto& item : letters) item->button->setInteractable(on && !item->isHidden);
    SetAnswersInteractable(on);
}

void Vudi2ZivodiUIController::SetAnswersInteractable(bool on)
{
    for (const auto& block : answerBlocks) block->button->setInteractable(on);
}

void Vudi2ZivodiUIController::OnClick_Hint()
{
    // shouldDisable is tested first, so nothing is paid while letters are still going back.
    if (!shouldDisable && payForHint(TrackerPurchasePoints::MG_Vudi2zivodi_Hint_OOC)) rules()->Hint();
}

// ------------------------------------------------------------------------------------------------ tutorial

SceneObject* Vudi2ZivodiUIController::FTUXNewLetterPosition()
{
    const std::string next = rules()->GetAnswerNextLetter();
    for (const auto& item : letters)
        if (!next.empty() && item->letter == next && !item->isHidden) return &item->object();
    return nullptr;
}

void Vudi2ZivodiUIController::FTUXHighlight()
{
    // The hand goes even if no tile follows; HideHand also starts the count that brings it back.
    Vudi2ZivodiFTUXManager::Instance()->HideHand();
    SceneObject* next = FTUXNewLetterPosition();
    if (!next) return;
    for (const auto& item : letters)
        if (&item->object() == next)
            item->FTUXHighlight();
        else
            item->Unhighlight();
}

void Vudi2ZivodiUIController::FTUXUnhighlight()
{
    for (const auto& item : letters) item->Unhighlight();
}
