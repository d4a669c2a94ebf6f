/*
 * Moves marked fields between a record and the preferences, and copies others into a JSON
 * dictionary for the server. The field table tells the kind of each field, and the marks give the
 * names to store it under. The record is an untyped pointer, so the table must be the one of its
 * real type. What softSave writes by kind, softLoad checks by kind on the way back.
 */
#include "core/storage/easy_saver.h"

#include "engine/base/log.h"
#include "engine/storage/preferences.h"

// Both forms have their counterpart in softLoad: JSON for collections is parsed there, and other
// text goes to setText. A change here needs one there.
static std::string textOf(const Field& field, const void* record)
{
    return field.kind() == FieldKind::Collection ? field.get(record).write() : field.text(record);
}

void detail::softSave(const FieldTable& fields, const void* record, bool onlyHighPriority)
{
    for (const Field& field : fields) {
        for (const SoftSaved& mark : field.marks<SoftSaved>()) {
            // A save of high priority leaves the entries of other marks as they were, so the
            // preferences can hold newer values beside older ones.
            if (onlyHighPriority && !mark.highPrioritySave) continue;
            if (field.kind() == FieldKind::Whole)
                preferences().setInt(mark.serializedName, field.get(record).toInt());
            else if (field.kind() == FieldKind::Float)
                preferences().setFloat(mark.serializedName, field.get(record).toFloat());
            else
                preferences().setText(mark.serializedName, textOf(field, record));
        }
    }
}

// Reads all soft marks, whatever their priority. With several marks on a field, the last entry
// that can be read wins.
void detail::softLoad(const FieldTable& fields, void* record)
{
    for (const Field& field : fields) {
        for (const SoftSaved& mark : field.marks<SoftSaved>()) {
            const std::string& key = mark.serializedName;
            const auto entry = preferences().all().find(key);
            // Without an entry the field keeps what it holds, so defaults must be in the record
            // before loading.
            if (entry == preferences().all().end()) continue;
            const std::string text = preferences().getText(key);
            // Stays false when the entry's type doesn't suit the field. An int 3 may fill a float
            // field, but a float 2.5 is not put into a whole one, and text is not tried for
            // either. Such a field is skipped with a warning and loading goes on.
            bool read = false;
            if (const int* whole = std::get_if<int>(&entry->second))
                read = (field.kind() == FieldKind::Whole || field.kind() == FieldKind::Float) &&
                       field.set(record, *whole);
            else if (const float* real = std::get_if<float>(&entry->second))
                read = field.kind() == FieldKind::Float && field.set(record, *real);
            else if (field.kind() == FieldKind::Collection)
                read = field.set(record, Json::parse(text).value_or(Json()));
            else if (field.kind() != FieldKind::Whole && field.kind() != FieldKind::Float)
                read = field.setText(record, text);
            if (!read) logWarning("The preference " + key + " holds no value of its kind: " + text);
        }
    }
}

// Values go in as text, numbers too, so whoever reads the dictionary has to parse them. A name
// that is already taken keeps its first value.
void detail::addHardSaves(const FieldTable& fields, const void* record, Json& dictionary)
{
    for (const Field& field : fields) {
        for (const HardSaved& mark : field.marks<HardSaved>()) {
            if (dictionary.contains(mark.serializedName))
                logError("The server record already holds " + mark.serializedName);
            else
                dictionary.set(mark.serializedName, textOf(field, record));
        }
    }
}
