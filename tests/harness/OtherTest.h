#pragma once
#include <map>
#include <string>
#include <sys/types.h>

// A test in a process of its own: one that runs only when it is asked for, as its name begins with DISABLED_. It is
// told in the environment what it needs.
class OtherTest {
public:
    OtherTest(const std::string& name, const std::map<std::string, std::string>& told);
    ~OtherTest() { Kill(); }
    OtherTest(const OtherTest&) = delete;

    bool IsOver();
    bool HasPassed();        // waits for its end
    std::string End() const; // once it is over: how it came to that
    void Kill();             // at once, as when a plug is pulled
    void Freeze();           // as a device does that is busy with something else
    void Thaw();

    static std::string Told(const char* name); // empty when nobody did

private:
    pid_t _process;
    int _status = 0;
};
