import { defineMessages } from '../defineMessages';

/** Messaging’s contacts tab. */
export const contactsTabMessages = defineMessages({
  'social.contactsTitle': {
    'zh-Hans': '联系人',
    'zh-Hant': '聯絡人',
    en: 'Contacts',
    vi: 'Danh bạ',
    th: 'รายชื่อ',
  },
  'social.activityNotificationsTitle': {
    'zh-Hans': '动态通知',
    'zh-Hant': '動態通知',
    en: 'Activity',
    vi: 'Hoạt động',
    th: 'กิจกรรม',
  },
  'social.friends': {
    'zh-Hans': '好友',
    'zh-Hant': '好友',
    en: 'Friends',
    vi: 'Bạn bè',
    th: 'เพื่อน',
  },
  'social.contactsFindFriends': {
    'zh-Hans': '查找好友',
    'zh-Hant': '尋找好友',
    en: 'Find friends',
    vi: 'Tìm bạn bè',
    th: 'ค้นหาเพื่อน',
  },
  'social.noFriends': {
    'zh-Hans': '还没有好友',
    'zh-Hant': '還沒有好友',
    en: 'No friends yet',
    vi: 'Chưa có bạn bè',
    th: 'ยังไม่มีเพื่อน',
  },
  'social.contactsEmptyDescription': {
    'zh-Hans': '互相关注后即成为好友。',
    'zh-Hant': '互相關注後即成為好友。',
    en: 'People who follow each other are friends.',
    vi: 'Những người theo dõi lẫn nhau là bạn bè.',
    th: 'คนที่ติดตามกันและกันคือเพื่อนกัน',
  },
});
