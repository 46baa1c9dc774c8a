/*
 * Expands a named XML template into the text of one SVG document. The templates, the palette and
 * the outlines of the symbols are loaded once and shared; each Drawing walks a template's tree and
 * copies it with the parameters filled in. An element named like a template is replaced by that
 * template's content, so `use`, `copyChildren`, `copy` and `nest` call each other in turn.
 * "repeat" is unrolled, while "glyph" and "words" are first copied and then rewritten as plain
 * SVG.
 */
#include "templates.h"

#include <algorithm>
#include <pugixml.hpp>
#include <sstream>

namespace {

using Node = pugi::xml_node;

constexpr auto symbolFont = "/usr/share/fonts-materialdesignicons-webfont/fonts/materialdesignicons-webfont.svg";
constexpr double symbolSize = 512, symbolMiddle = 192; // in the font's units
constexpr double lineHeight = 1.4;
constexpr int deepestNesting = 20;

// What all pictures draw on, read once.
struct Library {
    std::map<std::string, pugi::xml_document, std::less<>> templates;
    Parameters palette, symbols;

    Library()
    {
        for (const auto& file : filesBelow("content/templates")) {
            const std::string text = readFile(file);
            if (templates.contains(file.stem().string())) complain(file, "another template has this name");
            // The parser reports an offset into the text; the line breaks before it, plus one,
            // give the line to print.
            if (const auto result = templates[file.stem()].load_string(text.c_str()); !result)
                complain(file.string() + ':' + toText(1 + std::count(text.data(), text.data() + result.offset, '\n')),
                         result.description());
        }
        for (const auto& entry : readEntries("content/palette.txt")) {
            const auto words = Phrase(entry.text).words;
            palette[words.at(0)] = words.at(1);
        }
        pugi::xml_document font;
        font.load_file(symbolFont);
        for (const auto& glyph : font.select_nodes("//glyph"))
            symbols[glyph.node().attribute("glyph-name").value()] = glyph.node().attribute("d").value();
    }
};

// Built at the first call, even if several threads arrive at once, and only read afterwards.
const Library& library()
{
    static const Library library;
    return library;
}

// Reads an attribute and removes it, so that settings such as `room` do not end up in the SVG.
// Node is a handle, so the change reaches the document although it is passed by value.
std::string take(Node node, const char* name, const char* otherwise = "")
{
    const std::string value = node.attribute(name).as_string(otherwise);
    node.remove_attribute(name);
    return value;
}

// Adds without looking for an attribute of that name, so callers must not set one twice.
void set(Node node, const char* name, const std::string& value) { node.append_attribute(name) = value.c_str(); }

// The signs of the Korean face are made for Hangul: the hyphen is as wide as a minus, and the colon sits high. These come from another.
std::string foreignSigns(const std::string& language)
{
    if (language == "ja") return "";
    return language == "en" ? "-:;" : "-";
}

// One SVG document in the making.
class Drawing {
public:
    Drawing(const std::string& name, const Parameters& parameters, const std::string& language) : foreignSigns_(foreignSigns(language))
    {
        Node svg = document_.append_child("svg");
        set(svg, "xmlns", "http://www.w3.org/2000/svg");
        set(svg, "width", parameters.at("w"));
        set(svg, "height", parameters.at("h"));
        set(svg, "font-family", language == "ja" ? "Noto Serif CJK JP" : "NanumMyeongjo, Noto Serif CJK JP");
        set(svg, "font-weight", "bold");
        // Must exist before the template is drawn, because `paint` adds gradients to it on the
        // way.
        gradients_ = svg.append_child("defs");
        use(name, parameters, svg);
    }

    std::string text() const
    {
        std::ostringstream text;
        document_.print(text, "", pugi::format_raw);
        return text.str();
    }

private:
    void use(const std::string& name, Parameters parameters, Node into)
    {
        const auto found = library().templates.find(name);
        if (found == library().templates.end()) throw Mistake("there is no template " + name);
        if (++depth_ > deepestNesting) throw Mistake("the template " + name + " uses itself");
        const Node root = found->second.child("template");
        // A parameter that the template does not declare on its root is taken for a mistake.
        // Exempt are the size and names beginning with "_", which are handed down through
        // templates that may not know them.
        for (const auto& [key, value] : parameters)
            if (key != "w" && key != "h" && key[0] != '_' && !root.attribute(key.c_str()))
                throw Mistake("the template " + name + " has no parameter " + key);

        // A new id for each use, so that a template drawn twice can give its elements names that
        // do not clash.
        parameters["id"] = "u" + toText(++ids_);
        // The root's attributes are the defaults. They are filled in from first to last, so one
        // may refer to those before it.
        for (const auto preset : root.attributes())
            if (!parameters.contains(preset.name())) parameters[preset.name()] = fillIn(preset.value(), parameters);
        copyChildren(root, parameters, into);
        --depth_;
    }

    void copyChildren(Node parent, const Parameters& parameters, Node into)
    {
        for (const Node child : parent)
            if (child.type() == pugi::node_pcdata)
                into.append_child(pugi::node_pcdata).set_value(fillIn(child.value(), parameters).c_str());
            else if (wanted(child, parameters))
                copy(child, parameters, into);
    }

    // "a=b c" holds if the left side is one of the words on the right, so "ja=ko ja" is true.
    // Without "=", anything but an empty text or "0" is true, and so is a missing `if`.
    static bool wanted(Node node, const Parameters& parameters)
    {
        const auto sides = split(fillIn(node.attribute("if").as_string("1"), parameters), "=");
        return sides.size() == 2 ? std::ranges::count(split(sides[1], " "), sides[0]) : !sides[0].empty() && sides[0] != "0";
    }

    void copy(Node node, const Parameters& parameters, Node into)
    {
        const std::string name = node.name();
        if (name == "repeat") return repeat(node, parameters, into);

        Parameters attributes;
        for (const auto attribute : node.attributes()) attributes[attribute.name()] = fillIn(attribute.value(), parameters);
        attributes.erase("if");
        // Template names are looked up before the element is made, so a template named like an SVG
        // element would replace it.
        if (library().templates.contains(name)) return nest(name, attributes, parameters, into);

        Node element = into.append_child(name.c_str());
        // Fill and stroke can refer to a gradient; an attribute ending in "color" gets a single
        // colour.
        for (const auto& [key, value] : attributes)
            set(element, key.c_str(),
                key == "fill" || key == "stroke" ? paint(value)
                    : key.ends_with("color")     ? plainColour(value)
                                                 : value);
        copyChildren(node, parameters, element);
        if (name == "glyph") makeGlyph(element);
        if (name == "words") makeWords(element);
    }

    // The parameters are a copy, so the counter is gone after the loop, and an inner repeat that
    // uses the same name does not disturb the outer one. A count of 2.5 gives three rounds.
    void repeat(Node node, Parameters parameters, Node into)
    {
        const double count = toNumber(fillIn(node.attribute("count").value(), parameters));
        for (int i = 0; i < count; ++i) {
            parameters[node.attribute("as").as_string("i")] = toText(i);
            copyChildren(node, parameters, into);
        }
    }

    // What the element gives comes first, as neither step below overwrites it. Otherwise the
    // position is 0 0, the size is that of the surrounding template, and the "_" parameters are
    // passed on.
    void nest(const std::string& name, Parameters given, const Parameters& outer, Node into)
    {
        given.insert({{"x", "0"}, {"y", "0"}, {"w", outer.at("w")}, {"h", outer.at("h")}});
        std::ranges::copy_if(outer, std::inserter(given, given.end()), [](const auto& parameter) { return parameter.first[0] == '_'; });
        // The position becomes the group's transform. `extract` also takes x and y out of the
        // parameters, or `use` would refuse them in a template that does not declare them.
        Node group = into.append_child("g");
        set(group, "transform", "translate(" + given.extract("x").mapped() + ' ' + given.extract("y").mapped() + ')');
        use(name, given, group);
    }

    // The font's outlines use absolute coordinates and no arcs. They are moved and scaled here, not by a transform, so that strokes and
    // filters keep their measure and gradients stay upright.
    static void makeGlyph(Node glyph)
    {
        const std::string name = take(glyph, "name");
        const auto symbol = library().symbols.find(name);
        if (symbol == library().symbols.end()) throw Mistake("the symbol font has no \"" + name + '"');
        const double x = toNumber(take(glyph, "x", "0")), y = toNumber(take(glyph, "y", "0"));
        const double scale = toNumber(take(glyph, "size")) / symbolSize;

        std::string path;
        // Numbers alternate between x and y. Each letter starts again at x, except V, which is
        // followed by a y.
        bool isY = false;
        for (const char* at = symbol->second.c_str(); *at;) {
            char* end;
            const double value = std::strtod(at, &end);
            if (end == at) {
                if (std::isalpha(*at)) isY = *at == 'V';
                path += *at++;
                continue;
            }
            // The font's y axis points up and that of SVG down, so y is subtracted. At size 512
            // the scale is 1, and the point 256 448 lands on x and 256 above y.
            path += ' ' + toText(isY ? y - (value - symbolMiddle) * scale : x + (value - symbolSize / 2) * scale);
            isY = !isY;
            at = end;
        }
        glyph.set_name("path");
        set(glyph, "d", path);
    }

    // Lines of text centred on y, or beginning at `top`, and made smaller until they fit into `room`.
    void makeWords(Node words) const
    {
        const auto lines = split(take(words, "text"), "\\n");
        const std::string x = take(words, "x", "0"), top = take(words, "top");
        const double room = toNumber(take(words, "room", "inf")), y = toNumber(take(words, "y", "0"));
        double size = toNumber(take(words, "size"));
        for (const auto& line : lines) size = std::min(size, room / widthOf(line));

        words.set_name("g");
        set(words, "font-size", toText(size));
        // The .35 sets the baseline below the middle of the letters, and each further line moves
        // the first one up by half a line. Two lines of size 20 around y = 100 get the baselines
        // 93 and 121.
        double baseline = top.empty() ? y + size * (.35 - (lines.size() - 1) * lineHeight / 2) : toNumber(top) + size;
        for (const auto& line : lines) {
            Node text = words.append_child("text");
            set(text, "x", x);
            set(text, "y", toText(baseline));
            setLine(text, line);
            baseline += size * lineHeight;
        }
    }

    void setLine(Node text, const std::string& line) const
    {
        // Cuts the line into runs with and without the foreign signs: in Korean, "A-1" becomes
        // "A", a tspan with "-", and "1". The signs are single bytes, so no UTF-8 character is
        // split.
        for (size_t begin = 0, end; begin < line.size(); begin = end) {
            end = std::min(line.find_first_of(foreignSigns_, begin), line.size());
            Node into = text;
            if (end == begin) {
                end = std::min(line.find_first_not_of(foreignSigns_, begin), line.size());
                set(into = text.append_child("tspan"), "font-family", "Noto Serif CJK JP");
                set(into, "font-weight", "normal"); // for the letters around them are no bolder
            }
            into.append_child(pugi::node_pcdata).set_value(line.substr(begin, end - begin).c_str());
        }
    }

    // A value that is not in the palette passes unchanged, so colours can also be written out.
    static std::string named(const std::string& colour)
    {
        const auto found = library().palette.find(colour);
        return found == library().palette.end() ? colour : found->second;
    }

    // Where only one colour will do, a gradient gives its middle one.
    static std::string plainColour(const std::string& value)
    {
        // Of three colours this takes the second, and of two also the second. The chosen one is
        // looked up again, since a palette name may itself stand for a gradient.
        const auto colours = split(replaceAll(named(value), ">", "/"), "/");
        return colours.size() == 1 ? colours[0] : plainColour(colours[colours.size() / 2]);
    }

    // "amber/ink" runs downward, "amber>ink" to the right.
    std::string paint(const std::string& value)
    {
        const std::string paint = named(value);
        const bool across = paint.find('>') != paint.npos;
        const auto colours = split(paint, across ? ">" : "/");
        if (colours.size() == 1) return paint;

        const std::string id = "g" + toText(++ids_);
        Node gradient = gradients_.append_child("linearGradient");
        set(gradient, "id", id);
        set(gradient, "x2", across ? "1" : "0");
        set(gradient, "y2", across ? "0" : "1");
        // The stops are spread evenly: three colours stand at 0, .5 and 1. A stop holds one
        // colour, so a nested gradient is reduced to its middle.
        for (size_t i = 0; i < colours.size(); ++i) {
            Node stop = gradient.append_child("stop");
            set(stop, "offset", toText(i / (colours.size() - 1.0)));
            set(stop, "stop-color", plainColour(colours[i]));
        }
        return "url(#" + id + ')';
    }

    pugi::xml_document document_;
    Node gradients_;
    const std::string foreignSigns_;
    int ids_ = 0, depth_ = 0;
};

} // namespace

// The constructor does all the drawing, so a mistake in a template is thrown before there is any
// text.
std::string expandTemplate(const std::string& name, const Parameters& parameters, const std::string& language)
{
    return Drawing(name, parameters, language).text();
}

double widthOf(const std::string& line)
{
    // An estimate in multiples of the font size, made from UTF-8 bytes. The first byte of a
    // character carries its width and the following ones count 0; from E3 on, where kana, Hangul
    // and Chinese characters begin, it is 1. "Go 3" gives .74 + .54 + .3 + .54 = 2.12.
    double width = 0;
    for (const unsigned char c : line)
        width += c >= 0xE3 ? 1 : c >= 0xC0 ? .6 : c >= 0x80 ? 0 : std::isupper(c) ? .74 : c == ' ' ? .3 : .54;
    return width;
}
