#pragma once

#include "core/consumable.h"
#include "engine/base/json/fields.h"
#include "engine/base/values/decimal.h"

enum class ReceiptType { PURCHASE = 0, AWARD = 1, GIFT = 2 };

// An amount of something that a reward or a package holds.
struct ConsumableAmountPair {
    Consumable Key = Consumable::credits;
    Decimal Value;
    int Scale = 1;
    ::ReceiptType ReceiptType = ::ReceiptType::PURCHASE;

    static void fields(FieldList<ConsumableAmountPair>& field);
};
