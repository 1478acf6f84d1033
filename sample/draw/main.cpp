#include "Picture.h"

#include <atomic>
#include <exception>
#include <iostream>
#include <mutex>
#include <set>
#include <thread>

int main(int count, char** arguments) {
    if (count < 2) {
        std::cerr << "usage: draw OUT_FOLDER [PACK/PICTURE...]\n";
        return 2;
    }
    const std::filesystem::path out = arguments[1];
    const std::set<std::string> wanted(arguments + 2, arguments + count);

    Pictures all;
    for (auto part : {panels, buttons, controls, numbers, icons, backgrounds})
        for (Picture& picture : part())
            if (wanted.empty() || wanted.contains(picture.pack + "/" + picture.name)) all.push_back(std::move(picture));
    for (const Picture& picture : all) std::filesystem::create_directories(out / picture.pack);
    // The largest first, so that no thread is left with one at the end.
    std::ranges::stable_sort(all, std::greater{}, [](const Picture& p) { return p.width * p.height * p.detail * p.detail; });

    std::atomic<std::size_t> next = 0;
    std::atomic<bool> failed = false;
    std::mutex speaking;
    auto work = [&] {
        for (std::size_t i = next++; i < all.size(); i = next++) {
            const Picture& picture = all[i];
            try {
                Canvas canvas(picture.width, picture.height, picture.detail);
                picture.draw(canvas);
                canvas.save(out / picture.pack / (picture.name + ".png"));
            } catch (const std::exception& error) {
                std::scoped_lock lock(speaking);
                std::cerr << picture.pack << "/" << picture.name << ": " << error.what() << "\n";
                failed = true;
            }
        }
    };
    std::vector<std::jthread> threads;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) threads.emplace_back(work);
    threads.clear();
    return failed;
}
