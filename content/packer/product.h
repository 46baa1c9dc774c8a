#pragma once
#include "source.h"

// A file that can be made, and is made only if the cache does not have it yet.
struct Recipe {
    std::string ingredients; // all that decides the file's bytes; it begins with a number to raise when the way of making changes
    std::function<void(const fs::path&)> make;

    static Recipe of(std::string bytes);
    // Where the file lies in the cache, made now if need be.
    fs::path file() const;
};

// A file of the game: `path` is below "assets/", with "app:" in front if it is installed.
struct Product {
    std::string path;
    std::string where;
    Recipe recipe;
    std::vector<std::string> bones{}; // of a scene: what can be tapped in it
};
using Products = std::vector<Product>;

// The path that places.txt gives for this name; empty for what is not published.
std::string placeNamed(const std::string& name);

// Makes the products, and tells of those that would get in each other's way on a device.
void checkLayout(const Products&);

// Makes the products and lays them out below `folder` as app/, server/ and storage/. What is no longer among them is removed.
void publish(const Products&, const fs::path& folder);

// Waits until no other packer works in the cache: it would be making the same files.
void lockCache();

std::string digest(std::string_view);
