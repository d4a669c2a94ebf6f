/*
 * Shows the golden apples: a counter, the praise for a streak of words, the flight of apples
 * between them, and the same flight for windows that pay apples out. The praise listens to the
 * level's notifications, queues its words and shows them as the swiped word fades. Its apples then
 * fly to the counter, and after a delay PlayParticles() posts OnStarsUpdated, which the counter
 * observes. In windows, the end of the counter's animation also leads to the owner's callback.
 * Themes can replace the particles and the counter, so these are copied from templates.
 */
#include "events/golden_apples/apple_views.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "daily/daily_challenge_manager.h"
#include "engine/draw/canvas.h"
#include "engine/draw/particles.h"
#include "engine/motion/fades.h"
#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "engine/ui/selectable.h"
#include "events/golden_apples/golden_apples_manager.h"
#include "player/player.h"
#include "presentation/coins/coin_texts.h"
#include "presentation/effects/flying_particles.h"
#include "presentation/effects/outline8.h"
#include "presentation/themes/themes_handler.h"
#include "presentation/widgets/my_button.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"

#include <algorithm>

// ----------------------------------------------------------------------------------------------- particles

void GoldenApplesParticles::PlayParticles(Vec3 destinationPosition, int particleCount)
{
    // The flying apples are drawn to this object, so moving it aims the whole flight.
    trailDestination->transform().setPosition(destinationPosition + Vec3(offSetVector.x, offSetVector.y, 0));
    trailParticles->emit(particleCount);
    burstParticles->play();
    // The new balance is announced after the launch, not with it, so that the counter doesn't run
    // ahead of the apples.
    callLater(statViewDelay, [this] { UpdateStatView(); });
}

void GoldenApplesParticles::UpdateStatView()
{
    NotificationCenter::DefaultCenter().PostNotification(this, "OnStarsUpdated");
}

static void buildParticles(SceneObject& root)
{
    auto& flight = root.add<GoldenApplesParticles>();
    flight.trailDestination = addArea(root, "Destination");

    auto& trail = addArea(root, "Apples").add<Particles>();
    trail.takesInput = false;
    trail.playsAtCreation = trail.loops = false;
    // The trail has neither a rate nor a burst: it emits just the number that PlayParticles() asks
    // for.
    trail.rate = 0;
    trail.picture = skin("picture/golden_fruit");
    trail.speed = {200, 700};
    trail.life = {0.5f, 0.75f};
    trail.size = {46, 60};
    // The attraction follows an object, not a fixed point, so one copy can serve changing
    // destinations.
    trail.object().add<ParticlePositionToPoint>().attractionPoint = flight.trailDestination;
    trail.object().get<ParticlePositionToPoint>()->myParticleSystem = trail;
    flight.trailParticles = trail;

    auto& burst = addArea(root, "Burst").add<Particles>();
    burst.takesInput = false;
    burst.playsAtCreation = burst.loops = false;
    burst.rate = 0;
    burst.bursts = {{0, 14}};
    burst.duration = 0.2f;
    burst.picture = skin("fx/spark");
    burst.colors = {Color::fromHex("#ffe58a"), Color::white()};
    burst.speed = {120, 360};
    burst.drag = 2;
    burst.life = {0.3f, 0.6f};
    burst.size = {18, 42};
    burst.alphaOverLife = [](float age) { return 1 - age; };
    flight.burstParticles = burst;
}
static const Template particles{"game/shared/apples/Particles", buildParticles};

// The running theme may have its own.
static const Template& themed(std::string UITheme::*ofTheme, const Template& otherwise)
{
    const auto themes = App::ThemesHandler();
    // The member pointer picks which of the theme's template names to look up. Without a themes
    // handler, or without a template of that name, the common one is used.
    const Template* own = themes ? Template::find(themes->CurrentTheme().*ofTheme) : nullptr;
    return own ? *own : otherwise;
}

// ------------------------------------------------------------------------------------------------- counter

void GoldenApplesStatView::onCreate()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnStarsUpdated");
    touchArea->clicked.add(*this, &GoldenApplesStatView::OnTouchAreaClicked);
}

bool GoldenApplesStatView::Interactable() const { return touchArea->interactable(); }
void GoldenApplesStatView::setInteractable(bool interactable) { touchArea->setInteractable(interactable); }

void GoldenApplesStatView::OnTouchAreaClicked() { showWindow<LVGoldenApplesInfoPopup>(); }

void GoldenApplesStatView::UpdateBalance(bool instantly)
{
    const int apples = App::Player()->stars();
    // The instant way plays no punch and so never leads to OnAnimateComplete; whoever waits for
    // that needs the animated way.
    if (instantly) {
        text->Set(apples);
        return;
    }
    text->CountUp(apples, countUpTime);
    // A change during a punch is counted instead of starting another over it. Three quick updates
    // give one punch and loops = 2, so the icon punches three times in a row.
    if (punchSequence.playing())
        loops++;
    else
        punch();
}

void GoldenApplesStatView::punch()
{
    punchSequence = punchScale(*appleIcon, {0.15f, 0.15f, 0}, 0.35f, 1, 1);
    punchSequence.onComplete([this] { PlayAnotherPunchTween(); });
}

void GoldenApplesStatView::PlayAnotherPunchTween()
{
    // OnAnimateComplete is called once, after the last punch owed, however many updates came in
    // between.
    if (loops > 0) {
        loops--;
        punch();
    } else if (OnAnimateComplete) {
        OnAnimateComplete();
    }
}

static GoldenApplesStatView& dressCounter(SceneObject& plate)
{
    plate.setName("Golden Apples");
    auto& view = plate.add<GoldenApplesStatView>();
    auto& button = plate.add<Button>();
    // The plate keeps its look when touched or disabled.
    button.transition = Selectable::Transition::None;
    plate.add<MyButton>();
    view.touchArea = button;
    Image& apple = addPicture(plate, "picture/golden_fruit", {leftEdge, {10, 4}, {66, 72}});
    apple.takesInput = false;
    view.appleIcon = apple.object();
    auto& amount = plate.add<TweenCoinsText>();
    amount.coinText = addWords(plate, "0", 44, Color::white(), {rightEdge, {-12, 0}, {90, 70}});
    amount.disableAfterTween = false;
    view.text = amount;
    return view;
}

GoldenApplesStatView& addAppleCounter(SceneObject& parent, Place place)
{
    return dressCounter(addPicture(parent, "panel/plate", place).object());
}
static const Template counter{"game/shared/apples/StatView", [](SceneObject& root) {
                                  root.transform().setSize({200, 84});
                                  root.add<Image>().setPicture(skin("panel/plate"));
                                  dressCounter(root);
                              }};

// -------------------------------------------------------------------------------------------------- praise

const Template& GoldenApplesFeedbackWord::AppleParticleSystemPrefab()
{
    return themed(&UITheme::goldCurrencyParticleSystem, particles);
}

void GoldenApplesFeedbackWord::InitMonoSingleton()
{
    // These names have to agree with those in receivers(), which ties each to its method.
    for (const char* name :
         {"OnValidWordHinted", "OnValidWordSubmitted", "OnDragBegin", "OnFadeOutBegin", "OnFadeOutComplete"})
        NotificationCenter::DefaultCenter().AddObserver(*this, name);
    // The copy hangs below the spawn point, so the apples start at the praise's own apple.
    appleParticle =
        AppleParticleSystemPrefab().copy(particleSpawnTransform.get()).get<GoldenApplesParticles>();
    canvasGroup->setAlpha(0);
}

void GoldenApplesFeedbackWord::onFirstFrame()
{
    // Looked up on the first frame because the counter may be created after the praise. Without a
    // counter there is no destination, and the praise appears without flying apples.
    if (auto* view = findObject<GoldenApplesStatView>()) particleDestinationTransform = view->AppleIcon();
}

void GoldenApplesFeedbackWord::receivers(Receivers& on)
{
    on("OnValidWordHinted", &GoldenApplesFeedbackWord::OnValidWordHinted);
    on("OnValidWordSubmitted", &GoldenApplesFeedbackWord::OnValidWordSubmitted);
    on("OnDragBegin", &GoldenApplesFeedbackWord::OnDragBegin);
    on("OnFadeOutBegin", &GoldenApplesFeedbackWord::OnFadeOutBegin);
    on("OnFadeOutComplete", &GoldenApplesFeedbackWord::OnFadeOutComplete);
}

void GoldenApplesFeedbackWord::OnValidWordSubmitted()
{
    if (!GoldenApplesManager::Instance()) return logError("GoldenApplesManager doesn't exist");
    // The manager must have counted this word already. A streak of 1 earns no praise; it starts
    // with the second word.
    const int streak = GoldenApplesManager::streak;
    if (streak < 2) return;
    wordQueue.push_back(GoldenApplesManager::praiseFor(streak));
    // Both queues grow and shrink together, so that the front word always belongs to the front
    // number.
    applesnumQueue.push_back(GoldenApplesManager::multiplied(GoldenApplesManager::applesFor(streak)));
}

// No swiped word fades out that would bring it.
void GoldenApplesFeedbackWord::OnValidWordHinted()
{
    // The three steps run at once here. OnFadeOutComplete() finds the new praise still invisible
    // and plans no end for it, hence the separate FadeOut() after 2 seconds. With a streak below 2
    // nothing new is queued.
    OnValidWordSubmitted();
    OnFadeOutBegin();
    OnFadeOutComplete();
    callLater(2, [this] { FadeOut(); });
}

void GoldenApplesFeedbackWord::OnFadeOutBegin()
{
    if (!wordQueue.empty()) callLater(FadeInDelay, [this] { FadeIn(); });
}

void GoldenApplesFeedbackWord::OnFadeOutComplete()
{
    // Only a praise that can be seen needs to be taken away.
    if (canvasGroup->alpha() != 0) callLater(FadeOutDelay, [this] { FadeOut(); });
}

void GoldenApplesFeedbackWord::OnDragBegin()
{
    // The fade is stopped first, or it would go on changing the alpha that is set here.
    fade.stop();
    canvasGroup->setAlpha(0);
}

void GoldenApplesFeedbackWord::FadeIn()
{
    // The call comes after a delay, and an earlier one may have emptied the queues by then;
    // UpdateText() takes from both without looking.
    if (wordQueue.empty() || applesnumQueue.empty()) return;
    UpdateText();
    SceneObject& group = canvasGroup->object();
    // The words grow from 0.8 to full size, slightly overshooting through OutBack, while they fade
    // in.
    group.transform().setScale(0.8f);
    scaleTo(group, 1, FadeInTime).ease(Ease::OutBack);
    // A fade out that is still running would pull against the new one.
    fade.stop();
    fade = fadeTo(*canvasGroup, 1, FadeInTime);
    fade.ease(FadeInEase);
    callLater(FadeInTime, [this] { PlayParticles(); }); // also when the next swipe has taken the praise away
}

void GoldenApplesFeedbackWord::FadeOut()
{
    if (canvasGroup->alpha() == 0) return;
    fade.stop();
    fade = fadeTo(*canvasGroup, 0, FadeOutTime);
    fade.ease(FadeOutEase);
}

void GoldenApplesFeedbackWord::UpdateText()
{
    feedbackWord->setText(wordQueue.front());
    applesToEarn = applesnumQueue.front();
    plusApplesText->setText("+" + toText(applesToEarn));
    wordQueue.pop_front();
    applesnumQueue.pop_front();
}

void GoldenApplesFeedbackWord::PlayParticles()
{
    // As many apples fly as were earned, so a praise of +3 sends three.
    if (appleParticle && particleDestinationTransform)
        appleParticle->PlayParticles(particleDestinationTransform->transform().position(), applesToEarn);
}

static void addOutline(Text& text)
{
    auto& edge = text.object().add<Outline8>();
    edge.effectColor = palette().accentShade;
    edge.effectDistance = {5, 5};
}

// Where the word was that earned it.
static void addPraise(SceneObject& canvas)
{
    SceneObject& place = addArea(canvas, "Golden Apples Praise", {bottom, {0, 915}, {1000, 150}});
    SceneObject& group = addFilling(place, "Group");
    auto& row = group.add<RowLayout>();
    row.align = middle;
    row.spacing = 18;
    row.sizeChildren = true;
    auto& praise = place.add<GoldenApplesFeedbackWord>();
    praise.canvasGroup = group.add<CanvasGroup>();
    // The praise lies over the level and must not catch swipes, even while it is visible.
    praise.canvasGroup->blocksInput = false;
    praise.feedbackWord = addWords(group, "", 88, Color::white(), {middle, {}, {720, 130}});
    praise.plusApplesText = addWords(group, "", 80, Color::fromHex("#ffe27a"), {middle, {}, {130, 120}});
    Image& apple = addPicture(group, "picture/golden_fruit", {middle, {}, {72, 78}});
    apple.takesInput = false;
    apple.object().add<LayoutEntry>().preferred = {72, 78};
    addOutline(*praise.feedbackWord);
    addOutline(*praise.plusApplesText);
    // Placed inside the apple picture, so the flight begins there wherever the row's layout puts
    // it.
    praise.particleSpawnTransform = addArea(apple.object(), "Apples");
}

void addGoldenApples(SceneObject& canvas)
{
    // Its elder sibling hears of a word first, so that the praise finds it counted.
    canvas.add("GoldenApplesManager").add<GoldenApplesManager>();
    addPraise(canvas);
}

// ------------------------------------------------------------------------------------------- other windows

void GoldenCurrencyCollectAnimationInstantiator::Create()
{
    // A second call keeps the counter and particles that exist. Play() and SetStatViewValue() need
    // this to have run.
    if (StatView) return;
    // Without a parent of its own, the counter goes below this object.
    SceneObject& view = themed(&UITheme::goldenCurrencyStatViewTemplate, counter)
                            .copy(statViewParent ? statViewParent.get() : &object());
    StatView = view.get<GoldenApplesStatView>();
    StatView->setInteractable(interactableByDefault);
    // Joins the end of the counter's last punch to the end of the whole animation.
    StatView->OnAnimateComplete = [this] { ConcludeAnimation(); };
    view.setActive(enabledByDefault);
    SceneObject& apples = themed(&UITheme::goldCurrencyParticleSystem, particles).copy(&object());
    flyingParticles = apples.get<GoldenApplesParticles>();
    if (particlesStartPos) apples.transform().setPosition(particlesStartPos->transform().position());
}

void GoldenCurrencyCollectAnimationInstantiator::SetStatViewValue(const Decimal& instantValue)
{
    StatView->text->Set(instantValue);
}

void GoldenCurrencyCollectAnimationInstantiator::Play(const Decimal& fromValue, const Decimal& toValue)
{
    // The counter may have been created hidden, depending on enabledByDefault.
    StatView->object().setActive(true);
    SetStatViewValue(fromValue);
    // The difference is the number of apples: from 40 to 55, fifteen fly. The end value serves
    // only for that, since UpdateBalance() counts to the player's own balance, which should hold
    // the apples by then.
    flyingParticles->PlayParticles(StatView->AppleIcon()->transform().position(),
                                   (toValue - fromValue).toInt());
}

void GoldenCurrencyCollectAnimationInstantiator::ConcludeAnimation()
{
    callLater(delayBeforeAnimationConclusion, [this] {
        // The callback runs while the counter is still visible; hiding it comes last.
        if (OnCompleteCallback) OnCompleteCallback();
        if (disableOnComplete) StatView->object().setActive(false);
    });
}

static void build(SceneObject& window, LVGoldenApplesInfoPopup&)
{
    // The title depends on the edition that runs, whereas the two paragraphs have fixed text keys.
    Card card = addWindowCard(window, App::getBehavior().metaGameBehavior().GetGoldenAppleNameForGameUpper());
    addPicture(card, "picture/golden_fruit", {middle, {}, {210, 226}});
    addParagraph(card,
                 {"golden_apples_info_1",
                  "Find words without a mistake to build a streak. The longer it gets, the more you earn."},
                 46);
    addParagraph(card, {"golden_apples_info_2", "Each extra word earns one more at the end of the level."},
                 46);
}
static const WindowTemplate<LVGoldenApplesInfoPopup> information{build, [](LVGoldenApplesInfoPopup&) {}};
