/*
 * Sends real requests through the engine's Http service to a server that runs on a thread of its
 * own in the same process. Handlers change shared atomics on the server's side, while replies and
 * progress reach the test as it steps its loop. One route stops halfway until the fixture's flag
 * is cleared, which lets tests look at transfers still under way. The later tests cover files
 * fetched to disk and the encoding of path parts.
 */
#include "engine/net/filefetch.h"
#include "engine/net/http.h"
#include "tests/support/environment.h"
#include "tests/support/looptest.h"
#include "tests/support/tempfolder.h"
#include <httplib.h>

using namespace engine;
using namespace std::chrono_literals;
using httplib::DataSink, httplib::Request, httplib::Response;
using testing::HasSubstr;

// Runs a server on the loopback address while it lives.
class Listening {
public:
    explicit Listening(httplib::Server& server) : server_(server), port_(server.bind_to_any_port("127.0.0.1"))
    {
        // Some tests drop a connection while the server may still write to it; the signal that
        // follows would by default end the whole process.
        std::signal(SIGPIPE, SIG_IGN);
        server.set_keep_alive_timeout(1);
        // The port is already bound here, so url() is valid from the start; listening itself
        // blocks until stop() and needs its own thread.
        thread_ = std::thread([&server] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::sleep_for(1ms);
    }
    ~Listening()
    {
        server_.stop();
        thread_.join();
    }
    std::string url(std::string_view path, std::string_view start = "http://127.0.0.1") const { return concat(start, ":", port_, path); }

private:
    httplib::Server& server_;
    int port_;
    std::thread thread_;
};

class HttpTest : public LoopTest {
protected:
    HttpTest()
    {
        server.Get("/hello", [this](const Request&, Response& reply) {
            ++calls;
            reply.body = "hello";
        });
        // Sends half of its reply, and the rest when the test lets it.
        server.Get("/held", [this](const Request&, Response& reply) {
            // Called again with the offset reached so far: the first call sends five of the ten
            // bytes, the second, at offset 5, waits for the flag.
            reply.set_content_provider(10, "text/plain", [this](size_t offset, size_t, DataSink& sink) {
                while (offset && held) std::this_thread::sleep_for(1ms);
                return sink.write("12345", 5);
            });
        });
    }
    ~HttpTest() override
    {
        // Must happen before the members are destroyed: the server's thread is joined then, and a
        // handler still waiting for the flag would keep that from ending.
        held = false;
        Services::renew<Http>(); // hangs up, so that the server need not wait for it
        loop.step();
    }

    HttpResponse fetch(HttpRequest request)
    {
        std::optional<HttpResponse> response;
        // The handler writes to a local, so the reply has to arrive within the step below; value()
        // throws if it did not. Nothing may be delivered from inside send itself.
        Http::getInstance().send(std::move(request), {this, [&](HttpResponse& r) { response = r; }});
        EXPECT_FALSE(response);
        step();
        return response.value();
    }

    std::atomic<int> calls = 0;
    std::atomic<bool> held = true;
    httplib::Server server;
    // Declared last to be destroyed first, so that the thread is joined while the server, the
    // counter and the flag still exist.
    Listening listening{server};
};

TEST_F(HttpTest, PostsItsBodyWithTheHeadersInOrder)
{
    // The server's own reader would sort the headers.
    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    // The port stays 0, which lets the system pick a free one; getsockname then reads it back for
    // the URL.
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    ASSERT_EQ(bind(listener, reinterpret_cast<sockaddr*>(&address), size) | listen(listener, 1), 0);
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);

    // A body makes the request a POST; those without one reach the server's Get handlers. A header
    // with an empty value is sent too, as a bare name and colon.
    Http::getInstance().send({.url = concat("http://127.0.0.1:", ntohs(address.sin_port), "/user/get"),
                              .headers = {{"Content-type", "application/json"}, {"lang", "ko"}, {"remotemac", ""}, {"a", "b"}},
                              .body = "{}"});
    const int peer = accept(listener, nullptr, nullptr);
    std::string wire;
    for (char c; !wire.ends_with("{}") && read(peer, &c, 1) == 1;) wire += c;
    close(peer);
    close(listener);
    EXPECT_THAT(wire, testing::StartsWith("POST /user/get HTTP/1.1\r\n"));
    EXPECT_THAT(wire,
                testing::EndsWith("\r\nContent-type: application/json\r\nlang: ko\r\nremotemac:\r\na: b\r\nContent-Length: 2\r\n\r\n{}"));
}

TEST_F(HttpTest, FetchesFromTheLoopbackPastAnyProxy)
{
    // Names a proxy at port 1 and exempts only another host, so a client that obeyed these
    // variables would not reach the server.
    const Variable proxy("http_proxy", "http://127.0.0.1:1"), exceptions("no_proxy", "none.example");
    EXPECT_EQ(fetch({listening.url("/hello")}).body, "hello");
    EXPECT_EQ(fetch({listening.url("/hello", "http://localhost")}).status, 200);
}

TEST_F(HttpTest, ADownloadFollowsRedirectionsAndIsUnpacked)
{
    server.Get("/moved", [](const Request&, Response& reply) { reply.set_redirect("/packed"), reply.body = "see there"; });
    server.Get("/packed", [](const Request&, Response& reply) {
        reply.set_header("Content-Encoding", "gzip");
        // The length is given because the data holds zero bytes, at which a plain string would
        // end.
        reply.set_content("\x1f\x8b\x08\0\0\0\0\0\0\x03\xcb\x48\xcd\xc9\xc9\x07\0\x86\xa6\x10\x36\x05\0\0\0", 25, "image/png");
    });
    EXPECT_EQ(fetch({listening.url("/moved")}).body, "hello");
    EXPECT_EQ(fetch({listening.url("/packed"), {{"lang", "ko"}}}).body, "hello") << "so is the reply to a call";
}

TEST_F(HttpTest, EveryFailureSaysWhyAndHasNoBody)
{
    server.Get("/moved", [](const Request&, Response& reply) { reply.set_redirect("/hello"); });
    server.Get("/ring", [](const Request&, Response& reply) { reply.set_redirect("/ring"); });
    server.Get("/plain", [](const Request&, Response& reply) { reply.set_redirect("http://morvane.example/"); });
    server.Get("/broken", [](const Request&, Response& reply) { reply.status = 500, reply.body = "<html>"; });
    server.Get("/cut", [](const Request&, Response& reply) {
        reply.set_content_provider(10, "text/plain",
                                   [](size_t offset, size_t, DataSink& sink) { return !offset && sink.write("12345", 5); });
    });
    const std::pair<HttpRequest, const char*> cases[] = {
        {{listening.url("/absent")}, "status 404"},
        {{listening.url("/broken")}, "status 500"},
        {{listening.url("/moved"), {{"usertoken", "secret"}}}, "status 302"},
        {{listening.url("/ring")}, "too many redirections"},
        {{listening.url("/plain")}, "neither https"},
        {{listening.url("/cut")}, "partial"},
        {{.url = listening.url("/held"), .maxBytes = 4}, "too long"},
        {{.url = listening.url("/held"), .idleSeconds = 0.2}, "silent"},
        {{listening.url("/hello"), {{"token", "a\r\nadmin: yes"}}}, "line break"},
        {{"http://127.0.0.1:1/"}, "connect"},
        {{"http://morvane.example/"}, "neither https"},
        {{"http://127.0.0.1.morvane.example/"}, "neither https"},
        {{"http://127.0.0.1@morvane.example/"}, "neither https"},
        {{"file://localhost/etc/passwd"}, "neither https"},
        {{""}, "neither https"},
    };
    for (const auto& [request, reason] : cases) {
        const auto response = fetch(request);
        EXPECT_THAT(response.error, HasSubstr(reason)) << request.url;
        EXPECT_EQ(response.body, "");
    }
    // Of the routes used here /hello alone counts, so neither the redirection nor the header with
    // a line break got through to it.
    EXPECT_EQ(calls, 0);
}

TEST_F(HttpTest, APostWhoseConnectionBreaksIsNotSentAgain)
{
    std::atomic<int> purchases = 0;
    // Hangs up without a word, on whichever connection the request came.
    server.Post("/buy", [&](const Request& request, Response&) {
        ++purchases;
        // Looks through the process's own descriptors for the server's end of this connection, the
        // one whose peer has the client's port; getpeername fails on what is no connected socket,
        // so those are passed over.
        for (int file = 0; file < 256; ++file) {
            sockaddr_in peer{};
            socklen_t size = sizeof peer;
            if (getpeername(file, reinterpret_cast<sockaddr*>(&peer), &size) == 0 && ntohs(peer.sin_port) == request.remote_port)
                shutdown(file, SHUT_RDWR);
        }
    });
    EXPECT_TRUE(fetch({listening.url("/hello")}).ok()); // leaves a connection to be kept
    EXPECT_FALSE(fetch({.url = listening.url("/buy"), .body = "{}"}).ok());
    // A kept connection that dies before any reply invites a silent retry, which here would buy
    // twice.
    EXPECT_EQ(purchases, 1);
}

TEST_F(HttpTest, TakesOnlyACertificateThatIsVouchedForAndNamesTheServer)
{
    const std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> key(EVP_PKEY_Q_keygen(nullptr, nullptr, "EC", "P-256"), EVP_PKEY_free);
    const std::unique_ptr<X509, void (*)(X509*)> certificate(X509_new(), X509_free);
    X509_NAME* name = X509_get_subject_name(certificate.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("localhost"), -1, -1, 0);
    // Issuer and subject are the same, so the certificate vouches for itself and is refused until
    // its file is named as an authority below.
    X509_set_issuer_name(certificate.get(), name);
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -3600);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
    X509_set_pubkey(certificate.get(), key.get());
    X509_sign(certificate.get(), key.get(), EVP_sha256());

    httplib::SSLServer secureServer(certificate.get(), key.get());
    secureServer.Post("/", [this](const Request& request, Response& reply) { reply.body = concat(request.body, ++calls); });
    const Listening secure(secureServer);
    const auto call = [&](const char* host) { return fetch({.url = secure.url("/", host), .body = "call "}); };
    EXPECT_THAT(call("https://localhost").error, HasSubstr("certificate"));

    const TempFolder folder;
    const Path authority = folder / "authority.pem";
    // The temporary BIO is freed at the end of this statement, which closes the file before the
    // next request needs it.
    PEM_write_bio_X509(std::unique_ptr<BIO, int (*)(BIO*)>(BIO_new_file(authority.c_str(), "w"), BIO_free).get(), certificate.get());
    const Variable trusted("SSL_CERT_FILE", authority.c_str());
    // Trusted by now, but issued to localhost, so the address is refused. The count of 1 in the
    // next reply shows that the refused calls never reached the handler.
    EXPECT_THAT(call("https://127.0.0.1").error, HasSubstr("certificate"));
    EXPECT_EQ(call("https://localhost").body, "call 1");
}

TEST_F(HttpTest, TellsOfItsProgressAndHoldsUpNoOtherRequest)
{
    patience = 10ms;
    std::vector<std::string> heard;
    const auto note = [&](HttpResponse& response) { heard.push_back(response.body); };
    Http::getInstance().send({listening.url("/held")}, {this, note},
                             {this, [&](int64_t n, int64_t of) { heard.push_back(concat(n, "/", of)); }});
    ASSERT_TRUE(until([&] { return heard.size() == 1; }));
    Http::getInstance().send({listening.url("/hello")}, {this, note});
    ASSERT_TRUE(until([&] { return heard.size() == 2; }));
    held = false;
    ASSERT_TRUE(until([&] { return heard.size() == 4; }));
    // The second request is answered while the first is still stuck at half; it has no progress
    // listener and so adds a single entry.
    EXPECT_THAT(heard, testing::ElementsAre("5/10", "hello", "10/10", "1234512345"));
}

TEST_F(HttpTest, IsBrokenOffWithItsOwnerOrWithTheGame)
{
    Owner page;
    Http::getInstance().send({listening.url("/held")}, {&page, [] { ADD_FAILURE(); }});
    // The transfer still hangs, so the loop has work left; once the owner has ended, it must run
    // dry without the handler being called.
    EXPECT_FALSE(loop.settle(50ms));
    page.end();
    loop.step();
    EXPECT_TRUE(loop.settle(10s));

    Http::getInstance().send({listening.url("/held")}, {this, [] { ADD_FAILURE(); }});
    Services::renew<Http>();
    loop.step();
    EXPECT_TRUE(loop.settle(0ms));
    loop.step();
}

TEST_F(HttpTest, AFetchOfFilesMayBeLetGoByWhoeverHearsItsProgress)
{
    patience = 10ms;
    const TempFolder folder;
    const std::vector<FileFetch::File> files{{listening.url("/held"), folder / "a"}, {listening.url("/held"), folder / "b"}};
    auto fetch = make<FileFetch>(files, 2, FileFetch::Finished(this, [] { ADD_FAILURE(); }));
    // Destroys the fetch from inside its own signal; the transfers are unfinished then, and
    // nothing of them may stay on disk.
    fetch->progress.on(this, [&] { fetch = nullptr; });
    EXPECT_TRUE(until([&] { return !fetch; }));
    EXPECT_THAT(listFiles(folder.path), testing::IsEmpty());
}

// Neither one large file among many, nor one that was compressed a thousandfold, has to fit into memory.
TEST_F(HttpTest, AFetchedFileMayBeOfAnySize)
{
    constexpr size_t Size = 40 << 20;
    server.Get("/film", [](const Request&, Response& reply) {
        // Hands out at most 1 MiB a call and is called again until all 40 MiB are sent.
        reply.set_content_provider(Size, "video/mp4", [](size_t, size_t length, DataSink& sink) {
            return sink.write(std::string(std::min<size_t>(length, 1 << 20), 'x').data(), std::min<size_t>(length, 1 << 20));
        });
    });
    const TempFolder folder;
    std::vector<FileFetch::File> files(10, {listening.url("/hello"), folder / "small"});
    files.push_back({listening.url("/film"), folder / "film"});
    std::vector<FileFetch::Outcome> outcomes;
    const FileFetch fetch(files, 10, {this, [&](size_t, FileFetch::Outcome outcome) { outcomes.push_back(outcome); }});
    ASSERT_TRUE(until([&] { return outcomes.size() == files.size(); }));
    EXPECT_THAT(outcomes, testing::Each(FileFetch::Stored));
    EXPECT_EQ(std::filesystem::file_size(folder / "film"), Size);
}

TEST(PercentEncode, MakesOneHarmlessStep)
{
    // A slash, question mark or hash is encoded so that the text stays a single path part. Dots
    // pass unless the text is just "..", which would climb a folder; the Korean letter is encoded
    // byte by byte from its UTF-8 form.
    for (const auto& [text, encoded] :
         {std::pair{"a-Z_0.9~", "a-Z_0.9~"}, {"../a b?c#%", "..%2Fa%20b%3Fc%23%25"}, {"..", "%2E%2E"}, {"등", "%EB%93%B1"}})
        EXPECT_EQ(percentEncode(text), encoded);
}
