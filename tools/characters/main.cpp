// Makes the settings database of the characters from the table that we write by hand:
// characters TABLE DOCUMENT.

#include <cstdio>
#include <fstream>
#include <iterator>

#include "CharacterTable.h"
#include "Document.h"

namespace {

std::string ReadFile(const char* path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error("Can't read it");
    return {std::istreambuf_iterator<char>(file), {}};
}

void WriteFile(const char* path, const std::string& text) {
    std::ofstream file(path, std::ios::binary);
    file << text;
    file.close();
    if (file.fail()) throw std::runtime_error(std::string("Can't write ") + path);
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 3) {
        std::fprintf(stderr, "Usage: characters TABLE DOCUMENT\n");
        return 2;
    }
    try {
        WriteFile(argv[2], characters::MakeDocument(ReadFile(argv[1])));
    } catch (const characters::TableError& error) {
        std::fprintf(stderr, "%s:%d: %s\n", argv[1], error.line, error.what());
        return 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", argv[1], error.what());
        return 1;
    }
}
