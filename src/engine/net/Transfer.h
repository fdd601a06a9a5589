#pragma once
#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

// What a request's handle and the worker thread share.
struct Transfer {
    std::string url;
    std::optional<std::string> form;               // encoded; with one the request is a POST
    std::string contentType;                       // of what is posted; empty for a form
    float timeout = 0;                             // seconds: of a POST for all of it, of a GET without a new byte
    std::function<void(std::string& body)> finish; // the last step of one that went well

    std::atomic<float> progress = 0;
    std::atomic<bool> dropped = false;
    std::atomic<bool> done = false;
    std::shared_ptr<void> underWay; // held by each one that is
    uint64_t frame = 0;             // a test's answer is not seen before this frame,
    double earliest = 0;            // nor before this moment of the game

    // Written by the worker thread until `done` is set, and by nobody after that.
    int64_t status = 0;
    std::string body;
    std::string error;

    void Finish(); // runs the last step and sets `done`
};

// The thread on which all transfers run.
class HttpWorker {
public:
    static void Start(std::shared_ptr<Transfer> transfer);
    static void Drop(const std::shared_ptr<Transfer>& transfer); // returns at once
    static bool IsBusy();                                        // an answer or a file is on its way
};
