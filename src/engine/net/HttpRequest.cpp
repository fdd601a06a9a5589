#include "engine/net/HttpRequest.h"
#include "engine/core/PerRun.h"
#include "engine/data/TextTools.h"
#include "engine/net/HttpStandIn.h"
#include "engine/net/Transfer.h"
#include "engine/time/Clock.h"

static constexpr float longestSilence = 60; // seconds without a byte that end a GET
static PerRun<float> timeoutLimit, answerDelay;

static Shared<HttpRequest> Start(const HttpStandIn::Call& call, float timeout, HttpRequest::Finish finish = nullptr) {
    auto transfer = std::make_shared<Transfer>();
    transfer->url = call.url;
    transfer->finish = std::move(finish);
    // A limit only shortens: with 5, a timeout of 30 becomes 5 and one of 2 stays 2.
    transfer->timeout = *timeoutLimit > 0 ? std::min(timeout, *timeoutLimit) : timeout;
    if (call.isPost) {
        // Set even when there is nothing to send, as a form is what makes the worker POST. The
        // pairs a=1 and b=2 are then appended as "a=1&b=2".
        transfer->form = call.bytes;
        transfer->contentType = call.contentType;
        for (auto& [name, value] : call.form)
            *transfer->form +=
                (transfer->form->empty() ? "" : "&") + TextTools::EscapeData(name) + "=" + TextTools::EscapeData(value);
    }
    if (HttpStandIn::IsUsed() && !call.url.starts_with("file:")) {
        auto answer = HttpStandIn::Ask(call);
        transfer->frame = Clock::FrameNumber() + answer.frames;
        transfer->status = answer.status;
        (answer.status == 0 ? transfer->error : transfer->body) = std::move(answer.body);
        // Runs on the caller's thread and sets `done` at once; the frame number set above is what
        // holds the answer back.
        transfer->Finish();
    } else {
        if (call.isPost) transfer->earliest = Clock::GameSeconds() + *answerDelay;
        HttpWorker::Start(transfer);
    }
    return std::make_shared<HttpRequest>(std::move(transfer));
}

Shared<HttpRequest> HttpRequest::Get(std::string url, Finish finish) {
    return Start({std::move(url)}, longestSilence, std::move(finish));
}

Shared<HttpRequest> HttpRequest::Post(std::string url, const Form& form, float timeout) {
    return Start({std::move(url), true, form}, timeout);
}

Shared<HttpRequest> HttpRequest::PostBytes(std::string url, std::string bytes, std::string contentType, float timeout) {
    return Start({std::move(url), true, {}, std::move(bytes), std::move(contentType)}, timeout);
}

HttpRequest::HttpRequest(std::shared_ptr<Transfer> transfer) : _transfer(std::move(transfer)) {}

HttpRequest::~HttpRequest() {
    // Asks the raw flag, not IsDone: an answer that is only held back has already left the worker.
    if (!_transfer->done) HttpWorker::Drop(_transfer);
}

bool HttpRequest::IsDone() const {
    // For a GET from the network, frame and earliest are 0, so `done` alone decides.
    return _transfer->done && Clock::FrameNumber() >= _transfer->frame && Clock::GameSeconds() >= _transfer->earliest;
}

float HttpRequest::Progress() const {
    return IsDone() ? 1 : _transfer->frame > 0 ? 0 : _transfer->progress.load();
}

const std::string& HttpRequest::Error() const {
    static const std::string none;
    return IsDone() ? _transfer->error : none;
}

int64_t HttpRequest::Status() const {
    return IsDone() ? _transfer->status : 0;
}

const std::string& HttpRequest::Body() const {
    static const std::string none;
    return IsDone() ? _transfer->body : none;
}

void HttpRequest::LimitTimeouts(float seconds) {
    timeoutLimit = seconds;
}

void HttpRequest::DelayAnswers(float seconds) {
    answerDelay = seconds;
}
