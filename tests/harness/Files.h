#pragma once
#include <filesystem>
#include <functional>
#include <map>
#include <string>

// A folder that goes with the test.
struct TestFolder {
    TestFolder();
    ~TestFolder() { std::filesystem::remove_all(path); }
    std::filesystem::path path;
};

std::string ReadFile(const std::filesystem::path& path);
void WriteFile(const std::filesystem::path& path, const std::string& bytes);

std::string Zip(const std::map<std::string, std::string>& files, bool deflated = true);

// Runs a call again and again in a process of its own, and kills that so many milliseconds after the first round.
void RunAndKill(const std::function<void(int round)>& call, int milliseconds);
