// Makes the settings database of the characters from the table that we write by hand:
// characters TABLE DOCUMENT.

#include <cstdio>

#include "CharacterTable.h"
#include "Document.h"
#include "base/files/Files.h"

int main(int argc, char** argv) {
    if (argc != 3) {
        std::fprintf(stderr, "Usage: characters TABLE DOCUMENT\n");
        return 2;
    }
    return tables::Run(argv[1],
                       [&] { base::WriteFile(argv[2], characters::MakeDocument(base::ReadFile(argv[1]))); });
}
