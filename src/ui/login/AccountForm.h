#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8Edit.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/display/Tweens.h"
#include "ui/login/AccountServers.h"

namespace login {

// The login by account and password, which desktops use. In development builds, a few quick taps on the logo show or hide it.
class AccountForm {
public:
    explicit AccountForm(Q8Dialog& screen);
    ~AccountForm();

    void setShown(bool);
    void setAccountAndPswd(const std::string& account, const std::string& password);
    std::optional<LoginRequest> submit(); // null if no account is typed

private:
    struct ServerRow;
    void countLogoTap();
    void rememberAccount();
    void initInternalSvrlist();
    void openAddForm();
    void closeAddForm();
    void createServer();

    Q8Dialog& screen;
    Q8Panel& form = screen.get<Q8Panel>(4);
    Q8Edit& account = screen.get<Q8Edit>(34);
    Q8Edit& password = screen.get<Q8Edit>(35);
    Q8Panel& selector = screen.get<Q8Panel>(15);
    Q8TouchSheet& list = screen.get<Q8TouchSheet>(57);
    Q8Panel& addEntry = screen.get<Q8Panel>(37);
    Q8Panel& addForm = screen.get<Q8Panel>(14);
    Glide addFormGlide{addForm};

    AccountServers servers;
    std::vector<std::unique_ptr<ServerRow>> rows;
    std::optional<LoginRequest> submitted;
    int logoTaps = 0;
    std::optional<Milliseconds> lastLogoTap;
};

}
