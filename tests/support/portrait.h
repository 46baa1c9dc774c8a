#pragma once

// A real photograph of a face, 512 x 600 and in the public domain, which the package python-matplotlib-data installs.
constexpr auto PortraitPhoto = "/usr/share/matplotlib/mpl-data/sample_data/grace_hopper.jpg";
