/*
 * Ties an amount's members to the JSON names they are read by.
 */
#include "player/economy/consumable_amount.h"

void ConsumableAmountPair::fields(FieldList<ConsumableAmountPair>& field)
{
    field("Key", &ConsumableAmountPair::Key);
    field("Value", &ConsumableAmountPair::Value);
    field("Scale", &ConsumableAmountPair::Scale);
    field("ReceiptType", &ConsumableAmountPair::ReceiptType);
}
