#pragma once

namespace Oakumbry {

// The kinds of pets. Keep their order: saved shelters hold their numbers, and the shelter lists them by it.
enum class OakumbryType {
    Golden,
    Frenchie,
    Yorkie,
    Persian,
    Coon,
    Siamese,
    Goldfish,
    Parakeet,
    Bunny,
    Hamster,
    Mouse,
    Turtle,
    Husky,
    Corgie,
    Ragdoll,
    Bengal,
    Cockatiel,
    Koi,
    GuineaPig,
    Chinchilla,
    Iguana,
    Gecko,
    ShibaInu,
    Komondor,
    Sphynx,
    Ferret,
    MiniPig,
    AfricanGrey,
    Squirrel,
    Hedgehog,
    Frog,
    Boa,
    RedFox,
    Macaw,
    Pony,
    GlassTreeFrog,
    COUNT
};

// How often a pet comes, and how soon it loses its patience.
enum class OakumbryRarity { Common, Uncommon, Rare, UltraRare };

} // namespace Oakumbry
