/*
 * Names the choices of the sort drop-downs; a name's place in its list has to match the S_ or T_
 * number it stands for.
 */
#include "game/player/sortmanager.h"
#include "game/guide/texts.h"

constexpr MenuText ActionName{0}, InsightName{1}, SenseName{2}, SpeechName{3}, ByRecent{64}, ByGrade{65}, ByLevel{66}, HighestFirst{67},
    LowestFirst{68};

std::vector<std::string> SortManager::nameList(int dropDown)
{
    if (dropDown == SK_ORDER) return {HighestFirst(), LowestFirst()};
    return {ByRecent(), ByGrade(), ByLevel(), ActionName(), InsightName(), SenseName(), SpeechName()};
}
