/*
 * Keeps a steady number of particles in flight, drawn from a pool. `emit` spawns them; on each
 * frame `step` moves them, lets the subclass shade them, and replaces one whose life or alpha has
 * run out. A subclass fills a particle in `launch`, and as pooled ones come back with their old
 * values, it must set place, velocity, life, alpha and fade each time. The measures it uses for
 * that have to be stored before `emit` is called.
 */
#include "game/cards/starparticlelist.h"
#include "engine/core/random.h"
#include "game/base/gameinfo.h"
#include "game/resources/pictures.h"

using engine::randomBelow, engine::randomUnit;

namespace {

constexpr double BrightestPulse = 0.4, FadingStart = 0.8, FadingStep = 0.03;
constexpr double ImplosionSpeed = 800, GlowScale = 0.5;

Point heading(int degrees, double length) { return {std::cos(getDeg2Rad(degrees)) * length, std::sin(getDeg2Rad(degrees)) * length}; }
double halfToWhole() { return 0.5 + randomUnit() / 2; }

} // namespace

ParticleEmitter::ParticleEmitter(const char* picture) : picture_(texture(picture))
{
    touchable = false;
    onFrame({this, &ParticleEmitter::step});
}

void ParticleEmitter::emit(int count)
{
    for (int index = 0; index < count; ++index) spawn(index);
}

void ParticleEmitter::spawn(int index)
{
    const auto particle = pool_.getInstance();
    particle->texture = picture_;
    // Launched after centring and adding, so the place that `launch` sets is the one that holds.
    launch(*add(centred(particle)), index);
}

void ParticleEmitter::takeBack(const Ref<StarParticle>& particle)
{
    particle->detach();
    pool_.returnInstance(particle);
}

void ParticleEmitter::stopMotion()
{
    // `takeBack` erases from the active list, hence the copy.
    for (const auto& particle : std::vector(pool_.activeList())) takeBack(particle);
}

// Only those alive now are moved: a long step outlives every replacement too.
void ParticleEmitter::step(double seconds)
{
    if (still) return;
    for (const auto& particle : std::vector(pool_.activeList())) {
        particle->x += particle->velocity.x * seconds;
        particle->y += particle->velocity.y * seconds;
        // Not multiplied by the time, unlike the movement: the turn depends on the number of
        // frames.
        particle->rotation += particle->spin;
        particle->life -= seconds;
        shade(*particle, seconds);
        // Whichever runs out first, alpha or life, ends the particle.
        if (particle->alpha > 0 && particle->life > 0) continue;
        takeBack(particle);
        spawn(0);
    }
}

void StarParticleList::setData(Rect box, double force, Type type, int count)
{
    box_ = box;
    force_ = force;
    type_ = type;
    emit(count);
}

void StarParticleList::launch(StarParticle& star, int)
{
    star.x = box_.x + int(randomUnit() * box_.width);
    star.y = box_.y + int(randomUnit() * box_.height);
    star.scale(type_ == Fading ? 0.2 + randomUnit() * 0.4 : halfToWhole());
    star.alpha = type_ == Fading ? FadingStart : 0.01;
    // One degree off the vertical. The y axis points down, so 89 falls and -89 rises.
    const int degrees = type_ == Scattering ? randomBelow(360) : type_ == Falling ? 89 : -89;
    star.velocity = heading(degrees, force_ * halfToWhole());
    star.spin = getDeg2Rad(randomBelow(10) - 5);
    star.life = 1.5 + randomUnit();
    // A life of 2 seconds gives 0.8 a second: the star climbs from 0.01 to 0.4 in about half a
    // second and is dark again after another half, so alpha ends it before its life does.
    star.fade = BrightestPulse * star.life;
}

void StarParticleList::shade(StarParticle& star, double seconds)
{
    // Fading loses a fixed 0.03 a frame, whatever the time: from 0.8 that lasts 27 frames, unless
    // its life ends sooner.
    star.alpha += type_ == Fading ? -FadingStep : star.fade * seconds;
    if (type_ == Fading || star.alpha <= BrightestPulse) return;
    // Set back to the peak before the turn, so the next step falls below it and does not turn the
    // fade round again.
    star.alpha = BrightestPulse;
    star.fade = -star.fade;
}

void StarParticleList01::setData(double radius, int count)
{
    radius_ = radius;
    count_ = count;
    emit(count);
}

void StarParticleList01::launch(StarParticle& glow, int index)
{
    const int degrees = randomBelow(360);
    const double distance = radius_ * halfToWhole();
    const Point start = heading(degrees, distance);
    glow.x = start.x;
    glow.y = start.y;
    glow.scale(GlowScale * halfToWhole());
    glow.alpha = 1;
    // Spreads the first batch evenly: of 10, index 3 is turned by 108 degrees. Replacements have
    // index 0 and are not turned.
    glow.rotation = getDeg2Rad(index * 360. / count_);
    glow.velocity = heading(degrees, -ImplosionSpeed);
    // The life is just the time to the centre: from 300 units away 300 / 800 = 0.375 seconds, and
    // the alpha on arrival is 1 - 0.375 * 0.375, about 0.86.
    glow.life = distance / ImplosionSpeed;
    glow.fade = -glow.life; // those from afar arrive faint
}

void StarParticleList01::shade(StarParticle& glow, double seconds) { glow.alpha += glow.fade * seconds; }
