/*
 * Checks that Preferences brings typed values back from its file, and what happens when the
 * process is killed, the file is damaged, the disk is full or writing is forbidden. The fixture
 * gives each test a fresh temporary folder and collects log messages in warnings. Open makes a new
 * object on the same path, so what a later Open returns has come from the file and not from
 * memory. Forked children are killed or leave by _exit, so they run neither the fixture's cleanup
 * nor the remaining tests.
 */
#include "engine/storage/Preferences.h"

#include <gtest/gtest.h>
#include <linux/capability.h>
#include <signal.h>
#include <sys/resource.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Log.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

struct PreferencesTest : testing::Test {
    PreferencesTest() {
        // mkdtemp replaces the six X in place, so it needs a writable buffer that ends with them.
        std::string name = fs::temp_directory_path() / "preferences-XXXXXX";
        folder = mkdtemp(name.data());
        // The folder "new" does not exist at this point, so Preferences has to create it along
        // with the file.
        path = folder / "new" / "preferences";
        before =
            SetLogSink([this](LogLevel, std::string_view text) { warnings += std::string(text) + '\n'; });
    }
    ~PreferencesTest() override {
        // The sink holds this, so the earlier one goes back before the members it writes to are
        // destroyed.
        SetLogSink(std::move(before));
        fs::remove_all(folder);
    }

    Preferences Open() { return Preferences(path); }

    fs::path folder, path;
    std::string warnings;
    LogSink before;
};

TEST_F(PreferencesTest, KeepsValuesBetweenRuns) {
    const std::string strange = "'; DROP TABLE preferences; --";
    std::string large(3'000'000, 'x');
    large[5] = '\0';
    {
        Preferences preferences = Open();
        preferences.SetInt("int", 1);
        preferences.SetInt("int", -2147483647);
        preferences.SetFloat("float", 0.1f);
        preferences.SetString(strange, strange);
        preferences.SetString("large", large);
        preferences.SetString("empty", {});
        preferences.SetInt("deleted", 1);
        preferences.Delete("deleted");
        EXPECT_TRUE(preferences.Flush());
    }
    Preferences preferences = Open();
    EXPECT_EQ(preferences.GetInt("int"), -2147483647);
    EXPECT_EQ(preferences.GetFloat("float"), 0.1f);
    EXPECT_EQ(preferences.GetString(strange), strange);
    EXPECT_TRUE(preferences.GetString("large") == large);
    EXPECT_EQ(preferences.GetString("empty", "absent"), "");
    EXPECT_FALSE(preferences.Has("deleted"));
    EXPECT_EQ(preferences.GetInt("deleted", 7), 7);
    EXPECT_EQ(preferences.GetInt("float", 7), 7) << "a value of another type counts as missing";

    preferences.DeleteAll();
    EXPECT_FALSE(preferences.Has("int"));
    EXPECT_EQ(warnings, "");
}

// The child process reports each number after it was stored. Whenever it is killed, the file must hold the
// last reported number or the next one, complete.
TEST_F(PreferencesTest, OutlivesAKilledProgram) {
    // The number the next child starts with, so that the numbers go on rising in one file over the
    // runs.
    int next = 0;
    for (int run = 0; run < 8; ++run) {
        int pipe[2];
        ASSERT_EQ(::pipe(pipe), 0);
        const pid_t child = fork();
        if (child == 0) {
            Preferences preferences = Open();
            for (int number = next;; ++number) {
                // The text is stored before its number, so a kill between the two leaves the text
                // one letter ahead. Number 27 goes with 200,000 times 'b', as 27 % 26 is 1.
                preferences.SetString("text", std::string(200'000, static_cast<char>('a' + number % 26)));
                preferences.SetInt("number", number);
                if (number % 5 == 0) preferences.Flush();
                if (write(pipe[1], &number, sizeof number) != sizeof number) _exit(1);
            }
        }
        // Otherwise the parent would hold a write end itself, and the last reading loop would
        // never see the end of the pipe.
        close(pipe[1]);
        int told = -1;
        for (int i = 0; i < 3 + run; ++i)
            ASSERT_EQ(read(pipe[0], &told, sizeof told), static_cast<ssize_t>(sizeof told));
        // The pause grows from 0 to 2.1 milliseconds, so the kills can hit different steps of the
        // child's work.
        usleep(static_cast<useconds_t>(run) * 300);
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        // More numbers may have been reported before the kill; told must end up as the last of
        // them.
        while (read(pipe[0], &told, sizeof told) > 0) {
        }
        close(pipe[0]);

        Preferences preferences = Open();
        const int number = preferences.GetInt("number", -1);
        EXPECT_TRUE(number == told || number == told + 1) << number << " after " << told;
        const std::string text = preferences.GetString("text");
        ASSERT_EQ(text.size(), 200'000u);
        EXPECT_EQ(std::ranges::count(text, text[0]), 200'000);
        EXPECT_TRUE(text[0] == 'a' + number % 26 || text[0] == 'a' + (number + 1) % 26);
        next = number + 1;
    }
    EXPECT_EQ(warnings, "");
}

TEST_F(PreferencesTest, SetsADamagedFileAside) {
    const auto write = [this](std::streamoff from, size_t size) {
        // Opening for reading and writing keeps the rest of the file, where writing alone would
        // empty it.
        std::fstream file(path, std::ios::in | std::ios::out | std::ios::binary);
        file.seekp(from);
        file << std::string(size, '?');
    };
    const std::pair<std::streamoff, size_t> damages[] = {{0, 100}, {4096, 4096}, {100, 50}};
    for (const auto& [from, size] : damages) {
        SCOPED_TRACE(from);
        {
            Preferences preferences = Open();
            preferences.SetInt("old", 1);
        }
        write(from, size);
        warnings.clear();
        {
            Preferences preferences = Open();
            EXPECT_NE(warnings.find("set aside"), std::string::npos);
            EXPECT_FALSE(preferences.Has("old"));
            preferences.SetInt("new", 2);
            EXPECT_TRUE(preferences.Flush());
        }
        EXPECT_TRUE(fs::exists(path.string() + ".damaged"));
        EXPECT_EQ(Open().GetInt("new"), 2);
    }
}

TEST_F(PreferencesTest, ServesWithoutAFileButSaysSo) {
    fs::create_directories(path);  // a folder stands where the file should be
    Preferences preferences = Open();
    preferences.SetInt("a", 1);
    EXPECT_EQ(preferences.GetInt("a"), 1);
    EXPECT_FALSE(preferences.Flush());
    EXPECT_NE(warnings, "");
}

// No file can grow beyond "room" bytes while this object exists, as on a full disk.
class FullDisk {
public:
    explicit FullDisk(rlim_t room = 0) {
        // Writing past the limit sends SIGXFSZ, which ends the process by default. When it is
        // ignored, the write fails with an error instead.
        signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &before);
        // The hard limit stays, which lets the destructor raise the soft one again without
        // privileges.
        const rlimit full{room, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before); }

private:
    rlimit before{};
};

TEST_F(PreferencesTest, AFullDiskHidesAndLosesNothing) {
    Open().SetInt("old", 1);
    {
        auto disk = std::make_unique<FullDisk>();
        Preferences preferences = Open();
        EXPECT_EQ(preferences.GetInt("old"), 1);
        preferences.SetInt("old", 2);
        preferences.SetInt("new", 3);
        EXPECT_EQ(preferences.GetInt("old"), 2);
        EXPECT_FALSE(preferences.Flush());
        // The sink ends each message with a line break, so this counts messages: two stores and a
        // Flush on the full disk give one warning.
        EXPECT_EQ(std::ranges::count(warnings, '\n'), 1) << warnings;
        disk.reset();
        preferences.SetInt("later", 4);
        EXPECT_TRUE(preferences.Flush());
    }
    Preferences preferences = Open();
    EXPECT_EQ(preferences.GetInt("old"), 2);
    EXPECT_EQ(preferences.GetInt("new"), 3);
    EXPECT_EQ(preferences.GetInt("later"), 4);
}

TEST_F(PreferencesTest, AnAlmostFullDiskTakesWhatStillFits) {
    {
        const FullDisk disk(100'000);
        Preferences preferences = Open();
        preferences.SetString("large", std::string(300'000, 'x'));
        preferences.SetInt("small", 1);
        // The large text does not fit into 100,000 bytes, so Flush fails, yet the small value set
        // after it must reach the file.
        EXPECT_FALSE(preferences.Flush());
    }
    EXPECT_EQ(Open().GetInt("small"), 1);
}

TEST_F(PreferencesTest, AreReadWhereNothingCanBeWritten) {
    // The characters %, ? and # have a meaning of their own in URIs; here they must stay plain
    // parts of the name.
    path = folder / "100% ours?" / "preferences#1";
    Open().SetInt("old", 7);
    for (const fs::path& shut : {path, path.parent_path(), folder})
        fs::permissions(shut, fs::perms(shut == path ? 0444 : 0555));
    const pid_t child = fork();
    if (child == 0) {
        // The root user may write anywhere unless the process drops its capabilities.
        __user_cap_header_struct header{_LINUX_CAPABILITY_VERSION_3, 0};
        const __user_cap_data_struct none[_LINUX_CAPABILITY_U32S_3]{};
        if (syscall(SYS_capset, &header, none) != 0) _exit(100);
        Preferences preferences = Open();
        preferences.SetInt("new", 1);
        // Packs both results into one exit status: 7 read from the file and 1 kept in memory give
        // 71.
        _exit(preferences.GetInt("old") * 10 + preferences.GetInt("new"));
    }
    int status = 0;
    waitpid(child, &status, 0);
    EXPECT_EQ(WEXITSTATUS(status), 71);
    // Deleting a file takes write permission on its folder, so the folders are opened again for
    // remove_all in the destructor.
    for (const fs::path& shut : {folder, path.parent_path()}) fs::permissions(shut, fs::perms(0755));
}

TEST_F(PreferencesTest, SeveralProcessesMayCreateTheFileTogether) {
    constexpr int runs = 10, processes = 8;
    for (int run = 0; run < runs; ++run) {
        path = folder / std::to_string(run) / "preferences";
        std::vector<pid_t> children;
        for (int i = 0; i < processes; ++i) {
            if (const pid_t child = fork(); child != 0) {
                children.push_back(child);
                continue;
            }
            // The temporary is destroyed at the end of this statement, before _exit, which runs no
            // destructors.
            Open().SetInt(std::to_string(i), i);
            _exit(0);
        }
        for (const pid_t child : children) waitpid(child, nullptr, 0);
        Preferences preferences = Open();
        for (int i = 0; i < processes; ++i) EXPECT_EQ(preferences.GetInt(std::to_string(i), -1), i) << run;
    }
}

}  // namespace
}  // namespace engine
