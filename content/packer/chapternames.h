#pragma once
#include "sounds.h"
#include "tables.h"

#include <set>

// All that the rules of one chapter may name, by kind: "SCENE", "OBJECT", "TOOL"...
class ChapterNames {
public:
    // `where` is blamed for what is wrong with the chapter itself, such as a scene without a skeleton.
    ChapterNames(const std::string& key, const std::string& where, const TableFiles&, const Sounds&, const Products&);

    // Refuses a name that the chapter lacks, and suggests one that looks like it.
    void require(const std::string& kind, const std::string& name) const;

private:
    void readScenes(const Sheet&, const Products&);
    void readDialogue(const TableFiles&);

    std::string key_, where_;
    std::string folder_; // below which its scenes and films are listed: the key without the level
    std::map<std::string, std::set<std::string>> names_;
};
