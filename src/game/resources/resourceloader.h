#pragma once
#include "engine/graphics/texture.h"
#include "game/base/prelude.h"
#include <map>

namespace engine {
class Container;
class DisplayObject;
} // namespace engine

// What came of loading a file.
struct Resource {
    bool isSuccess = false;
    engine::Texture picture{}; // of a picture file
    Bytes bytes{};             // of any other
};

struct LoadOptions {
    static constexpr int TYPE_PROFILE_IMAGE = 1000; // a picture that will not decode becomes a white square
    static constexpr int TYPE_ITEM_LIBRARY = 2000;  // waits behind the pictures

    std::optional<int> priority{}; // higher ones go first; without one, the kind of file decides
    int type = 0;
    std::string cdnIndex{};             // it is kept under this name, in place of its own
    Ref<engine::Container> container{}; // a picture that is kept already is put into it
    bool toOrigin = false;              // after its second failure it starts over, once
};

// Loads single downloaded files by their storage names, a few at a time and the most urgent first, and keeps them until released.
class ResourceLoader : public Service<ResourceLoader> {
public:
    static constexpr int CONNECTION_COUNT = 5;

    // Always answers, and always later: also for a file that is kept already, missing or damaged.
    void loadResource(const std::string& name, Callback<const Resource&> onLoadComplete = {}, const LoadOptions& = {});
    Ref<const Resource> getResource(const std::string& name) const; // none unless it is kept

    // The name that a file is asked for by. Nothing is added to it here, such as a version.
    static std::string checkFileName(std::string name, bool /* erPopup */ = false, bool /* checkExists */ = false) { return name; }

    // A file that is still on its way reaches those who wait for it, and is not kept.
    void removeResource(const std::string& name);
    void removeAllResource();

    Signal<double> mainQueueProgress; // after each file: the share that is done of all asked for since the queue was last empty
    Signal<> mainQueueComplete;
    Signal<const std::string& /* name */> failed;

    // Views that are asked for by their class name. They are built in: no code is ever loaded.
    std::map<std::string, std::function<Ref<engine::DisplayObject>()>> libClasses;
    Ref<engine::DisplayObject> getLibClass(const std::string& className) const; // a new one; none for an unknown name

private:
    struct Load {
        std::string name;
        int priority = 0, type = 0;
        std::string keptAs;
        int triesLeft = 0;
        std::vector<Callback<const Resource&>> waiting{};
        bool running = false, keep = true;
    };
    using Queue = std::vector<Load>; // by falling priority

    Queue::iterator find(const std::string& name);
    void startNext();
    void attempt(const std::string& name);
    void finish(const std::string& name, Resource);

    Queue queue_;
    int finished_ = 0; // since it was last empty
    std::map<std::string, Ref<const Resource>> pool_;
};
