/*
 * Picks, builds and feeds the GL program for a batch of quads. `Shaders::use` chooses a fragment
 * main function, takes the program kept under that text or links one, makes it current and sets
 * its uniforms. The programs share one vertex shader and one fragment start, so one vertex layout
 * serves them all. The sampler is never set and so reads texture unit 0, where the sheet has to be
 * bound.
 */
#include "engine/graphics/shaders.h"
#include "engine/core/log.h"
#include <GLES3/gl3.h>

namespace engine {

// `position.xy` has to come multiplied by the depth, which becomes w: the GPU divides by it, and
// `view.zw` is scaled to survive that. The limits move in by half a texel, since linear filtering
// at a texel's centre blends in no neighbour: 18 to 34 allows 18.5 to 33.5.
constexpr const char* VertexShader = R"(#version 300 es
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 texel;
layout(location = 2) in vec4 texelLimits;
layout(location = 3) in vec4 straightColour;
uniform vec4 view;
uniform vec2 texelSize;
out vec2 place;
flat out float layer;
flat out vec4 limits, colour;
void main() {
    gl_Position = vec4(position.xy * view.xy + position.z * view.zw, 0., position.z);
    place = texel.xy * texelSize;
    layer = texel.z;
    limits = (texelLimits + vec4(.5, .5, -.5, -.5)) * texelSize.xyxy;
    colour = vec4(straightColour.rgb * straightColour.a, straightColour.a);
})";

constexpr const char* FragmentStart = R"(#version 300 es
precision highp float;
uniform highp sampler2DArray sheet;
in vec2 place;
flat in float layer;
flat in vec4 limits, colour;
out vec4 result;
vec4 look(vec2 at) { return texture(sheet, vec3(clamp(at, limits.xy, limits.zw), layer)); }
)";

// Without a graphics card, heeding the limits takes a tenth of the time.
constexpr const char* Plain = "void main() { result = texture(sheet, vec3(place, layer)) * colour; }";
constexpr const char* Limited = "void main() { result = look(place) * colour; }";

// The object's alpha applies after the matrix, so that a recoloured thing fades like any other.
constexpr const char* Recolouring = R"(
uniform mat4 factors;
uniform vec4 offsets;
void main() {
    vec4 own = look(place);
    own.rgb *= colour.rgb / max(own.a * colour.a, 1e-6);
    vec4 changed = clamp(own * factors + offsets, 0., 1.);
    result = vec4(changed.rgb, 1.) * changed.a * colour.a;
})";

// A bell curve that has all but died away at the radius.
constexpr const char* Blurring = R"(
uniform vec2 radius;
uniform int taps;
void main() {
    vec4 sum = look(place);
    float total = 1.;
    for (int i = 1; i <= taps; ++i) {
        float way = float(i) / float(taps), weight = exp(-3. * way * way);
        sum += (look(place - radius * way) + look(place + radius * way)) * weight;
        total += 2. * weight;
    }
    result = sum / total;
})";

static void attach(GLuint program, GLenum kind, const std::string& source)
{
    const GLuint shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    glAttachShader(program, shader);
    // Only marks the shader: GL keeps it until its program is deleted.
    glDeleteShader(shader);
}

static GLuint link(const char* fragmentMain)
{
    const GLuint program = glCreateProgram();
    attach(program, GL_VERTEX_SHADER, VertexShader);
    attach(program, GL_FRAGMENT_SHADER, concat(FragmentStart, fragmentMain));
    glLinkProgram(program);
    GLint linked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    // A refused program is returned too; its id is not 0, so `use` does not link it again and
    // complain for each batch.
    if (!linked) {
        std::string complaint(500, 0);
        glGetProgramInfoLog(program, GLsizei(complaint.size()), nullptr, complaint.data());
        logError("Shaders", "the graphics driver refuses a program: ", complaint.c_str());
    }
    return program;
}

Shaders::~Shaders()
{
    for (const auto& [source, program] : programs_) glDeleteProgram(program);
}

void Shaders::use(const Inputs& inputs)
{
    constexpr double PixelsPerTap = 1.5, MostTaps = 16;
    // Blurring beats recolouring, and both beat the choice by limits, which they heed anyway
    // through `look`.
    const bool blurs = inputs.blur != Point();
    const char* source = inputs.limited ? Limited : Plain;
    if (inputs.colours) source = Recolouring;
    if (blurs) source = Blurring;
    GLuint& program = programs_[source];
    if (!program) program = link(source);
    glUseProgram(program);

    const auto uniform = [&](const char* name) { return glGetUniformLocation(program, name); };
    const Rect& view = inputs.view;
    // Maps pixels to -1..1: with a view 800 wide from 0, pixel 400 gives 400 * 2 / 800 - 1 = 0.
    glUniform4f(uniform("view"), 2 / view.width, 2 / view.height, -2 * view.x / view.width - 1, -2 * view.y / view.height - 1);
    glUniform2f(uniform("texelSize"), 1 / inputs.sheetSize.x, 1 / inputs.sheetSize.y);

    if (blurs) {
        glUniform2f(uniform("radius"), inputs.blur.x / inputs.sheetSize.x, inputs.blur.y / inputs.sheetSize.y);
        // One axis of the blur is 0, so the sum is the radius. A radius of 10 takes 7 taps a side;
        // beyond 24 it stays at 16 and they spread out.
        glUniform1i(uniform("taps"), int(std::min(std::ceil((inputs.blur.x + inputs.blur.y) / PixelsPerTap), MostTaps)));
    } else if (inputs.colours) {
        const auto& values = inputs.colours->values;
        std::array<float, 16> factors;
        // Skips each fifth value, an offset: `i` = 6 reads value 7. Each row becomes a column, as
        // `own * factors` needs.
        for (int i = 0; i < 16; ++i) factors[i] = values[i / 4 * 5 + i % 4];
        glUniformMatrix4fv(uniform("factors"), 1, false, factors.data());
        glUniform4f(uniform("offsets"), values[4] / 255, values[9] / 255, values[14] / 255, values[19] / 255);
    }
}

} // namespace engine
