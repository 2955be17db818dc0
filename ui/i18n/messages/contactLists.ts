import { defineMessages } from '../defineMessages';

/** The lists of people, and what leads to them. */
export const contactListMessages = defineMessages({
  'social.newFollowers': {
    'zh-Hans': '新的关注者',
    'zh-Hant': '新的關注者',
    en: 'New followers',
    vi: 'Người theo dõi mới',
    th: 'ผู้ติดตามใหม่',
  },
  'social.myFollowing': {
    'zh-Hans': '我的关注',
    'zh-Hant': '我的關注',
    en: 'Following',
    vi: 'Đang theo dõi',
    th: 'กำลังติดตาม',
  },
  'social.myFollowers': {
    'zh-Hans': '我的粉丝',
    'zh-Hant': '我的粉絲',
    en: 'Followers',
    vi: 'Người theo dõi',
    th: 'ผู้ติดตาม',
  },
  'social.contactsUpgradeViewProfile': {
    'zh-Hans': '查看{{name}}的资料',
    'zh-Hant': '查看{{name}}的資料',
    en: 'Profile of {{name}}',
    vi: 'Hồ sơ của {{name}}',
    th: 'โปรไฟล์ของ {{name}}',
  },
});
