/*
 * Turns the written scenes into skeletons with their pictures, and into rows of the tables.
 * readScenes reads every scene and sorts its things from back to front; packScenes then adds the
 * scene's row, and skeletonOf adds the objects' rows while it builds the bones. Pictures and bones
 * meet through the digest of a thing's drawing, which drawThings uses as the picture's name and
 * skeletonOf as the slot's image. saveScene takes the same reading and drawing, but paints the
 * result on one canvas.
 */
#include "scenes.h"

#include "canvas.h"
#include "formula.h"
#include "motions.h"
#include "skeletons.h"

#include <algorithm>
#include <optional>

namespace {

using Json = nlohmann::json;

constexpr double smallestThing = 60;
const std::map<std::string, std::string> armatureOfLayer{{"back", "sceneBg"}, {"middle", "scene"}, {"front", "sceneUI"}};
// Shares of a thing's height, measured from its top.
const std::map<std::string, double> heightOfPivot{{"top", 0}, {"middle", .5}, {"bottom", 1}};

struct Box {
    double x, y, width, height;

    // The left and top edges belong to the box, the right and bottom ones do not. A 60x60 thing at
    // 1200, 10 has its middle at 1230, 40, so the pause button holds it.
    bool holdsMiddleOf(Box other) const
    {
        const double across = other.x + other.width / 2 - x, down = other.y + other.height / 2 - y;
        return across >= 0 && across < width && down >= 0 && down < height;
    }
};
constexpr Box stage{0, 0, 1280, 720};
// Places that the game's own buttons cover, in the coordinates of the stage. checkReach refuses a
// touchable thing whose middle lies in one of them.
const std::map<std::string, Box> controls{{"character panel", {0, 0, 365, 200}},
                                          {"hint buttons", {0, 240, 100, 320}},
                                          {"mission button", {0, 585, 150, 135}},
                                          {"move button", {1130, 585, 150, 135}},
                                          {"pause button", {1190, 0, 90, 90}}};

// One line of a scene.
struct Thing {
    enum Kind { Ground, Mask, Scenery, Touchable };

    explicit Thing(const Line&);

    std::string name, where, layer;
    Kind kind;
    Box box;
    // "coarse" is how many units of the stage one pixel of the picture spans, and "pivot" is a
    // share of the height. The cost stays 0 for what cannot be touched.
    double coarse, cost = 0, pivot = .5;
    std::string drawing; // as in a list of pictures, without the name
    std::optional<Motion> idle, click;
};

// Takes its own keys out of the phrase one by one; what is left at the end goes to the template as
// part of the drawing. So a new key of the thing itself must be taken before the drawing is put
// together.
Thing::Thing(const Line& line) : where(line.where)
{
    Phrase phrase(line.text);
    const auto& words = phrase.words;
    // split gives one piece even for an empty text, so a line with the wrong number of words fails
    // the same test as a bad size.
    const auto size = split(words.size() == 5 ? words[2] : "", "x");
    if (size.size() != 2) throw Mistake("a thing is a name, a template, a size like 90x120, its left and its top, then key=value");
    const auto setting = [&](const std::string& key, std::string otherwise) {
        return phrase.settings.contains(key) ? phrase.take(key) : otherwise;
    };

    name = words[0];
    // The name alone decides the kind: a leading "-" makes scenery, and a name other than these
    // can be touched.
    kind = name == "ground" ? Ground : name == "mask" ? Mask : name[0] == '-' ? Scenery : Touchable;
    box = {toNumber(words[3]), toNumber(words[4]), toNumber(size[0]), toNumber(size[1])};
    coarse = phrase.take("coarse", 1);
    layer = setting("layer", kind == Ground ? "back" : "middle");
    if (!armatureOfLayer.contains(layer)) throw Mistake("a layer is back, middle or front");
    if (phrase.settings.contains("idle")) {
        idle.emplace("idle", phrase.take("idle"));
        idle->seconds = phrase.take("seconds", idle->seconds);
        idle->amount = phrase.take("amount", 1);
        idle->phase = phrase.take("phase", 0);
        // Phrased as what is allowed, so that "nan" fails as well.
        if (!(idle->seconds >= .2 && idle->seconds <= 120)) throw Mistake("a motion takes from 0.2 to 120 seconds");
    }
    if (kind == Touchable) {
        // enlist makes bone names with underscores, such as "bg_3" or "mask_middle", and calls the
        // ground "sceneImg"; a touchable thing must not be mistaken for one of these.
        if (name.find('_') != name.npos || name == "bg" || name == "sceneImg") throw Mistake("a thing cannot be called " + name);
        cost = phrase.take("cost", 0);
        click.emplace("click", setting("click", "pulse"));
    }
    // Without a setting, the idle motion chooses the pivot before the click does. A number counts
    // units from the top: pivot=30 on a height of 120 gives .25.
    const std::string point = setting("pivot", idle ? idle->pivot : click ? click->pivot : "middle");
    pivot = heightOfPivot.contains(point) ? heightOfPivot.at(point) : toNumber(point) / box.height;

    // Rounded up so that the picture covers the whole box: 90x120 with coarse=2 is drawn as 45x60,
    // and a width of 91 as 46.
    drawing = words[1] + ' ' + toText(std::ceil(box.width / coarse)) + 'x' + toText(std::ceil(box.height / coarse));
    // The settings come sorted by key, so the order in which they were written does not change the
    // drawing or its digest. The quotes that Phrase dropped are put back to hold values with
    // blanks together.
    for (const auto& [key, value] : phrase.settings) drawing += ' ' + key + "=\"" + value + '"';
}

struct Scene {
    std::string chapter, name, where;
    Table::Cells row;
    std::vector<Thing> things; // from the farthest to the nearest
};

// In a scene like another, a known name replaces the thing at its old place in the order, "gone"
// removes it, and a new name is added at the end. In other scenes a name may stand only once.
void readThing(const Line& line, std::vector<Thing>& things, bool isLikeAnother)
{
    const auto words = Phrase(line.text).words;
    const auto former = std::ranges::find(things, words.at(0), &Thing::name);
    const bool replaces = former != things.end() && isLikeAnother;
    if (words.size() == 2 && words[1] == "gone") {
        if (!replaces) throw Mistake("the scene that this one is like has no " + words[0]);
        things.erase(former);
    } else if (replaces) {
        *former = Thing(line);
    } else {
        if (former != things.end()) throw Mistake(words[0] + " is already there at " + former->where);
        things.emplace_back(line);
    }
}

// "earlier" holds the scenes read so far, so a scene can only be like one above it. Each of those
// has passed the test for a ground, so a copied list of things is not empty.
Scene readScene(const Entry& entry, const std::vector<Scene>& earlier)
{
    Phrase phrase(entry.text);
    if (phrase.words.size() != 1 || entry.section.size() != 7)
        throw Mistake("a scene is a name and key=value, below a line like [A01A000]");
    Scene scene{entry.section, phrase.words[0], entry.where};
    if (phrase.settings.contains("like")) {
        const auto model = std::ranges::find(earlier, phrase.take("like"), &Scene::name);
        if (model == earlier.end()) throw Mistake("no scene of that name stands above this one");
        scene.things = model->things;
        scene.row = model->row;
    }
    // These cells overwrite what came with a model's row. The chapter is cut by position: A01A000
    // gives Chapter A01, Sub1 A00 and Level 0.
    scene.row["code"] = scene.name;
    scene.row["ChapterCode"] = scene.chapter;
    scene.row["Chapter"] = scene.chapter.substr(0, 3);
    scene.row["Sub1"] = scene.chapter.substr(3, 3);
    scene.row["Level"] = scene.chapter.substr(6);
    // The cost is not inherited: without "cost" it is 0, even if the model has another.
    scene.row["Action"] = toText(phrase.take("cost", 0));
    // "to=hall,attic" becomes "hall#attic". Without "to", a model's list stays.
    if (phrase.settings.contains("to")) scene.row["Available"] = replaceAll(phrase.take("to"), ",", "#");
    // A scene without a model must give its name in each language; one with a model keeps the
    // names it does not give anew.
    for (const auto& language : languages)
        if (phrase.settings.contains(language) || scene.things.empty()) scene.row["Name." + language] = phrase.take(language);
    phrase.finish();

    // Asked before the loop, because the scene's own first thing would make the list look copied.
    const bool isLikeAnother = !scene.things.empty();
    for (const Line& line : entry.more) attempt(line.where, [&] { readThing(line, scene.things, isLikeAnother); });
    if (!std::ranges::count(scene.things, Thing::Ground, &Thing::kind)) throw Mistake("the scene has no ground");
    return scene;
}

// Scenes are added one at a time, so that readScene finds the former ones.
std::vector<Scene> readScenes()
{
    std::vector<Scene> scenes;
    for (const Entry& entry : readEntriesBelow("content/scenes")) attempt(entry.where, [&] { scenes.push_back(readScene(entry, scenes)); });
    // The key is 0 for back, 1 for middle and 2 for front. The sort must be stable, since the
    // order of the lines decides what is nearer within a layer.
    for (Scene& scene : scenes)
        std::ranges::stable_sort(scene.things, {}, [](const Thing& thing) { return (thing.layer != "back") + (thing.layer == "front"); });
    return scenes;
}

// Each is named by its drawing, so that things that look alike share one.
Pictures drawThings(const Scene& scene)
{
    // An entry is the digest, the template, the size and the settings. Of several equal drawings
    // only the first is listed, with the place of its thing.
    std::vector<Entry> list;
    for (const Thing& thing : scene.things)
        if (const std::string text = digest(thing.drawing) + ' ' + thing.drawing; !std::ranges::count(list, text, &Entry::text))
            list.push_back({{text, thing.where}, {}, "studio"});
    return drawPictures(list);
}

// A thing takes the taps on its whole rectangle, also from what lies behind it.
void checkReach(const Thing& thing, std::span<const Thing> nearer)
{
    // The shorter side counts: 200x50 is refused.
    if (std::min(thing.box.width, thing.box.height) < smallestThing)
        throw Mistake(thing.name + " is too small for a finger: 60 x 60 at least");
    if (!stage.holdsMiddleOf(thing.box)) throw Mistake("the middle of " + thing.name + " is off the screen");
    for (const auto& [control, box] : controls)
        if (box.holdsMiddleOf(thing.box)) throw Mistake("the middle of " + thing.name + " lies under the " + control);
    // Only touchable things can cover another; scenery lets taps through.
    for (const Thing& other : nearer)
        if (other.kind == Thing::Touchable && other.box.holdsMiddleOf(thing.box))
            throw Mistake("the middle of " + thing.name + " lies under " + other.name);
}

// Objects are known by their name alone, in all chapters. So two things of one name must cost the same.
void addObject(Table& objects, const Table::Cells& row, const std::string& where)
{
    // The first thing of a name supplies the row, with its chapter; later ones of the same cost
    // add nothing.
    Table::Row* known = objects.find("code", row.at("code"));
    if (!known) return objects.add(row, where);
    if (known->cells["Action"] != row.at("Action"))
        throw Mistake(row.at("code") + " costs " + known->cells["Action"] + " at " + known->where + "; give this one another name");
}

// Gives the thing its row, and tells what its bone must be called for the game to treat it as that kind.
std::string enlist(const Thing& thing, size_t place, const Scene& scene, Tables& tables)
{
    if (thing.kind == Thing::Ground) return "sceneImg";
    if (thing.kind == Thing::Mask) return thing.layer == "back" ? "mask_sceneImg" : "mask_middle";

    Table::Cells row{
        {"code", thing.name}, {"Chapter", scene.row.at("Chapter")}, {"Sub1", scene.row.at("Sub1")}, {"Action", toText(thing.cost)}};
    std::string bone = thing.name + "_C"; // it has no row under this name, so its click plays to the end however short the tap
    // The place in the scene makes the name, so scenery at place 3 of two scenes shares the row
    // "bg_3". That is no conflict in addObject, as the cost of scenery is 0.
    if (thing.kind == Thing::Scenery) {
        bone = row["code"] = "bg_" + std::to_string(place);
        row["Mode"] = "2"; // taps go through it
    } else if (tables.guide("Keycut_Collection").find("code", thing.name)) {
        // A keycut's bone carries the plain name, without the "_C" of other touchable things.
        if (thing.layer != "middle") throw Mistake("a keycut lies in the middle layer");
        bone = thing.name;
        row["Chapter"] = row["Sub1"] = "K";
    }
    addObject(tables.guide("Object"), row, thing.where);
    return bone;
}

Json animation(const std::string& name, double seconds, int playCount, const std::map<std::string, const Motion*>& motions)
{
    Json timelines = Json::array();
    // The keys are asked for over the length of the whole animation, not the motion's own seconds,
    // because the motions of a layer share one animation.
    for (const auto& [bone, motion] : motions) timelines.push_back({{"bone", bone}, {"keys", motion->keys(seconds)}});
    return {{"name", name}, {"frames", seconds * Motion::frameRate}, {"playCount", playCount}, {"timelines", timelines}};
}

// The idle motions all run in their layer's own animation, which never ends; an object's armature only plays its click.
Json skeletonOf(const Scene& scene, Tables& tables)
{
    Json armatures = Json::array();
    // The back and middle armatures exist even without things; the front one appears only once a
    // thing is put in it.
    std::map<std::string, Json> bones{{"back", Json::array()}, {"middle", Json::array({Json{{"name", "middle"}}})}};
    // The pointers lead into the scene's things, so the scene must stay unchanged until the
    // animations are built.
    std::map<std::string, std::map<std::string, const Motion*>> idles;
    // At least one second, so that a scene without motions still has an animation of some length.
    double longest = 1;

    for (size_t i = 0; i < scene.things.size(); ++i)
        attempt(scene.things[i].where, [&] {
            const Thing& thing = scene.things[i];
            const std::string name = enlist(thing, i, scene, tables);
            const auto [x, y, width, height] = thing.box;
            // The scale undoes the coarse drawing: 45 pixels with coarse=2 are 90 units again.
            Json picture{{"name", name}, {"x", x}, {"y", y}, {"scaleX", thing.coarse}, {"scaleY", thing.coarse}};
            picture["slot"] = {{{"image", digest(thing.drawing)}}};
            // Ground and mask hang straight in a layer, without an armature of their own. A mask
            // goes among the middle bones whatever its layer.
            if (thing.kind == Thing::Ground || thing.kind == Thing::Mask)
                return bones[thing.kind == Thing::Mask ? "middle" : thing.layer].push_back(picture);

            picture.update({{"name", "picture"}, {"x", 0}, {"y", 0}});
            // The pivot is counted in pixels of the picture, the bone's place below in units of
            // the stage. For 90x120 with coarse=2 and the pivot in the middle, these are 22.5, 30
            // and 45, 60, so the two shifts cancel and the picture covers its box.
            picture["slot"][0].update({{"pivotX", width / 2 / thing.coarse}, {"pivotY", height * thing.pivot / thing.coarse}});
            Json animations = Json::array({animation("idle", 1, 1, {})});
            if (thing.click) animations.push_back(animation("click", thing.click->seconds, 1, {{"picture", &*thing.click}}));
            armatures.push_back({{"name", "object " + name}, {"bones", Json::array({picture})}, {"animations", animations}});
            bones[thing.layer].push_back(
                {{"name", name}, {"x", x + width / 2}, {"y", y + height * thing.pivot}, {"slot", {{{"armature", "object " + name}}}}});
            if (thing.idle) {
                idles[thing.layer][name] = &*thing.idle;
                longest = std::max(longest, thing.idle->seconds);
            }
            // The things are sorted from far to near, so those after this one are the nearer ones;
            // for the last thing the span is empty.
            if (thing.kind == Thing::Touchable) checkReach(thing, std::span(scene.things).subspan(i + 1));
        });

    // This waits for the loop to end, since "longest" must have seen the idle motions of all
    // layers.
    for (const auto& [layer, list] : bones)
        armatures.push_back({{"name", armatureOfLayer.at(layer)},
                             {"bones", list},
                             {"animations", Json::array({animation("idle", longest, 0, idles[layer])})}});
    return {{"frameRate", Motion::frameRate}, {"armatures", armatures}};
}

} // namespace

void packScenes(Tables& tables, Products& products)
{
    for (const Scene& scene : readScenes())
        attempt(scene.where, [&] {
            tables.guide("Scene").add(scene.row, scene.where);
            // The folder leaves out the chapter's last character: scenes of A01A000 go to
            // scene/A01A00/.
            const std::string path = "scene/" + scene.chapter.substr(0, 6) + '/' + scene.name + ".skel";
            products.push_back(skeletonFile(path, scene.where, skeletonOf(scene, tables), drawThings(scene)));
        });
}

void saveScene(const std::string& name, const fs::path& png)
{
    const auto scenes = readScenes();
    const auto scene = std::ranges::find(scenes, name, &Scene::name);
    if (scene == scenes.end()) throw Mistake("there is no scene " + name);

    const Pictures pictures = drawThings(*scene);
    Canvas canvas(stage.width, stage.height);
    // Painted in sorted order, so nearer things cover farther ones. Masks are left out, and so are
    // things for which no picture came back.
    for (const Thing& thing : scene->things)
        if (const auto picture = std::ranges::find(pictures, digest(thing.drawing), &Picture::name);
            picture != pictures.end() && thing.kind != Thing::Mask)
            canvas.draw(Canvas(picture->png.file()), thing.box.x, thing.box.y, thing.coarse);
    canvas.save(png);
}
