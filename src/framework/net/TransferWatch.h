#pragma once

namespace Kesh {

// Looks each frame whether a transfer still moves, and tells the log of it once a second.
class TransferWatch {
public:
    void Begin();
    bool HasGrown(float progress); // since the last look
    double Stalled() const;        // milliseconds since it has grown
    void Tell();

private:
    float last = 0;
    double growTime = 0, logTime = 0;
};

} // namespace Kesh
