// The account server: who somebody is. And the calls of the game server that change that.
#include "devserver/call.h"
#include "devserver/secrets.h"
#include "engine/system/crypto.h"

namespace devserver {
namespace {

// Lets people in and changes who they are. Each way of logging in ends in admit, which stores the
// digest of a token and sends the token itself, so that later calls can be matched to the account.
// Refusals carry the negative codes below. Joining turns a guest's account into a member's in
// place, and withdrawing only marks the account, which is why the ways back into an existing one
// check that mark.
constexpr int WrongPassword = -1, IdTaken = -4, BadNewPassword = -5;
constexpr int UnknownId = -1001, SocialFailure = -1004, NoEmail = -1005, BadPassword = -1006, Locked = -1007, Withdrawn = -1008;
constexpr int TriesBeforeLock = 5;
constexpr Time LockTime = 10 * Minute;

// Dots are counted over the whole text: a name with one dot before the at sign leaves room for
// just one more in the domain.
bool isEmail(const std::string& id)
{
    const auto dots = std::ranges::count(id, '.');
    return id.size() <= 64 && id.find('@') != id.npos && (dots == 1 || dots == 2);
}

// 8 to 16 letters and digits, some of both.
bool isPassword(const std::string& text)
{
    // The bytes are taken as unsigned because isalpha and isdigit are undefined for negative
    // values. Anything that is neither letter nor digit makes the sum smaller than the size and
    // fails the text.
    const auto letters = std::ranges::count_if(text, [](unsigned char c) { return std::isalpha(c); });
    const auto digits = std::ranges::count_if(text, [](unsigned char c) { return std::isdigit(c); });
    return text.size() >= 8 && text.size() <= 16 && letters && digits && letters + digits == std::ssize(text);
}

void setPassword(Login& login, const std::string& password)
{
    // The salt has to be renewed before the digest is made from it. Since it changes each time,
    // the same password set twice is stored differently.
    login.salt = newSecret();
    login.password = digest(password, login.salt);
}

// Ids are compared in lower case. An empty one matches nobody, so a blank field cannot find an
// account whose id is not set yet.
Account* named(World& world, const std::string& userid)
{
    return world.find([id = engine::lowerCase(userid)](auto& account) { return !id.empty() && account.login.userid == id; });
}

// Refuses instead of returning null, with one code for an id that nobody has and another for a
// withdrawn account.
Account& known(Call& call, std::string_view field)
{
    Account* account = named(call.world, call.text(field));
    require(account, UnknownId);
    require(!account->login.withdrawn, Withdrawn);
    return *account;
}

// A new token signs every other device out.
void admit(Call& call, Account& account, const std::string& token = newSecret())
{
    account.login.token = digest(token);
    call.response = {{"userid", account.login.userid}, {"useridx", concat(account.idx)}, {"userToken", token}};
}

void createGuest(Call& call)
{
    Account& account = call.world.addAccount(Login::Guest);
    account.login.userid = "guest" + newSecret(); // whoever knows it is the guest
    admit(call, account);
}

// There is no social network to ask, so every token stands for one person.
void socialLogin(Call& call)
{
    const std::string token = call.text("access_token");
    require(!token.empty(), SocialFailure);
    // The id is derived from the token alone, so the same token leads back to the same account the
    // next time.
    const std::string userid = digest(token).substr(0, 16) + "@social.example";
    Account* account = named(call.world, userid);
    if (!account) account = &call.world.addAccount(Login::Social);
    // A member may have joined under this very id, because it also passes isEmail. Such an account
    // is not handed out here.
    require(account->login.kind == Login::Social, SocialFailure);
    require(!account->login.withdrawn, Withdrawn);
    account->login.userid = userid;
    admit(call, *account);
}

void passwordLogin(Call& call)
{
    require(isEmail(call.text("userid")), NoEmail);
    Account& account = known(call, "userid");
    Login& login = account.login;
    require(login.kind == Login::Member, SocialFailure);
    // The lock is checked before the password, so even the right one is refused until the time is
    // over.
    require(call.world.now >= login.lockedUntil, Locked);
    if (digest(call.text("passwd"), login.salt) != login.password) {
        // The count goes on after a lock: the fifth wrong password locks, then the tenth. Only a
        // right one sets it back to 0.
        if (++login.wrongPasswords % TriesBeforeLock == 0) login.lockedUntil = call.world.now + LockTime;
        refuse(WrongPassword);
    }
    login.wrongPasswords = 0;
    admit(call, account);
}

void storedLogin(Call& call)
{
    Account& account = known(call, "userid");
    if (account.login.kind == Login::Guest) return admit(call, account);
    const std::string token = json::text(call.request.body, "userToken");
    // A token that is valid but belongs to somebody else does not do.
    require(call.world.holderOf(token) == &account, SessionInvalid);
    admit(call, account, token); // it stays, so that a reply lost on the way locks nobody out
}

// The order matters: a login by password also sends the userid, so passwd has to be looked for
// first. A call with none of the three fields makes a new guest.
void login(Call& call)
{
    if (call.has("access_token")) return socialLogin(call);
    if (call.has("passwd")) return passwordLogin(call);
    if (call.has("userid")) return storedLogin(call);
    createGuest(call);
}

// How the application names itself before a login. No other call asks for the token that it gets.
const std::string& secureKey()
{
    // Made at the first call and then kept while the server runs, since giveAppToken compares with
    // the key handed out earlier.
    static const std::string key = newSecret();
    return key;
}

void giveAppToken(Call& call)
{
    require(call.header("authorization") == "Basic " + engine::toBase64("qk:" + secureKey()), NotAllowed);
    call.response["appToken"] = newSecret();
}

// A guest who joins keeps everything.
void join(Call& call)
{
    const std::string userid = call.text("userid"), password = call.text("passwd"), guestToken = call.header("usertoken");
    require(isEmail(userid), NoEmail);
    require(isPassword(password), BadPassword);
    require(!named(call.world, userid), IdTaken);
    // Without a guest token a fresh guest is made and converted the same way. The id and the
    // password are checked before this, so a refusal over them leaves no empty account behind.
    Account* account = guestToken.empty() ? &call.world.addAccount(Login::Guest) : call.world.holderOf(guestToken);
    require(account && account->login.kind == Login::Guest, SessionInvalid);
    account->login.kind = Login::Member;
    account->login.userid = engine::lowerCase(userid);
    setPassword(account->login, password);
}

// No letter leaves this machine, so the password stays as it is.
void searchPassword(Call& call)
{
    require(isEmail(call.text("email")), NoEmail);
    require(known(call, "email").login.kind == Login::Member, SocialFailure);
}

void changePassword(Call& call)
{
    Login& login = call.player().login;
    const std::string password = call.text("newPasswd");
    // Guests and social accounts get the same answer as a wrong old password.
    require(login.kind == Login::Member && digest(call.text("oldPasswd"), login.salt) == login.password, WrongPassword);
    require(isPassword(password) && password == call.text("rePasswd"), BadNewPassword);
    setPassword(login, password);
}

void withdraw(Call& call)
{
    Account& account = call.player();
    // The account and its userid stay, so a later login is told of the withdrawal and nobody else
    // can join under that id.
    account.login.withdrawn = true;
    account.login.token.clear();
    account.nickname.clear(); // free for others
}

} // namespace

const std::vector<Route> AccountRoutes{
    {"token/app/qk/secure/get", [](Call& call) { call.response["secureKey"] = secureKey(); }, Route::Platform},
    {"token/app/get", giveAppToken, Route::Platform},
    {"user/login/post", login, Route::Platform},
    {"user/post", join, Route::Platform},
    {"user/passSearch/post", searchPassword, Route::Anyone},
    {"user/pass/put", changePassword},
    {"user/out/delete", withdraw},
};

} // namespace devserver
