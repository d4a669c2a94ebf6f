/*
 * Writes the marked fields of a record, found through its field table, either to the preferences
 * or into a JSON dictionary for the server. A field may carry several marks, and its value is
 * written once for each under that mark's serializedName.
 */
#include "core/easy_saver.h"

#include "engine/base/log.h"
#include "engine/storage/preferences.h"

static std::string textOf(const Field& field, const void* record)
{
    return field.kind() == FieldKind::Collection ? field.get(record).write() : field.text(record);
}

void detail::softSave(const FieldTable& fields, const void* record, bool onlyHighPriority)
{
    for (const Field& field : fields) {
        for (const SoftSaved& mark : field.marks<SoftSaved>()) {
            if (onlyHighPriority && !mark.highPrioritySave)
                continue;
            // Whole numbers and floats get entries of their own type; other kinds are stored as
            // text, collections among them as JSON.
            if (field.kind() == FieldKind::Whole)
                preferences().setInt(mark.serializedName, field.get(record).toInt());
            else if (field.kind() == FieldKind::Float)
                preferences().setFloat(mark.serializedName, field.get(record).toFloat());
            else
                preferences().setText(mark.serializedName, textOf(field, record));
        }
    }
}

void detail::addHardSaves(const FieldTable& fields, const void* record, Json& dictionary)
{
    for (const Field& field : fields) {
        for (const HardSaved& mark : field.marks<HardSaved>()) {
            // The entry that came first stays, so the order in which records are added decides
            // which one keeps a shared name.
            if (dictionary.contains(mark.serializedName))
                logError("The server record already holds " + mark.serializedName);
            else
                dictionary.set(mark.serializedName, textOf(field, record));
        }
    }
}
