/*
 * Keeps a dialog's last data in memory and in a file under temp, converted from and to GB2312 on
 * the way. The file is written only when the data differs.
 */
#include "engine/component/DialogData.h"

#include "engine/runtime/Files.h"
#include "engine/runtime/codepage.h"
#include "engine/runtime/log.h"

DialogData::DialogData(std::string_view dialogName) : file("luadatas/" + std::string{dialogName} + ".data") {
    const Files& files = Files::getme();
    // The order matters: the saved copy comes before the shipped ones, and the first file that
    // parses wins.
    const std::pair<const Folder&, std::string> places[] = {
        {files.installation, "temp/" + file}, {files.data, "assets/" + file}, {files.assets, "assets/" + file}};
    for (const auto& [folder, path] : places) {
        const std::optional<Bytes> bytes = folder.read(path);
        if (bytes && guarded(path, [&] { data = Json::parse(fromGB2312(asText(*bytes))); })) return;
    }
}

bool DialogData::keep(const Json& now) {
    if (data == now) return false;
    data = now;
    Files::getme().installation.write("temp/" + file, asBytes(toGB2312(now.dump())));
    return true;
}

void DialogData::deleteLuaDataFile() {
    data.reset();
    Files::getme().installation.remove("temp/" + file);
}
