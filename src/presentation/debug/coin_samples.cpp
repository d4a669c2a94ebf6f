// The pile of coins that a reward sends to the counter, in the gallery.
#include "engine/scene/template.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/card.h"
#include "presentation/kit/scenery.h"

static void buildReward(SceneObject& root)
{
    root.transform().fillParent();
    addScenery(root);
    Card card = addCard(root, "Reward");
    addParagraph(card, "These coins are yours.");
    addGap(card, 340);
    addButton(card, "Collect");
    // It sits on the root itself, not on the card, because playReward looks it up on the copy.
    root.add<GridCoinCollectAnimationInstantiator>();
}

static void playReward(SceneObject& copy)
{
    auto* coins = copy.get<GridCoinCollectAnimationInstantiator>();
    // The delay of 0 leaves Play to a scheduled call instead of running it within playReward; the
    // lambda keeps a plain pointer to the component.
    coins->callLater(0, [coins] { coins->Play(1240, 1500); });
}

static const Template reward{"game/shared/coins/Reward", buildReward, playReward};
