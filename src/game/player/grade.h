#pragma once
#include "engine/core/strings.h"
#include "game/base/constants.h"

// "C", "B", "A", "S", "SS" or "SSS". What is no grade counts as the lowest.
inline std::string gradeName(int grade)
{
    constexpr const char* names[] = {"C", "B", "A", "S", "SS", "SSS"};
    return names[grade >= CharInfo::C_GRADE && grade <= CharInfo::SSS_GRADE ? grade : CharInfo::C_GRADE];
}

// "c" to "sss": how the names of a grade's pictures end.
inline std::string gradeLetter(int grade) { return engine::lowerCase(gradeName(grade)); }

// Whether cards and items of that grade sparkle.
inline bool hasGradeEffect(int grade) { return grade >= CharInfo::S_GRADE && grade <= CharInfo::SSS_GRADE; }
