// How the test driver plays the platform's store.
#include "engine/base/values/enum_names.h"
#include "engine/device/billing.h"
#include "engine/drive/driver.h"

#include <ostream>

// Changes how the store answers, then prints its books; without words it goes straight to the
// books. Words it can't use, such as end without a product, return the usage text before anything
// is printed.
static std::string billing(const std::vector<std::string>& words, std::ostream& out)
{
    Billing& store = Billing::instance();
    const std::string word = words.empty() ? "" : words[0];
    if (const auto answer = parseEnum<Billing::Answer>(word))
        store.answer = *answer;
    else if (word == "paid")
        store.payPending();
    else if (word == "consume")
        store.canConsume = words.size() < 2 || words[1] != "off";
    else if (word == "end" && words.size() == 2)
        store.end(words[1]);
    else if (!word.empty())
        return "billing takes buy, cancel, fail, pending, paid, consume on|off or end PRODUCT";
    out << store.books();
    return {};
}

static const DriveCommand command{
    "billing",
    "buy|cancel|fail|pending: how purchases go from now on; paid: the pending ones are; "
    "consume on|off; end PRODUCT: a subscription; then what the store has on its books",
    billing};
