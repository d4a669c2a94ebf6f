#pragma once

#include "engine/base/json/fields.h"

#include <string>

// Marks in the field table of a record that say where a member is saved. It may have several of each.
//     field("credits", &Player::credits, SoftSaved{"player_credits", true}, HardSaved{"credits"});
struct SoftSaved { // in the preference store
    std::string serializedName;
    bool highPrioritySave = false; // also by the light save
};
// A mark in a field table: the member is sent to the game server, under this name.
struct HardSaved { // in what the game server gets
    std::string serializedName;
};
// A mark in a field table that only calls a member saveable. Nothing in the game uses it.
struct SaveableAttribute {}; // says nothing about where: no saver reads it

namespace detail {
void softSave(const FieldTable& fields, const void* record, bool onlyHighPriority);
void softLoad(const FieldTable& fields, void* record);
void addHardSaves(const FieldTable& fields, const void* record, Json& dictionary);
}

// Saves all marked members of a record. Integers and floats are kept as such, lists and maps as JSON,
// everything else as its own text. When to load and when to flush is the record's own business.
template <class T> class EasySaver {
public:
    explicit EasySaver(const T& incInstance) : instance(incInstance) {}

    void SoftSaveFull() const { detail::softSave(fieldsOf<T>(), &instance, false); }
    void SoftSaveLite() const { detail::softSave(fieldsOf<T>(), &instance, true); }
    void AddHardSavesToDictionary(Json& refdic) const
    {
        detail::addHardSaves(fieldsOf<T>(), &instance, refdic);
    }

    // Nothing in the game uses this.
    static Json GetMemberValue(const Field& memberInfo, const T& instance)
    {
        return memberInfo.get(&instance);
    }

private:
    const T& instance;
};

// Reads all soft-saved members back. What is missing or damaged keeps its value.
template <class T> void loadSoftSaved(T& record) { detail::softLoad(fieldsOf<T>(), &record); }
