#pragma once
#include "game/base/display.h"
#include "game/player/charinfodata.h"

// A character at full length, 484 x 720. The picture is fetched when it is asked for, and until then this has no size.
// `done` always comes later, also if there is no such picture, unless this was removed meanwhile.
class CharBigImage : public Image {
public:
    explicit CharBigImage(const CharInfoData&, Callback<> done = {});
    void setData(const CharInfoData&, Callback<> done = {}); // the former picture stays until the new one is there

private:
    std::string wanted_;
};

// The same before a battle, where the owner stretches the character's grade label behind it.
class CharBigImage_PVP_VS : public CharBigImage {
public:
    CharBigImage_PVP_VS(const CharInfoData&, Callback<> done);
    const Ref<Image>& getBg2() const { return gradeLabel_; } // for the owner to place; it ends with the picture
    void remove() override;

private:
    const Ref<Image> gradeLabel_;
};
