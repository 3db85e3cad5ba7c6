// Makes the settings database of the characters from the table that we write by hand:
// characters TABLE DOCUMENT.

#include <cstdio>

#include "CharacterTable.h"
#include "Document.h"

int main(int argc, char** argv) {
    if (argc != 3) {
        std::fprintf(stderr, "Usage: characters TABLE DOCUMENT\n");
        return 2;
    }
    try {
        tables::WriteFile(argv[2], characters::MakeDocument(tables::ReadFile(argv[1])));
    } catch (const characters::TableError& error) {
        std::fprintf(stderr, "%s:%d: %s\n", argv[1], error.line, error.what());
        return 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", argv[1], error.what());
        return 1;
    }
}
