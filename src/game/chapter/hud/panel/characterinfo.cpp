/*
 * Lays the panel out once, in the constructor, from fixed boxes; later calls change only single
 * parts. The gauge and the lamps are objects of their own, to which the panel passes calls on. The
 * lamps are made here but not added to the panel, yet their place and width decide where the buffs
 * begin.
 */
#include "game/chapter/hud/panel/characterinfo.h"
#include "game/cards/chardisplays.h"
#include "game/chapter/hud/overlay.h"
#include "game/chapter/hud/skills/bufficon_skill.h"
#include "game/chapter/rules/investigator.h"
#include "game/guide/texts.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"
#include "game/ui/bufficon_effect.h"
#include "game/ui/look.h"

namespace {

constexpr ButtonText Bag{73};
constexpr Rect Panel{0, 0, 351, CharacterInfo::Height}, Portrait{19, 17, 107, 107}, SceneNameBox{138, 14, 196, 36};
constexpr Rect BagIcon{137, 76, 32, 32}, BagLabelBox{174, 76, 88, 32}, ToolFrame{266, 58, 68, 68};
constexpr Point GaugePlace{19, 138};
constexpr double ToolInset = 8;
constexpr double LampsX = 134, LampGap = 3, BuffsGap = 17, BuffGap = 7;
constexpr size_t BuffsInRow = 5;
constexpr const char* LampPictures[] = {"icon_clue", "icon_sense", "icon_conversation"};
const TextStyle SceneName{.size = 24, .colour = Palette::Cream, .align = Align::Left};
const TextStyle BagLabel{.size = 22, .colour = Palette::Text, .align = Align::Left};

// Gives the index by the digit, so "2" gives 2, the third lamp. Comparing the whole string first
// keeps "" and "10" from being read as an index; they give nothing, which getLamp takes as off and
// light ignores.
std::optional<size_t> lampOf(const std::string& code)
{
    if (code != "0" && code != "1" && code != "2") return {};
    return code[0] - '0';
}

int actionPoints()
{
    const Card& character = player().equipCharData;
    return character ? character->getTotalChapterStat(StatInfo::ACTION) : 0;
}

// The head of the card's picture.
Ref<Container> portraitOf(const CharData& character)
{
    const auto window = at(Portrait.x, Portrait.y, make<Container>());
    window->clip = Rect{0, 0, Portrait.width, Portrait.height};
    window->add(scaledToWidth(Portrait.width, make<CharSmallImage>(character.charInfo())));
    return window;
}

} // namespace

CharacterInfoLamps::CharacterInfoLamps()
{
    double left = 0;
    for (size_t i = 0; i < lamps_.size(); ++i) {
        lamps_[i] = add(at(left, 0, image(LampPictures[i])));
        left += lamps_[i]->width() + LampGap;
    }
}

bool CharacterInfoLamps::getLamp(const std::string& code) const
{
    const auto lamp = lampOf(code);
    return lamp && lit_[*lamp];
}

void CharacterInfoLamps::light(const std::string& code, bool on)
{
    const auto lamp = lampOf(code);
    if (!lamp) return;
    lit_[*lamp] = on;
    lamps_[*lamp]->texture = texture(concat(LampPictures[*lamp], on ? "_on" : ""));
}

CharacterInfo::CharacterInfo() : atProgress(make<AtProgress>(actionPoints())), lamps(at(LampsX, 0, make<CharacterInfoLamps>()))
{
    add(touchArea(Panel.width, Panel.height));
    add(at(Panel, image("bg_character_info")));
    if (const Card& character = player().equipCharData) add(portraitOf(*character));
    sceneName_ = add(at(SceneNameBox, make<Text>(SceneName)));
    add(at(BagIcon, image("icon_clue")));
    add(at(BagLabelBox, make<Text>(BagLabel, Bag())));
    add(at(ToolFrame, image("use_item_bg")));
    add(at(GaugePlace, atProgress));
    // The buffs begin 17 past the right edge of the lamps, so the lamps must have been built and
    // placed before this line.
    buffs_ = add(at(lamps->x + lamps->width() + BuffsGap, 0, make<Container>()));
    onTap(*this, {this, [this] { tapped.emit(); }});
}

void CharacterInfo::tool(const std::string& code)
{
    // The old picture goes first, so a code without a texture also empties the slot.
    removeTool();
    if (!hasTexture(code)) return;
    tool_ = scaledToWidth(ToolFrame.width - 2 * ToolInset, untouchable(image(code)));
    // Inserted at the gauge's index, the tool lies above its frame and below the gauge, however
    // often it changes.
    addAt(indexOf(atProgress.get()), at(ToolFrame.x + ToolInset, ToolFrame.y + ToolInset, tool_));
}

void CharacterInfo::showBuffs(const std::vector<BuffModel>& buffs)
{
    buffs_->removeChildren();
    for (size_t i = 0; i < buffs.size(); ++i) {
        // Five in a row: index 6 gets column 1 and row 1, so x = 52 + 7 = 59 and y = 52.
        const Point place{double(i % BuffsInRow) * (BuffIcon_skill::Side + BuffGap), double(i / BuffsInRow) * BuffIcon_skill::Side};
        buffs_->add(at(place, make<BuffIcon_skill>(buffs[i].skillCode, buffs[i].count)));
    }
}

void CharacterInfo::addSkillEffect(int skillCode, Callback<> done)
{
    // The effect is a child of the panel, so the negative offset cancels the panel's own place and
    // puts it at the parent's origin.
    const auto effect = add(at(-x, -y, make<BuffIcon_effect>()));
    const auto played = [this, effect = effect.get(), done] {
        // The count falls before done runs, so a caller that asks isBuffIconEffectPlay from there
        // no longer finds this effect counted.
        --effects_;
        effect->remove();
        done();
    };
    ++effects_;
    effect->play(skillCode, {this, played});
}
