/*
 * Tests what Device tells of the system: its language, its network and the pages it opened. The
 * tests steer it through an environment variable and simulateOffline, and read the outcome from
 * its fields and its signal.
 */
#include "engine/core/log.h"
#include "engine/system/device.h"
#include "tests/support/environment.h"
#include "tests/support/looptest.h"

using namespace engine;
using testing::ElementsAre;

using DeviceTest = LoopTest;

TEST_F(DeviceTest, TheLanguageIsTheLocalesFirstWord)
{
    // Case, country and encoding are dropped. "C" names no language and falls back to English.
    for (const auto& [locale, language] : {std::pair{"ko_KR.UTF-8", "ko"}, {"JA", "ja"}, {"pt-BR", "pt"}, {"C.UTF-8", "en"}}) {
        const Variable chosen("MORVANE_LANG", locale);
        EXPECT_EQ(Device().language, language);
    }
}

TEST_F(DeviceTest, TellsOnceOfEachChangeOfTheNetwork)
{
    auto& device = Device::getInstance();
    EXPECT_TRUE(device.online(true));
    for (const auto& interface : device.networkInterfaces()) {
        EXPECT_EQ(interface.loopback, interface.name == "lo");
        // Loopback must have no address; others may lack one too, hence the "?".
        EXPECT_THAT(interface.hardwareAddress, testing::MatchesRegex(interface.name == "lo" ? "^$" : "(([0-9A-F]{2}:){5}[0-9A-F]{2})?"));
    }

    std::vector<bool> heard;
    // Notes the state after each change. Ten seconds without one must add nothing, so two entries
    // remain.
    device.networkChange.on(this, [&] { heard.push_back(device.online(true)); });
    device.simulateOffline(true);
    wait(10);
    device.simulateOffline(false);
    EXPECT_THAT(heard, ElementsAre(false, true));
}

TEST_F(DeviceTest, TheBrowserGetsOnlyWebPages)
{
    const LogCapture quiet;
    auto& device = Device::getInstance();
    // Besides other schemes, this refuses what a command line could take for an option or a second
    // argument.
    for (const char* url : {"", "file:///etc/passwd", "javascript:alert(1)", "--help", " https://a.example", "https://a.example/ -x"})
        EXPECT_FALSE(device.openBrowser(url)) << url;
    EXPECT_TRUE(device.openBrowser("HTTPS://a.example/terms?a=1&b=2"));
    EXPECT_THAT(device.openedPages, ElementsAre("HTTPS://a.example/terms?a=1&b=2"));
}
