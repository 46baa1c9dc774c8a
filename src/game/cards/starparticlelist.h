#pragma once
#include "game/base/display.h"
#include "game/cards/objectpool.h"

// One speck of light in flight.
struct StarParticle : Image {
    Point velocity;  // a second
    double spin = 0; // a frame
    double life = 0; // seconds
    double fade = 0; // alpha gained a second
};

// Keeps so many particles in flight: each that ends is launched anew. They move with the frames that it spends on the stage.
class ParticleEmitter : public Container {
public:
    bool still = false; // they stand where they are

    void stopMotion(); // takes them all away
    const ObjectPool<StarParticle>& pool() const { return pool_; }

protected:
    explicit ParticleEmitter(const char* picture);

    void emit(int count);
    virtual void launch(StarParticle&, int index) = 0; // a replacement has the index 0
    virtual void shade(StarParticle&, double seconds) = 0;

private:
    void spawn(int index);
    void takeBack(const Ref<StarParticle>&);
    void step(double seconds);

    const Texture picture_;
    ObjectPool<StarParticle> pool_;
};

// Stars that are born in a box, fly straight and spin.
class StarParticleList : public ParticleEmitter {
public:
    enum Type { Rising, Falling, Scattering, Fading }; // the last rises too, and begins bright where the others pulse

    StarParticleList() : ParticleEmitter("starEffect01") { }
    // So many more, at up to `force` units a second.
    void setData(Rect box, double force, Type = Rising, int count = 10);

private:
    void launch(StarParticle&, int index) override;
    void shade(StarParticle&, double seconds) override;

    Rect box_;
    double force_ = 0;
    Type type_ = Rising;
};

// Glows that rush from a ring into its centre, the origin.
class StarParticleList01 : public ParticleEmitter {
public:
    StarParticleList01() : ParticleEmitter("effect_glow3") { }
    void setData(double radius, int count = 10);

private:
    void launch(StarParticle&, int index) override;
    void shade(StarParticle&, double seconds) override;

    double radius_ = 0;
    int count_ = 0;
};
