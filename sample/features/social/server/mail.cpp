/*
 * Keeps a mailbox for each role and answers the client's requests to list, read, empty and delete
 * mails. The letters live in the role's state as `Letters`, and each handler looks them up there
 * by id. Goods that the items feature reports through its `leftOver` hook come in as a new letter,
 * which the player can empty later like the others. Handlers are connected in `installMail`, and
 * the login only announces how many letters are unread.
 */
#include "features/social/server/mail.h"

#include "features/items/server/Belongings.h"
#include "game/social/mailRecords.h"

namespace social::server {

namespace {

// The numbers go to the client as they are: 1 for an unknown mail, 2 for a full bag, 3 for a mail
// without attachments. Inserting a value in the middle would shift the texts.
enum MailError : i8 { noMailError, noSuchMail, noRoomInBag, nothingAttached }; // the client shows text("mailsystem", error)

struct Letter {
    u32 id;
    int daysOld; // at the character's first login
    std::string sender, title, body;
    items::Rewards attached;
    bool isRead = false;
};

struct Letters {
    explicit Letters(const SampleRole& role) {
        // The body runs after `all` has been filled, so it only has to remove letters. Of the
        // four, those of 40 and 6 days go and those of 1 and 0 days stay.
        if (!role.given) std::erase_if(all, [](const Letter& letter) { return letter.daysOld > 1; }); // a beginner has few mails
    }

    // The result points into `all`, so it mustn't be kept across adding or erasing a letter.
    Letter* find(u32 id) {
        const auto found = std::ranges::find(all, id, &Letter::id);
        return found == all.end() ? nullptr : &*found;
    }

    // Must be at least the highest id in `all`, because `sendLeftOver` increases it before use:
    // the first new letter gets 5.
    u32 lastId = 4; // ids aren't used again: the client may still know a deleted mail
    // Ages count back from this moment, so the dates of the letters stay the same however often
    // the list is sent.
    std::chrono::system_clock::time_point delivered = Clock::getme().date();
    std::vector<Letter> all{
        {.id = 1,
         .daysOld = 40,
         .sender = "[2区]踏雪寻梅的旅人",
         .title = "路过青石镇，给你留几句话",
         .body = "朋友：<br>镇子东北门外的野狼成群出没，出门前记得带足<font color='#66e07a'>金创药</font>。"
                 "再往里走有一处山洞，守洞的石人皮糙肉厚，不要硬拼。<br><br>我的几条心得：<br>一、背包满了就去回收。<br>"
                 "二、回城卷常备在身。<br>三、打不过就跑。<br>四、挂机前先设好药品。<br>五、好装备别急着卖。<br><br>后会有期！",
         .isRead = true},
        {.id = 2,
         .daysOld = 6,
         .sender = "系统",
         .title = "维护补偿",
         .body = "服务器维护已经结束，感谢你的耐心等待。请收下这份补偿。",
         .attached = {{501}},
         .isRead = true},
        {.id = 3,
         .daysOld = 1,
         .sender = "系统",
         .title = "你的礼包码",
         .body = "你的礼包码是 <font color='#f2c766'>QS2026</font>。<br>"
                 "<a href='event:copyText`QS2026`礼包码已复制'><font color='#66e07a'><u>点击复制</u></font></a>"},
        {.id = 4,
         .daysOld = 0,
         .sender = "青石镇镇长",
         .title = "欢迎来到青石镇",
         .body = "少侠：<br>一路辛苦了。镇上备了一点薄礼，愿你在<font color='#f2c766'>青石镇</font>过得顺心。<br>"
                 "附件领取后会放进你的背包。",
         .attached = {{1401}, {620, 3}, {617, 5}}},
    };
};

void tellMails(Visitor& visitor) {
    const Letters& letters = visitor.role.state<Letters>();
    stMailQueryRetDecoder reply{};
    for (const Letter& letter : letters.all) {
        stMailSummary& summary = reply.mails.emplace_back();
        summary.dwMailID = letter.id;
        summary.szSenderName = letter.sender;
        summary.szTitle = letter.title;
        summary.boRead = letter.isRead;
        summary.boAccessory = !letter.attached.empty();
        summary.tSendTime = u32(std::chrono::system_clock::to_time_t(letters.delivered - std::chrono::days{letter.daysOld}));
    }
    // An empty box is reported by an error code along with the empty list.
    if (reply.mails.empty()) reply.bterrorcode = stMailQueryRetDecoder::boxIsEmpty;
    visitor.send(reply);
}

// Counts all unread letters, not just new ones, and stays silent if there are none.
void announceMails(Visitor& visitor) {
    const auto unread = std::ranges::count(visitor.role.state<Letters>().all, false, &Letter::isRead);
    if (unread > 0) visitor.send(stMailGetNewMailDecoder{u32(unread)});
}

void tellMail(Visitor& visitor, const stMailQueryDetailEncoder& asked) {
    Letter* letter = visitor.role.state<Letters>().find(asked.dwMailID);
    if (!letter) return visitor.send(stMailQueryDetailRetDecoder{.bterrorcode = noSuchMail});
    // Asking for the details is what marks a letter as read. The attachments are only shown here
    // and stay with the letter.
    letter->isRead = true;
    stMailQueryDetailRetDecoder reply{};
    reply.MailDetail.dwMailID = letter->id;
    reply.MailDetail.szNotice = letter->body;
    for (const items::Reward& each : letter->attached) reply.MailDetail.items.push_back(each.item().record());
    visitor.send(reply);
}

MailError handOverAttachments(Visitor& visitor, u32 id) {
    Letters& letters = visitor.role.state<Letters>();
    Letter* letter = letters.find(id);
    if (!letter) return noSuchMail;
    if (letter->attached.empty()) return nothingAttached;
    // 全部领取 asks for each mail. Nothing may hide that the bag had no room for another one's attachments.
    const bool isLast = std::ranges::count_if(letters.all, [](const Letter& each) { return !each.attached.empty(); }) == 1;
    // This letter has attachments, as checked above, so a count of 1 means that it's the last one.
    // With letters 2 and 4 still full, taking 2 gives no notice and taking 4 does.
    if (isLast) visitor.notice("附件已放入背包"); // a notice about a full bag then replaces this one
    if (!items::server::giveAll(visitor, letter->attached)) return noRoomInBag;
    // Only reached when the goods were handed over. After `noRoomInBag` the letter keeps its
    // attachments, and the player can ask again.
    letter->attached.clear();
    return noMailError;
}

void sendLeftOver(Visitor& visitor, const items::Rewards& goods) {
    Letters& letters = visitor.role.state<Letters>();
    // `isRead` stays false by default, so the letter is included in the number that
    // `announceMails` sends next.
    letters.all.push_back({.id = ++letters.lastId,
                           .sender = "系统",
                           .title = "你的奖励",
                           .body = "背包没有空位，请在这里领取奖励。",
                           .attached = goods});
    announceMails(visitor);
    visitor.notice("背包空间不足，奖励已放入邮件");
}

void deleteMails(Visitor& visitor, const stMailDeleteMailEncoder& asked) {
    // Letters go whether or not they were read or still hold attachments. Ids that match no letter
    // are ignored.
    std::erase_if(visitor.role.state<Letters>().all,
                  [&](const Letter& letter) { return asked.bodeleteAll || std::ranges::count(asked.dwMailIDs, letter.id) > 0; });
    // The new list serves as the answer to the request.
    tellMails(visitor);
}

}

void installMail(Realm& realm) {
    realm.listen(realm.loggedIn, announceMails);
    // This is how rewards that found no place in the bag reach the mailbox.
    realm.listen(realm.state<items::server::Hooks>().leftOver, sendLeftOver);
    realm.on([](Visitor& visitor, const stMailQueryEncoder&) { tellMails(visitor); });
    realm.on(tellMail);
    realm.on([](Visitor& visitor, const stMailGetItemEncoder& asked) {
        // The attachments are handed over while the reply is being built, so any notice from there
        // precedes the result.
        visitor.send(
            stMailGetItemRetDecoder{.bterrorcode = handOverAttachments(visitor, asked.dwMailID), .dwMailID = asked.dwMailID});
    });
    realm.on(deleteMails);
}

}
