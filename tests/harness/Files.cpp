/*
 * Gives tests temporary folders, whole files as strings, zip archives and a process that dies in
 * the middle of its work. Zip builds its archive in a TestFolder and returns the bytes, so the
 * file itself is gone afterwards.
 */
#include "harness/Files.h"

#include <csignal>
#include <fstream>
#include <sstream>
#include <stdexcept>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>
#include <zip.h>

TestFolder::TestFolder() {
    std::string name = std::filesystem::temp_directory_path() / "gloamrift-XXXXXX";
    // mkdtemp writes the real name over the six X, in place.
    if (!mkdtemp(name.data())) throw std::runtime_error("no folder for the test");
    path = name;
}

std::string ReadFile(const std::filesystem::path& path) {
    std::ostringstream bytes;
    bytes << std::ifstream(path, std::ios::binary).rdbuf();
    return bytes.str();
}

void WriteFile(const std::filesystem::path& path, const std::string& bytes) {
    std::ofstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error(path.string() + " can't be written");
    file << bytes; // what finds no room is cut off: so do tests fill a disk
}

std::string Zip(const std::map<std::string, std::string>& files, bool deflated) {
    TestFolder folder;
    std::string path = folder.path / "zip";
    zip_t* zip = zip_open(path.c_str(), ZIP_CREATE, nullptr);
    for (auto& [name, bytes] : files) {
        // With the last 0 of the buffer, libzip doesn't take over the bytes: they must live until
        // zip_close, which reads them and writes the archive.
        auto index = zip_file_add(zip, name.c_str(), zip_source_buffer(zip, bytes.data(), bytes.size(), 0), 0);
        zip_set_file_compression(zip, index, deflated ? ZIP_CM_DEFLATE : ZIP_CM_STORE, 0);
    }
    if (zip_close(zip) != 0) throw std::runtime_error("no zip file for the test");
    return ReadFile(path);
}

void RunAndKill(const std::function<void(int round)>& call, int milliseconds) {
    int ready[2];
    if (pipe(ready) != 0) throw std::runtime_error("no pipe for the test");
    pid_t child = fork();
    // The child never leaves this block, so it can't go on with the parent's tests.
    if (child == 0) {
        for (int round = 0;; ++round) {
            call(round);
            if (round == 0 && write(ready[1], "1", 1) != 1) _exit(1);
        }
    }
    // With its own writing end closed, the parent's read returns 0 if the child dies early,
    // instead of waiting for ever.
    close(ready[1]);
    char first = 0;
    if (read(ready[0], &first, 1) != 1) throw std::runtime_error("the process ended in its first round");
    close(ready[0]);
    std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
}
