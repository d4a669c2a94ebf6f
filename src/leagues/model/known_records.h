#pragma once

#include "core/storage/encodable_model.h"

#include <algorithm>
#include <memory>
#include <vector>

// A cache of clubs or members by their ids, in the order in which they first came. One that comes again is
// merged into the record that is there, so that whoever holds it sees the news.
template <class Record> class KnownRecords {
public:
    using RecordRef = std::shared_ptr<Record>;

    RecordRef find(int id) const
    {
        const auto found = place(id);
        return found == all.end() ? nullptr : *found;
    }
    RecordRef put(const RecordRef& record)
    {
        const auto found = place(record->ServerId);
        if (found == all.end()) return all.emplace_back(record);
        if (*found != record) (*found)->Merge(*record);
        return *found;
    }
    void remove(int id)
    {
        std::erase_if(all, [id](const RecordRef& each) { return each->ServerId == id; });
    }
    void clear() { all.clear(); }
    bool has(int id) const { return place(id) != all.end(); }
    int size() const { return static_cast<int>(all.size()); }
    const std::vector<RecordRef>& list() const { return all; }

protected:
    // Decodes a list of the server. What has no whole number as its id can't be told from others and is
    // skipped.
    void takeList(const Json& list, EncodableModel::TemplateModel fromModel, const char* idKey = "id",
                  int excludeId = -1)
    {
        for (const Json& item : list.items()) {
            if (item[idKey].kind() != Json::Kind::Integer) {
                logError("A record without a proper id is skipped: " + item.write());
                continue;
            }
            const int id = item[idKey].toInt();
            if (excludeId != -1 && id == excludeId) continue;
            auto record = std::make_shared<Record>();
            record->Decode(item, fromModel);
            record->ServerId = id;
            put(record);
        }
    }

private:
    std::vector<RecordRef> all;
    auto place(int id) const
    {
        return std::find_if(all.begin(), all.end(),
                            [id](const RecordRef& each) { return each->ServerId == id; });
    }
};
