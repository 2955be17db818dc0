import { defineMessages } from '../defineMessages';

/** Another person’s profile page. */
export const userProfileMessages = defineMessages({
  'social.contactsUpgradeChat': {
    'zh-Hans': '发消息',
    'zh-Hant': '傳訊息',
    en: 'Send a message',
    vi: 'Nhắn tin',
    th: 'ส่งข้อความ',
  },
  'social.contactsUpgradeProfileMissing': {
    'zh-Hans': '找不到此人的资料。',
    'zh-Hant': '找不到此人的資料。',
    en: 'There is no profile of this person.',
    vi: 'Không tìm thấy hồ sơ của người này.',
    th: 'ไม่พบโปรไฟล์ของบุคคลนี้',
  },
  'social.contactsUpgradeProfileLoading': {
    'zh-Hans': '正在加载资料…',
    'zh-Hant': '正在載入資料…',
    en: 'Loading the profile…',
    vi: 'Đang tải hồ sơ…',
    th: 'กำลังโหลดโปรไฟล์…',
  },
});
