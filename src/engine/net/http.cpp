/*
 * Runs HTTP requests on one background thread around a libcurl multi handle. startTransfer()
 * counts the job, queues a Transfer and wakes the thread; run() empties the queue, begin() sets up
 * an easy handle, and end() turns the outcome into a reply. Refused and completed transfers both
 * leave through finish(), which runs the digest, marks the state done and lowers networkJobs. The
 * caller's handle and the thread share one State, so the reply belongs to the thread until done is
 * set.
 */
#include "engine/net/http.h"

#include "engine/net/loopback.h"

#include <curl/curl.h>

#include <algorithm>
#include <cctype>
#include <mutex>
#include <thread>
#include <unordered_map>

std::atomic<int> networkJobs{0};
std::mutex networkAnswers;
std::atomic<bool> networkCut{false};

namespace {

// What one transfer needs while libcurl works on it.
struct Exchange {
    Transfer transfer;
    curl_slist* headers = nullptr;
    char error[CURL_ERROR_SIZE] = "";
    size_t largestBody = 0;
    std::string* body = nullptr;
    const std::atomic<bool>* cancelled = nullptr;
};

// Returning less than it was given makes libcurl abort the transfer. The limit itself still fits:
// with a limit of 10 and 8 bytes held, a chunk of 2 is kept and one of 3 ends it.
size_t receiveBody(char* data, size_t size, size_t count, void* user)
{
    auto& exchange = *static_cast<Exchange*>(user);
    if (exchange.body->size() + size * count > exchange.largestBody) return 0;
    exchange.body->append(data, size * count);
    return size * count;
}

// Anything but 0 makes libcurl abort the transfer, so the flag can be returned as it is.
int checkCancelled(void* user, curl_off_t, curl_off_t, curl_off_t, curl_off_t)
{
    return static_cast<Exchange*>(user)->cancelled->load();
}

// "Text/HTML ; charset=utf-8" gives "text/html". Without a semicolon find() gives npos, and min()
// keeps the whole length; a missing header gives an empty string.
std::string plainType(const char* header)
{
    std::string type = header ? header : "";
    type.resize(std::min(type.size(), type.find(';')));
    while (!type.empty() && type.back() == ' ') type.pop_back();
    std::transform(type.begin(), type.end(), type.begin(), [](unsigned char c) { return std::tolower(c); });
    return type;
}

}

// The thread that runs all transfers. It starts with the first one and ends with the program.
class Network {
public:
    static Network& get()
    {
        static Network network;
        return network;
    }

    void add(Transfer transfer)
    {
        std::lock_guard guard(lock);
        // Started under the lock, so that two first callers can't both start a thread.
        if (!thread.joinable()) thread = std::thread([this] { run(); });
        waiting.push_back(std::move(transfer));
        // A wake-up sent while the thread isn't polling ends its next poll at once, so a transfer
        // queued just before the poll doesn't wait for the timeout.
        curl_multi_wakeup(multi);
    }

    static Transfer newTransfer(HttpRequest request, std::function<void(HttpReply&)> digest)
    {
        Transfer transfer;
        transfer.state = std::make_shared<Transfer::State>();
        transfer.state->request = std::move(request);
        transfer.state->digest = std::move(digest);
        return transfer;
    }

private:
    std::mutex lock; // guards the next three
    std::vector<Transfer> waiting;
    bool quitting = false;
    std::thread thread;

    // Other threads only call curl_multi_wakeup on it. The map has no lock either: the network
    // thread alone uses it, and the destructor after the join.
    CURLM* multi;
    std::unordered_map<CURL*, std::unique_ptr<Exchange>> exchanges;

    Network()
    {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi = curl_multi_init();
    }

    ~Network()
    {
        {
            std::lock_guard guard(lock);
            quitting = true;
        }
        curl_multi_wakeup(multi);
        // Only after the join may this thread touch the exchanges. Those still under way are
        // dropped without running their digests.
        if (thread.joinable()) thread.join();
        while (!exchanges.empty()) release(exchanges.begin()->first);
        curl_multi_cleanup(multi);
    }

    void run()
    {
        std::vector<Transfer> added;
        for (;;) {
            {
                std::lock_guard guard(lock);
                if (quitting) return;
                // Takes the whole queue in one step, so that callers of add() don't wait while
                // begin() sets transfers up.
                added.swap(waiting);
            }
            for (auto& transfer : added) begin(std::move(transfer));
            added.clear();

            int running = 0;
            curl_multi_perform(multi, &running);
            int left = 0;
            while (CURLMsg* message = curl_multi_info_read(multi, &left))
                if (message->msg == CURLMSG_DONE) end(message->easy_handle, message->data.result);
            // cancel() doesn't wake the poll, so with transfers under way it lasts a second at
            // most before the flag is looked at again. With none, only add() or the destructor
            // matters, and both wake it.
            curl_multi_poll(multi, nullptr, 0, exchanges.empty() ? 60'000 : 1000, nullptr);
        }
    }

    void begin(Transfer transfer)
    {
        const std::string host = hostOfAddress(transfer.state->request.url);
        if (!mayReach(host)) {
            transfer.state->reply.error = "there is no network";
            // Goes through finish() like any other, or networkJobs would stay raised and the
            // caller would wait forever.
            finish(*transfer.state);
            return;
        }
        CURL* easy = curl_easy_init();
        // On the heap, so that the pointers libcurl gets to the exchange and its error buffer hold
        // while the map changes.
        auto& exchange = *(exchanges[easy] = std::make_unique<Exchange>());
        Transfer::State& state = *transfer.state;
        const HttpRequest& request = state.request;
        exchange.largestBody = request.largestBody;
        exchange.body = &state.reply.body;
        exchange.cancelled = &state.cancelled;

        curl_easy_setopt(easy, CURLOPT_URL, request.url.c_str());
        if (isLoopback(host))
            curl_easy_setopt(easy, CURLOPT_PROXY, ""); // a proxy would look on its own computer
        curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 5L);
        // Without this libcurl may use signals for time limits, which doesn't suit a program with
        // several threads.
        curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);
        curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");
        curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, exchange.error);
        curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, receiveBody);
        curl_easy_setopt(easy, CURLOPT_WRITEDATA, &exchange);
        curl_easy_setopt(easy, CURLOPT_XFERINFOFUNCTION, checkCancelled);
        curl_easy_setopt(easy, CURLOPT_XFERINFODATA, &exchange);
        // libcurl calls the progress function, and so notices a cancel, only with this set to 0.
        curl_easy_setopt(easy, CURLOPT_NOPROGRESS, 0L);
        if (request.seconds > 0) {
            // libcurl takes 0 as no limit, so a tiny time is raised: 0.0004 seconds would be cut
            // to 0 and becomes 1 millisecond.
            curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, std::max(1L, long(request.seconds * 1000)));
        } else {
            curl_easy_setopt(easy, CURLOPT_LOW_SPEED_LIMIT, 1L);
            curl_easy_setopt(easy, CURLOPT_LOW_SPEED_TIME, 30L);
        }
        if (request.cookies) {
            curl_easy_setopt(easy, CURLOPT_SHARE, request.cookies->share);
            curl_easy_setopt(easy, CURLOPT_COOKIEFILE, "");
        }
        if (request.method == "POST" || request.method == "PUT") {
            curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
            // libcurl doesn't copy the body; it must stay unchanged in the state until the handle
            // is gone. The size is given apart, so that zero bytes in it don't end it.
            curl_easy_setopt(easy, CURLOPT_POSTFIELDS, request.body.c_str());
            // A name without a value removes the header that libcurl may add itself, and with it
            // the wait for the server's go-ahead before the body.
            exchange.headers = curl_slist_append(exchange.headers, "Expect:");
        }
        // libcurl repeats a request whose kept connection closes without an answer. The server may have
        // counted it.
        if (request.method != "GET") curl_easy_setopt(easy, CURLOPT_FRESH_CONNECT, 1L);
        // For PUT this replaces only the word POST; the body is still sent as set above.
        if (request.method != "GET" && request.method != "POST")
            curl_easy_setopt(easy, CURLOPT_CUSTOMREQUEST, request.method.c_str());
        // A header with a line break in it is left out, as the rest would be read as another
        // header line.
        for (const auto& [name, value] : request.headers)
            if ((name + value).find_first_of("\r\n") == std::string::npos)
                exchange.headers = curl_slist_append(exchange.headers, (name + ": " + value).c_str());
        curl_easy_setopt(easy, CURLOPT_HTTPHEADER, exchange.headers);
        // Keeps the state alive, with the body, reply and cancel flag that libcurl reaches by
        // pointer, even when the caller has dropped its handle.
        exchange.transfer = std::move(transfer);
        curl_multi_add_handle(multi, easy);
    }

    void end(CURL* easy, CURLcode result)
    {
        Exchange& exchange = *exchanges[easy];
        // A copy, because release() erases the exchange while finish() still needs the state.
        const Transfer transfer = exchange.transfer;
        Transfer::State& state = *transfer.state;
        HttpReply& reply = state.reply;
        long status = 0;
        char* type = nullptr;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        curl_easy_getinfo(easy, CURLINFO_CONTENT_TYPE, &type);
        reply.status = int(status);
        reply.contentType = plainType(type);
        // A failed exchange counts before the status: a body over the limit fails although the
        // status is 200. The error buffer says more than the general text, but can be empty.
        if (result != CURLE_OK)
            reply.error = exchange.error[0] ? exchange.error : curl_easy_strerror(result);
        else if (status < 200 || status > 299)
            reply.error = "status " + std::to_string(status);
        release(easy);
        finish(state);
    }

    // The digest also sees failed replies, but not cancelled ones. What it throws becomes the
    // reply's error, so that the transfer still gets done.
    static void finish(Transfer::State& state)
    {
        try {
            if (state.digest && !state.cancelled) state.digest(state.reply);
        } catch (const std::exception& fault) {
            state.reply.error = fault.what();
        }
        // Frees what the digest captured before anybody sees the transfer as done.
        state.digest = nullptr;
        const std::lock_guard guard(networkAnswers);
        // Pairs with the acquire in Transfer::done(): who sees true also sees the finished reply.
        state.done.store(true, std::memory_order_release);
        networkJobs--; // last, so that whoever has waited for it finds the reply
    }

    void release(CURL* easy)
    {
        curl_multi_remove_handle(multi, easy);
        curl_easy_cleanup(easy);
        // libcurl doesn't copy the header list, so it is freed after the handle. Erasing comes
        // last, as it may drop the last hold on the cookie jar that the handle shared.
        curl_slist_free_all(exchanges[easy]->headers);
        exchanges.erase(easy);
    }
};

CookieJar::CookieJar() : share(curl_share_init())
{
    curl_share_setopt(static_cast<CURLSH*>(share), CURLSHOPT_SHARE, CURL_LOCK_DATA_COOKIE);
}

// A share can't be cleaned up while a handle uses it. Each request holds its jar until release()
// has cleaned up the handle.
CookieJar::~CookieJar() { curl_share_cleanup(static_cast<CURLSH*>(share)); }

static std::string secretServer, serverSecret;

void useServerSecret(const std::string& address, const std::string& secret)
{
    // The slash ends the port, so that a server on port 80 doesn't also match one on port 8080.
    secretServer = address + "/";
    serverSecret = secret;
}

Transfer startTransfer(HttpRequest request, std::function<void(HttpReply&)> digest)
{
    // Counted before it is queued, or the thread could finish it and lower the count first.
    networkJobs++;
    // libcurl keeps this header to itself when another server is redirected to.
    if (!serverSecret.empty() && request.url.starts_with(secretServer))
        request.headers.emplace_back("Authorization", "Bearer " + serverSecret);
    auto transfer = Network::newTransfer(std::move(request), std::move(digest));
    Network::get().add(transfer);
    return transfer;
}

bool isWebAddress(const std::string& address) { return !hostOfAddress(address).empty(); }

// No scheme is guessed, so a bare "host/path" gives an empty string, as does an address that can't
// be parsed. Each text that libcurl hands out is freed here after it is copied.
std::string hostOfAddress(const std::string& address)
{
    std::string host;
    CURLU* parts = curl_url();
    char* text = nullptr;
    if (curl_url_set(parts, CURLUPART_URL, address.c_str(), 0) == CURLUE_OK &&
        curl_url_get(parts, CURLUPART_SCHEME, &text, 0) == CURLUE_OK) {
        std::string scheme = text;
        curl_free(text);
        if ((scheme == "http" || scheme == "https") &&
            curl_url_get(parts, CURLUPART_HOST, &text, 0) == CURLUE_OK) {
            host = text;
            curl_free(text);
        }
    }
    curl_url_cleanup(parts);
    return host;
}
