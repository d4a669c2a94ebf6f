#pragma once

// What a reward or a purchased package can hold.
enum class Consumable {
    credits = 0,
    powerups = 1,
    keys = 2,
    eggs = 3,
    powerspins = 4,
    coupons = 5,
    bundles = 6,
    special = 7,
    subscription = 8,
    sale = 9,
    special_ticket_01 = 10,
    special_ticket_02 = 11,
};
