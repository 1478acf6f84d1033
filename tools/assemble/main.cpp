/*
 * Feeds the folders named after each option into one `World`, which writes the WORLD and the
 * LEDGER. A run whose traces equal the kept ones ends at once. They are stored last, so a run that
 * throws doesn't record its own.
 */
#include "assemble/World.h"

#include <fstream>
#include <iostream>

constexpr const char* usage =
    "usage: assemble WORLD LEDGER TABLES.txt [--assets|--features|--pictures FOLDER...] [--foreign FOLDER]";

int main(int count, char** words) try {
    constexpr int firstOption = 4;
    if (count < firstOption) throw std::invalid_argument(usage);
    const std::vector<World::Path> all{words, words + count}; // this program, what it reads, and what it writes
    const World::Path seen = words[2] + std::string{".seen"};
    if (std::filesystem::exists(seen) && contentOf(seen) == tracesOf(all)) return 0;

    World world{readTableRules(contentOf(words[3]))};
    std::string option, foreign;
    // An option holds until the next one: `--assets a b --features c` adds two asset folders and
    // one feature. A word before any option ends in the usage.
    for (const std::string& word : std::vector<std::string>(words + firstOption, words + count)) {
        if (word.starts_with("--")) option = word;
        else if (option == "--assets") world.addAssets(word);
        else if (option == "--features") world.addFeature(word);
        else if (option == "--pictures") world.addPictures(word);
        else if (option == "--foreign") foreign = word;
        else throw std::invalid_argument(usage);
    }
    for (const World::Path& path : world.write(words[1], words[2])) std::cout << "  " << path.string() << '\n';
    if (!foreign.empty()) world.writeForeign(foreign, words[1]);
    // Taken anew, since `all` includes the files just written.
    std::ofstream{seen} << tracesOf(all);
} catch (const std::exception& error) {
    std::cerr << "assemble: error: " << error.what() << '\n';
    return 1;
}
