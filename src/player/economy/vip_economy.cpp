/*
 * Expands a few fixed levels into full VIP tables with one row for each level, and remembers which
 * package is being previewed. Each table is built at the first call of its function and then kept,
 * so the returned references stay good while the program runs. The previewer stores its own copy
 * of the package before it tells observers, who can then fetch it.
 */
#include "player/economy/vip_economy.h"

#include "core/notification_center.h"
#include "player/economy/purchase_model.h"

#include <cmath>

namespace {

// A level whose numbers are fixed; those between follow a steady curve through them.
struct Mark {
    int level;
    double points, purchase, vip, login, club;
};

// The marks must start at level 0 and rise, or a row's index would no longer be its level.
std::vector<Json> table(const std::vector<Mark>& marks)
{
    std::vector<Json> rows;
    for (size_t i = 0; i < marks.size(); i++) {
        const Mark& from = marks[i];
        // The last mark is its own successor, which the loop below turns into a single row.
        const Mark& to = marks[std::min(i + 1, marks.size() - 1)];
        // A stretch stops before the next mark, which writes its own row: marks 2 and 10 give rows
        // 2 to 9.
        for (int level = from.level; level < std::max(to.level, from.level + 1); level++) {
            const double part =
                to.level > from.level ? double(level - from.level) / (to.level - from.level) : 0;
            // Points grow by a steady factor, everything else in a straight line.
            auto value = [&](double Mark::*member) {
                // Halves are rounded away from zero. Halfway between 15 and 100 club points lies
                // 57.5, which becomes 58.
                return static_cast<int>(std::lround(std::lerp(from.*member, to.*member, part)));
            };
            // In the first table level 6 lies halfway between 2 and 10, so its points are 2350
            // times the root of 56800 / 2350, about 11553. At a mark itself the factor isn't
            // worked out, which matters after 0 points, where it would divide by zero, and before
            // -1. Such neighbours must therefore be adjacent levels.
            const double points =
                part > 0 ? from.points * std::pow(to.points / from.points, part) : from.points;
            rows.push_back(Json::object({{"req_points", static_cast<int>(std::lround(points))},
                                         {"purchase_pct", value(&Mark::purchase)},
                                         {"vip_pct", value(&Mark::vip)},
                                         {"login_pct", value(&Mark::login)},
                                         {"club_points", value(&Mark::club)}}));
        }
    }
    return rows;
}

} // namespace

const std::vector<Json>& VipEconomy::GetVipConfiguration(int version)
{
    static const auto VIPConfig_v01 = table({{0, 0, 0, 0, 0, 0},
                                             {1, 750, 10, 5, 10, 10},
                                             {2, 2350, 20, 10, 20, 15},
                                             {10, 56800, 100, 50, 100, 100},
                                             {24, 2511200, 400, 150, 400, 800}});
    static const auto VIPConfig_v02 = table({{0, 0, 0, 0, 0, 5},
                                             {1, 750, 10, 5, 10, 10},
                                             {2, 2625, 15, 10, 15, 13},
                                             {10, 103163, 55, 50, 55, 40},
                                             {50, 9891061, 255, 250, 255, 480},
                                             {99, 86399531, 500, 495, 500, 968}});
    static const auto VIPConfig_v03 = table({{0, 0, 0, 0, 0, 5},
                                             {1, 175, 5, 5, 10, 10},
                                             {2, 551, 10, 10, 15, 13},
                                             {10, 13767, 30, 50, 55, 40},
                                             {24, 118195, 65, 120, 125, 160},
                                             {50, 1462013, 130, 250, 255, 480},
                                             {99, 245925284, 250, 495, 500, 968},
                                             {100, -1, 250, 500, 500, 1000}});
    // Any version other than 2 and 3 gets the first table. The tables differ in length: the first
    // ends at level 24, the second at 99, the third at 100, so check the size before indexing.
    return version == 2 ? VIPConfig_v02 : version == 3 ? VIPConfig_v03 : VIPConfig_v01;
}

// The version is ignored; there is one table, for levels 0 to 100.
const std::vector<Json>& VipEconomy::GetVipConfigurationDecimal(int)
{
    static const auto VIPConfigDecimal_v03 = [] {
        std::vector<Json> rows;
        for (int level = 0; level <= 100; level++) {
            // Tested from the highest level down, so the first limit reached decides: level 60
            // passes 54 but not 74 and gets 15.
            const double percent = level == 100  ? 25
                                   : level >= 74 ? 20
                                   : level >= 54 ? 15
                                   : level >= 44 ? 12.5
                                   : level >= 34 ? 10
                                   : level >= 24 ? 7.5
                                   : level >= 14 ? 5
                                   : level >= 9  ? 3
                                   : level >= 5  ? 2
                                   : level >= 2  ? 1
                                                 : 0;
            rows.push_back(Json::object({{"cashback_pct", Decimal(percent)}}));
        }
        return rows;
    }();
    return VIPConfigDecimal_v03;
}

static std::optional<PurchaseModel> selectedPack; // a copy: the store's rows come and go

void VipPreviewer::NewPackSelected(const PurchaseModel* pack)
{
    selectedPack = pack ? std::optional(*pack) : std::nullopt;
    // Posted after the copy is stored, so that observers see the new selection. Clearing it with
    // null is announced as well.
    NotificationCenter::DefaultCenter().PostNotification(nullptr, "UpdateVipPreview");
}

// Points into the stored copy, which the next selection overwrites or removes, so don't keep the
// pointer.
const PurchaseModel* VipPreviewer::LastSelectedPack() { return selectedPack ? &*selectedPack : nullptr; }
