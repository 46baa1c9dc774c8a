/*
 * Looks for a camera by opening the nodes /dev/video0 to /dev/video63 in turn and asking each
 * driver what it can do.
 */
#include "engine/system/capturedevices.h"
#include <fcntl.h>
#include <linux/videodev2.h>
#include <sys/ioctl.h>
#include <unistd.h>

namespace engine {

constexpr int MostDevices = 64;

// A camera has a second node for its metadata, and hardware codecs have theirs: neither gives pictures.
static bool captures(int device)
{
    v4l2_capability can{};
    if (ioctl(device, VIDIOC_QUERYCAP, &can) != 0) return false;
    // `capabilities` describes the whole device and `device_caps` just the opened node, where the
    // driver fills it in. Without that choice, a camera's metadata node would pass for one that
    // gives pictures.
    return (can.capabilities & V4L2_CAP_DEVICE_CAPS ? can.device_caps : can.capabilities) & V4L2_CAP_VIDEO_CAPTURE;
}

std::optional<Path> firstCaptureDevice()
{
    std::optional<Path> forbidden;
    for (int number = 0; number < MostDevices; ++number) {
        const Path path = concat("/dev/video", number);
        const int device = open(path.c_str(), O_RDWR | O_NONBLOCK | O_CLOEXEC);
        if (device < 0) {
            if (!forbidden && (errno == EACCES || errno == EPERM)) forbidden = path;
            continue;
        }
        const bool found = captures(device);
        close(device);
        if (found) return path;
    }
    return forbidden;
}

} // namespace engine
