#pragma once

#include "ui/login/AccountForm.h"
#include "ui/login/ServerListPage.h"
#include "ui/login/SlidingScreen.h"

namespace login {

// The login screen: the player logs in at the channel, then chooses a server. LoginFlow connects to it.
class NewselectserverDialog final : public SlidingScreen, public One<NewselectserverDialog> {
public:
    NewselectserverDialog();

    void setOpenDoor();   // begins the channel's login without a tap
    bool back() override; // closes the list of servers, else offers to leave the game

private:
    void onShow() override;
    void loadLogo();
    void showFace();
    void showServers();
    void showListPage(bool);

    void onLoginPlat();
    void loginISP();
    void enter();
    void connect(LoginRequest);
    void logout();
    void holdButtons(bool, Milliseconds longest = 5s);
    bool hasTwoPlatforms() const;

    LoginData& saved = LoginData::getme();
    Q8Panel& logoArea = get<Q8Panel>(1);
    Q8Panel& accountPanel = get<Q8Panel>(4);
    Q8Panel& listPanel = get<Q8Panel>(5);
    Q8Panel& userPanel = get<Q8Panel>(6);
    Q8Label& version = get<Q8Label>(7);
    Q8Label& chosenServer = get<Q8Label>(10);
    Q8Button& loginButton = get<Q8Button>(2);
    Q8Button& enterButton = get<Q8Button>(8);
    Q8Button& logoutButton = get<Q8Button>(12);
    const std::array<Q8Button*, 2> platformButtons{&get<Q8Button>(59), &get<Q8Button>(60)};

    Image logo;
    ServerListPage listPage{*this};
    Timer buttonsHeld;
    AccountForm accountForm{*this};
};

}
