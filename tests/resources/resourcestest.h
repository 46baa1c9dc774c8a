/*
 * Gives the resource tests a storage folder they fill themselves, with raw bytes, plain pictures
 * or small atlases, and a log to count messages in.
 */
#pragma once
#include "tests/support/gametest.h"

// A game whose downloaded files the test makes itself.
class ResourcesTest : public GameTest {
protected:
    void put(const std::string& name, std::string_view bytes) { storage.write("assets/" + name, bytes); }
    // By default a white, opaque square; the top byte of the colour is its alpha.
    void putPicture(const std::string& name, int width = 4, int height = 4, uint32_t argb = 0xFFFFFFFF)
    {
        put(name, engine::encodePng(engine::Bitmap(width, height, argb)));
    }
    // "<stem>.atf" and "<stem>.xml", with one picture.
    void putAtlas(const std::string& stem, const std::string& picture)
    {
        // The bytes are those of a PNG in spite of the extension.
        putPicture(stem + ".atf");
        put(stem + ".xml",
            concat("<TextureAtlas imagePath='", engine::Path(stem).filename().string(), ".atf'><SubTexture name='", picture,
                   "' x='0' y='0' width='2' height='2'/></TextureAtlas>"));
    }

    engine::LogCapture log;
};
