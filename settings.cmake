# What a build must share with its servers, here with the sample server. A build for other servers names a file that sets only what
# differs, kept out of version control:  cmake --preset release -DBUILD_SETTINGS=/path/to/settings.cmake

set(PRELOGIN_CHECK_CODE 0x4D4F5256) # 32 bits; the first value that a login server receives

# The check word of each step: a C++ expression of the unsigned 32-bit values id, dir, steps, x and y. The sample server takes any.
set(STEP_CHECK_WORD "x << 16 | y")

# The check number of a teleport request, as two C++ expressions of unsigned 32-bit values. The key is calculated from id and level, whenever
# the base data or a new level arrives; the number from key and from destination (a std::string_view in GB2312) or crc, its CRC-32.
# The sample server takes any.
set(TELEPORT_KEY "id << 8 ^ level")
set(TELEPORT_CHECK_NUMBER "crc ^ key")

# The platform login
set(PLATFORM_LOGIN_KEY "5f1c9a7e3b8d4026a9e47c1d0b6f8e32") # 32 hexadecimal characters; signs account, time and zone
set(CLIENT_KIND "cpp")                                     # three lower-case letters
set(FILLER_INVKEY "10000000001")                           # 11 digits
set(FILLER_ITIME "10000001")                               # 8 digits
set(FILLER_OPENID "10000000002")                           # 11 digits

# The advertising channels: one for the account login, one for the platform login and the game login
set(ACCOUNT_AD_CHANNEL "pwnest")
set(PLATFORM_AD_CHANNEL "lantry")

# How the client names itself to servers. Its data folders have these names too.
set(APP_ID "com.orvane.morv")
set(APP_VERSION "1.0.0") # three numbers

# A game for players
set(APP_NAME "Morv")             # in the menu and above the window
set(PACKAGE_NAME "morv")         # also the name of the installed program, its folder, its menu entry and its icon
set(PACKAGE_MAINTAINER "Orvane")

# The only application whose logo is in the login screen's atlas; all others have a file gamelogo.png
set(APP_ID_WITH_LOGO_IN_ATLAS "com.orvane.pelm")

# The web services, each as "https://HOST/FOLDER/". An empty one isn't used. The sample world has its own, see sample/web.
set(LOGIN_WEB_SERVICE "")  # the list of servers, the login notice and the device report
set(UPDATE_WEB_SERVICE "") # tells the launcher whether there is an update, and where
set(PAY_WEB_SERVICE "")    # gives out order numbers
set(PUSH_WEB_SERVICE "")   # takes the tokens of phones

# The key that the channel "ios_quillon" has issued for the payment page: 9 digits
set(PAYMENT_PAGE_APP_KEY "100000003")

# The public key of whoever signs the updates, as tools/filelist prints it. A build with an update service needs one.
set(UPDATE_PUBLIC_KEY "")

# The host of the publisher's web pages, "https://HOST". The sample world has none.
set(PUBLISHER_PORTAL "")

# The game's id at the voice service: seven digits
set(VOICE_APP_ID "1000001")

# The servers that the desktops' login form offers, each as "name@host@zone@true zone@platform#"; a host may be followed by ":port"
set(DESKTOP_SERVERS "本机@127.0.0.1@1@1@1#")

# The sample server's only account, which development builds offer on the login screen
set(DEVELOPER_ACCOUNT "player")
set(DEVELOPER_PASSWORD "sample")
