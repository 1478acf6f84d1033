#pragma once

#include "engine/network/wire.h"

// A field's default is the value that the servers expect.

constexpr float CLIENT_VERSION = 2;
constexpr u8 ANY_IP_TYPE = 255;

using IpAddress = wire::Bytes<4>; // {10, 1, 2, 3} is 10.1.2.3
using LoginToken = wire::Bytes<24>;

struct PreLoginEncoder {
    static constexpr MsgId value{1, 1};
    static constexpr std::array secrets{"dwCheckCode"};
    u32 dwCheckCode;
    float fclientver = CLIENT_VERSION;
};
static_assert(wire::length<PreLoginEncoder> == 16);

struct PreAuthDecoder {
    static constexpr MsgId value{1, 2};
    static constexpr std::array secrets{"passkey"};
    float fsvrver;
    wire::Bytes<8> passkey;
    i32 encodetype;
    Skip<16> m_key;
};
static_assert(wire::length<PreAuthDecoder> == 40);

struct LoginEncoder {
    static constexpr std::array secrets{"szMac", "szAccount"};
    i8 queryhistory;
    i8 tokenlogin; // 1: a platform login follows, 0: an account login
    i8 force_login = 1;
    i8 reserva3;
    u8 ip_type = ANY_IP_TYPE;
    float fclientver = CLIENT_VERSION;
    Text<48> szMac, szAccount;
    Text<16> szAccountDis;
    Text<64> szADUrl;
    u32 dwZoneid, dwTrueZoneid;
};

struct NormalUserLogin {
    static constexpr MsgId value{1, 3};
    static constexpr std::array secrets{"szPassMd5", "dwPassCrc32"};
    LoginEncoder common;
    wire::Bytes<16> szPassMd5;
    i32 dwPassCrc32;
    bool isSaveEncodePass;
};
static_assert(wire::length<NormalUserLogin> == 222);

struct TradeUserLogin {
    static constexpr MsgId value{1, 3};
    static constexpr std::array secrets{"szPassMd5Str", "paytoken",   "ClientVersion", "platinvkey",
                                        "platitime",    "platopenid", "szCustomData"};
    LoginEncoder common;
    u32 dwTradeID, tokencheck;
    Text<48> checkParam1; // the time that the digest signs
    Text<48> szPassMd5Str;
    Text<48> checkParam2; // the zone
    Text<256> paytoken;
    i32 nplatform, nZoneId;
    Text<48> ClientVersion, platinvkey, platitime, platopenid;
    Text<2048> szCustomData;
};
static_assert(wire::length<TradeUserLogin> == 2857);

// The look of a creature.
struct stSimpleFeature {
    i8 sex; // 1 male, 2 female
    i8 job; // 1 warrior, 2 mage, 3 taoist
    i8 hair;
    u32 dwFaceId, weapon, dress;
};
static_assert(wire::size<stSimpleFeature> == 15);

// A character of an account.
struct stSelectPlayerInfo {
    Text<48> szName;
    i32 nlevel;
    u16 mapid, cloneid, homemapid, conid;
    i8 countryId, ngmlvl;
    stSimpleFeature Feature;
    Id64 dwUserOnlyId;
    bool btisdel;
    i32 posdeltime, lastlogintime, remaindeltime;
    i32 playerBanTime; // above 0: the character may not enter
    Skip<4> lastloginip;
};
static_assert(wire::size<stSelectPlayerInfo> == 106);

struct stUserLoginRet {
    static constexpr MsgId value{1, 4};
    i32 nErrorCode, loginsvr_id_type;
    float fsvrver;
    u16 nSvrZoneid, nSvrIndex, nFaction, nCountry;
    i32 LastPlayer;
    List<stSelectPlayerInfo> playsers;
};
static_assert(wire::length<stUserLoginRet> == 36);

enum class ReloginType : i8 { firstEntry, withinZone, intoOtherZone };

struct AvaterLoginEncoder {
    static constexpr MsgId value{1, 5};
    static constexpr std::array secrets{"tokencheck", "logintoken", "szAccount", "szMac"};
    i32 loginsvr_id_type, tokencheck;
    u8 ip_type = ANY_IP_TYPE;
    float fclientver = CLIENT_VERSION;
    LoginToken logintoken;
    i32 gamesvr_id_type;
    ReloginType btReloginType;
    Text<48> szAccount, szPlayerName, szSubPlatformName, szMac;
    Id64 dwUserOnlyId;
    i8 btmapsubline;
    u32 dwTrueZoneid;
    Text<48> szLoginChannel;
};
static_assert(wire::length<AvaterLoginEncoder> == 303);

struct stUserReLoginRet {
    static constexpr MsgId value{1, 6};
    i32 nErrorCode;
    float fsvrver;
    u16 nSvrZoneid, nSvrIndex, nFaction, nCountry;
    i32 encodetype;
    Skip<16> m_key;
};
static_assert(wire::length<stUserReLoginRet> == 44);

struct SelectAvaterEncoder {
    static constexpr MsgId value{1, 7};
    i32 nselectidx;
    Text<48> szName;
    i8 btmapsubline;
};
static_assert(wire::length<SelectAvaterEncoder> == 61);

struct SelectAvaterDecoder {
    static constexpr MsgId value{1, 8};
    i32 nErrorCode;
    Text<48> szName;
    IpAddress ip;
    u16 port;
    i32 mapid, gamesvr_id_type;
    Id64 dwUserOnlyId;
    i8 btmapsubline;
    Text<260> szPXRip; // a host that replaces `ip`
};
static_assert(wire::length<SelectAvaterDecoder> == 343);

struct UserTokenDeocder {
    static constexpr MsgId value{1, 9};
    static constexpr std::array secrets{"tokencheck", "logintoken"};
    i32 tokencheck;
    LoginToken logintoken;
};
static_assert(wire::length<UserTokenDeocder> == 36);

// The server sends this ping back unchanged.
struct stCretPing {
    static constexpr MsgId value{1, 30};
    bool boAct;
};
static_assert(wire::length<stCretPing> == 9);

struct LoginCreateCharacterEncoder {
    static constexpr MsgId value{1, 44};
    static constexpr std::array secrets{"szAccount"};
    Text<48> szCountry, szAccount;
    stSelectPlayerInfo playerinfo;
};
static_assert(wire::length<LoginCreateCharacterEncoder> == 210);

struct LoginCreateCharacterDecoder {
    static constexpr MsgId value{1, 45};
    static constexpr std::array secrets{"szAccount"};
    i8 errorcode;
    Text<48> szPlayerName, szAccount;
    Id64 dwUserOnlyId;
};
static_assert(wire::length<LoginCreateCharacterDecoder> == 113);

struct stUpdateUserListDecoder {
    static constexpr MsgId value{1, 48};
    i32 nCurrSelPlayer;
    List<stSelectPlayerInfo> playsers;
};
static_assert(wire::length<stUpdateUserListDecoder> == 16);

struct PackagePlatInfo {
    static constexpr MsgId value{1, 51};
    Text<128> sbundleId, platform, version;
};
static_assert(wire::length<PackagePlatInfo> == 392);

// The game server sends the player to another game server.
struct stChangeGameSvrCmd {
    static constexpr MsgId value{2, 10};
    static constexpr std::array secrets{"szAccount"};
    IpAddress ip;
    u16 port;
    u32 mapid;
    i32 gamesvr_id_type;
    i8 changesvr_type; // 1: into another zone
    i8 btmapsubline;
    u32 dwTrueZoneid;           // 0: unchanged
    Text<260> szRVNip;          // a host that replaces `ip`
    Text<48> szAccount, szName; // empty: unchanged
};
static_assert(wire::length<stChangeGameSvrCmd> == 384);

struct HeartbeatCheckDecoder {
    static constexpr MsgId value{255, 254};
    i8 isneedACK, checknum;
};
struct HeartbeatCheckEncoder {
    static constexpr MsgId value{255, 254};
    i8 isneedACK = 1;
    i8 checknum;
};
static_assert(wire::length<HeartbeatCheckDecoder> == 10 && wire::length<HeartbeatCheckEncoder> == 10);
