#pragma once
#include "game/resources/pictures.h"

// The label of the main character, 240 x 44.
struct ParticipationPanel : Image {
    ParticipationPanel() : Image(::texture("kr_txt_play_character")) { }
};
