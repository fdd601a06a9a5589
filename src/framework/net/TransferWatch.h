#pragma once

namespace Kesh {

// Looks each frame whether a transfer still moves, and says when the log should hear of it.
class TransferWatch {
public:
    void Begin();
    bool HasGrown(float progress); // since the last look
    double Stalled() const;        // milliseconds since it has grown
    bool IsTimeToTell();           // once a second
    void Tell();                   // when it is time

private:
    float last = 0;
    double growTime = 0, logTime = 0;
};

} // namespace Kesh
