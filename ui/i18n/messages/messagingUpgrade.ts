import { defineMessages } from '../defineMessages';

/** Shown in place of all messaging while the app is too old for it. */
export const messagingUpgradeMessages = defineMessages({
  'social.nativeUpgradeTitle': {
    'zh-Hans': '请更新应用',
    'zh-Hant': '請更新應用程式',
    en: 'Update the app',
    vi: 'Cập nhật ứng dụng',
    th: 'อัปเดตแอป',
  },
  'social.nativeUpgradeDescription': {
    'zh-Hans': '当前版本已无法使用消息功能，更新后即可继续。',
    'zh-Hant': '目前版本已無法使用訊息功能，更新後即可繼續。',
    en: 'This version can no longer use messages. Update to carry on chatting.',
    vi: 'Phiên bản này không còn dùng được tin nhắn. Hãy cập nhật để tiếp tục trò chuyện.',
    th: 'เวอร์ชันนี้ใช้ข้อความไม่ได้แล้ว อัปเดตเพื่อแชตต่อ',
  },
});
