import { defineMessages } from '../defineMessages';

/** The switches of one conversation. */
export const chatSettingsMessages = defineMessages({
  'social.chatSettingsLoading': {
    'zh-Hans': '设置正在加载，请稍候。',
    'zh-Hant': '設定載入中，請稍候。',
    en: 'The settings are still loading. Please wait.',
    vi: 'Cài đặt đang tải. Vui lòng đợi.',
    th: 'กำลังโหลดการตั้งค่า โปรดรอสักครู่',
  },
  'social.chatSettingsPinned': {
    'zh-Hans': '置顶聊天',
    'zh-Hant': '置頂聊天',
    en: 'Pin to top',
    vi: 'Ghim lên đầu',
    th: 'ปักหมุดไว้บนสุด',
  },
  'social.chatSettingsMuted': {
    'zh-Hans': '消息免打扰',
    'zh-Hant': '訊息免打擾',
    en: 'Mute notifications',
    vi: 'Tắt thông báo',
    th: 'ปิดการแจ้งเตือน',
  },
});
