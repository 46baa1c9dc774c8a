#pragma once
#include "engine/assets/textureatlas.h"
#include "engine/motion/pose.h"
#include "engine/motion/tween.h"

namespace engine {

// What a .skel file holds (docs/skeletons.md): the plans from which armatures are built, and their pictures.
// Armatures keep it alive; its texture goes with the last of them.
struct Skeleton {
    // A picture or, if there is none, another armature.
    struct Look {
        std::string image;
        size_t armature = 0;
        Point pivot;
    };
    struct BonePlan {
        std::string name;
        std::optional<size_t> parent;
        Pose origin;
        int z = 0;
        std::vector<Look> looks;
    };
    struct Key {
        double time = 0;
        Pose change;
        int look = 0;
        std::optional<Ease> ease; // on the way to the next key; none holds the pose until then
    };
    struct Animation {
        std::string name;
        double duration = 0, fadeIn = 0;
        int playCount = 1;
        std::map<size_t, std::vector<Key>> timelines; // by bone, each in order of time
    };
    struct ArmaturePlan {
        std::string name;
        std::vector<BonePlan> bones; // parents first
        std::vector<Animation> animations;
    };

    std::vector<ArmaturePlan> armatures;
    NamedTextures pictures;
};

// Unpacks and decodes the file on a worker. Gives none, with a line in the log under that name, if it is damaged.
void loadSkeleton(std::string name, Bytes file, Callback<Ref<const Skeleton>> done);
// Whether all of the file is there and agrees with its checksums, likewise. Nothing is decoded, so this takes a fraction of the time.
void checkSkeleton(std::string name, Bytes file, Callback<bool> done);

} // namespace engine
