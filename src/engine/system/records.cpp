/*
 * Keeps records in a map backed by JSON files named by the MD5 of their keys; only a load of a key
 * that the map lacks reads the file.
 */
#include "engine/system/records.h"
#include "engine/core/log.h"
#include "engine/system/crypto.h"

namespace engine {

// Keys come from servers too, so none of their characters may reach a path.
Path Records::fileOf(const std::string& key) const { return folder_ / (md5Hex(key) + ".json"); }

const Json& Records::load(const std::string& key)
{
    // Entered even without a usable file, so a damaged one is tried only once.
    const auto [record, isNew] = known_.try_emplace(key, Json::object());
    if (isNew && fileExists(fileOf(key))) {
        if (Json fields = json::parse(readFile(fileOf(key)).value_or("")); fields.is_object())
            record->second = std::move(fields);
        else
            logWarning("Records", "the record \"", key, "\" is damaged and starts empty");
    }
    return record->second;
}

bool Records::save(const std::string& key, Json fields)
{
    const Json& record = known_[key] = fields.is_object() ? std::move(fields) : Json::object();
    return writeFile(fileOf(key), json::write(record), Readers::OwnerOnly);
}

bool Records::remove(const std::string& key)
{
    // Emptied rather than erased: references from load stay valid, and a file that will not go is
    // not read again.
    known_[key] = Json::object();
    if (removeFile(fileOf(key))) return true;
    logError("Records", "cannot remove the record \"", key, "\"");
    return false;
}

} // namespace engine
