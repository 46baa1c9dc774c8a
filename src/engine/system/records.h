#pragma once
#include "engine/core/json.h"
#include "engine/system/files.h"
#include <map>

namespace engine {

// Small pieces of state that outlive the run: sets of named fields, nested at will, under keys that may be any text.
// Each is a file of its own in the storage folder, which only the user can read.
class Records : public Service<Records> {
public:
    // Always an object: an empty one for a record that was never saved or is damaged. The reference lasts, and follows later saves.
    const Json& load(const std::string& key);
    // Replaces the record, all or nothing. False if the disk refused; the new fields then hold for this run only.
    bool save(const std::string& key, Json fields);
    bool remove(const std::string& key);

private:
    Path fileOf(const std::string& key) const;

    Path folder_ = Files::getInstance().storage / "records";
    std::map<std::string, Json> known_;
};

} // namespace engine
