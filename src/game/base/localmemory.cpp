/*
 * Reads, merges and removes small records in the engine's store, where a handle contributes only
 * its key.
 */
#include "game/base/localmemory.h"
#include "engine/system/records.h"

using engine::Records;

const Json& LocalRecord::load() const { return Records::getInstance().load(key_); }

bool LocalRecord::save(const Json& fields) const
{
    // Works on a copy, since `load` returns a constant reference. Saving {"b": 2} over {"a": 1}
    // writes both fields.
    Json merged = load();
    if (fields.is_object()) merged.update(fields);
    return Records::getInstance().save(key_, std::move(merged));
}

void LocalRecord::reset() const { Records::getInstance().remove(key_); }

namespace LocalMemory {

void resetGameUserData()
{
    for (const char* key : {KEY_INVITE, KEY_RECALL_CHAPTERNUMBER, KEY_NEW_CHAPTER, KEY_CHAPTER_LEVEL, KEY_PUSH, KEY_LASTCHAPTER})
        LocalRecord(key).reset();
}

std::string getToken() { return json::text(LocalRecord(KEY_PUSH).load(), KEY_PUSH); }
void saveToken(const std::string& token) { LocalRecord(KEY_PUSH).save({{KEY_PUSH, token}}); }

} // namespace LocalMemory
