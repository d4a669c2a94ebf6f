/*
 * Feeds the sweepstakes client prepared server replies and checks what it keeps of them, such as
 * the session, balance, entries and prizes, and what it then puts into a signed request. The
 * fixture makes one client from a key and a secret of 32 characters, and its state runs on from
 * reply to reply, so the order of the calls in the first test matters. The payee form is tried
 * alone: its setters keep what can be used, and its check names the first wrong field.
 */
#include "games/scratch_cards/sweepstakes/sweepstakes_sdk.h"
#include "games/scratch_cards/windows/cash_out_popup.h"
#include "tests/player/player_fixture.h"

#include <gmock/gmock.h>

namespace {

class SweepstakesTest : public PlayerTest {
protected:
    SweepstakesTest()
    {
        config.apiKey = std::string(32, 'k');
        config.apiSecret = std::string(32, 's');
        sdk = SweepstakesSDK::make(config, "1.2");
    }
    // Whether the caller heard of the reply.
    bool answer(const char* reply)
    {
        // The callback holds this local by reference, so a reply has to be handled before the call
        // returns.
        bool heard = false;
        sdk->OnSweepstakesResponse(Json::parse(reply).value_or(Json()),
                                   [&](const std::string&, const Json&) { heard = true; });
        return heard;
    }
    SweepstakesConfig config;
    std::unique_ptr<SweepstakesSDK> sdk;
};

} // namespace

TEST_F(SweepstakesTest, ASessionAndBalancesFollowTheServer)
{
    std::string endpoint;
    // Starts as true, so the check for false also proves that the callback ran.
    bool granted = true;
    const auto answered = [&](const std::string& called, const Json& payload) {
        endpoint = called;
        EXPECT_TRUE(payload.empty());
    };
    sdk->Redeem(5, answered, [&](bool paid) { granted = paid; });
    EXPECT_EQ(endpoint, "redeem") << "answered at once, without a session";
    EXPECT_FALSE(granted);
    // Until the server has given a hash the device is described by its details; afterwards the
    // hash stands alone.
    EXPECT_TRUE(sdk->SignRequest({})["request"]["device"].contains("type"));

    EXPECT_TRUE(answer(
        R"({"payload":{"device":{"hash":"h1"},"prizes":[{"type":"cash","value":0.125},{"type":"car","value":9}]},
        "response":{"endpoint":"initialize","error":false,"session":"s1","balance":0.125,"entries":40}})"));
    EXPECT_TRUE(sdk->Initialized());
    // 0.125 lies midway between two cents and is kept as 0.12, not 0.13.
    EXPECT_DOUBLE_EQ(sdk->Balance(), 0.12);
    ASSERT_EQ(sdk->Distribution().size(), 2u);
    // The 9 of the car is dropped because that prize is not cash, and the frequency missing from
    // the reply reads as 1.
    EXPECT_EQ(sdk->Distribution()[1].Value, 0);
    EXPECT_EQ(sdk->Distribution()[1].Frequency, 1);
    const Json request = sdk->SignRequest(Json::object({{"count", 1}}))["request"];
    EXPECT_EQ(request["device"].write(), R"({"hash":"h1"})");
    EXPECT_EQ(request["session"].toText(), "s1");
    EXPECT_EQ(request["signature"].toText().size(), 128u);

    EXPECT_TRUE(answer(R"({"response":{"endpoint":"perform","entries":41,"last":{"entries":40}}})"));
    EXPECT_EQ(sdk->Entries(), 41);
    EXPECT_EQ(sdk->LastEntries(), 40);
    // A reply without a balance leaves the last one standing.
    EXPECT_DOUBLE_EQ(sdk->Balance(), 0.12);
    EXPECT_TRUE(answer(R"({"response":{"endpoint":"perform","entries":null,"balance":"much"}})"));
    EXPECT_DOUBLE_EQ(sdk->Balance(), 0.12) << "what can't be read changes nothing";
    // A reply that disables is kept from the caller, and its 7 entries are not taken over either.
    EXPECT_FALSE(answer(R"({"response":{"endpoint":"perform","disable":true,"entries":7}})"));
    EXPECT_EQ(sdk->Entries(), 41);
    EXPECT_FALSE(answer("null")) << "the request has failed";
    EXPECT_TRUE(answer(R"({"payload":{"destroyed":"other"},"response":{"endpoint":"terminate"}})"));
    EXPECT_FALSE(sdk->Initialized());
}

TEST_F(SweepstakesTest, NeedsAKeyAndASecretOfTheRightLength)
{
    config.apiSecret = "short";
    EXPECT_FALSE(SweepstakesSDK::make(config, "1"));
}

TEST_F(SweepstakesTest, TakesOnlyWhatCanBeUsedOfTheForm)
{
    PayeeForm form;
    // One form serves all rows, so the empty results show that a bad address wipes the one before
    // it.
    for (const auto& [typed, kept] : {std::pair{" Ann.Lee@Mail.Example.org ", "Ann.Lee@Mail.Example.org"},
                                      {"ann@localhost", ""},
                                      {"ann", ""}}) {
        form.setEmail(typed);
        EXPECT_EQ(form.payee.email, kept);
    }
    // Unlike the address, a phone number that can't be used leaves the former one in place: the
    // second row still has the number of the first.
    for (const auto& [typed, kept] : {std::pair{"2025550143", 2025550143ll},
                                      {"(202) 555", 2025550143ll},
                                      {"9175550143", 9175550143ll},
                                      {"91755501430", 9175550143ll}}) {
        form.setPhone(typed);
        EXPECT_EQ(form.payee.phone, kept) << typed;
    }
    form.setPhone("9175550143");
    form.setEmail("ann@mail.org");
    form.setBirthdate("01/31/90");
    form.setPayMethod(2);
    EXPECT_EQ(form.payee.payMethod, "check");
    form.payee.firstName = form.payee.lastName = form.payee.addressOne = form.payee.addressTwo =
        form.payee.city = "x";
    form.payee.state = "NY";
    form.payee.zip = "10001";
    EXPECT_TRUE(form.CheckInput());
    form.setPhone("(303) 555-0199"); // the number that is kept is no longer the player's
    EXPECT_EQ(form.firstWrong(), PayeeForm::Phone);
    // The same ten digits are taken once they come without brackets and dashes.
    form.setPhone("3035550199");
    form.payee.addressTwo.clear();
    EXPECT_EQ(form.firstWrong(), PayeeForm::AddressTwo);
}
