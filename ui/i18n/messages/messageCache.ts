import { defineMessages } from '../defineMessages';

/** What chats say when they come back from this device. */
export const messageCacheMessages = defineMessages({
  'social.messageCacheRecoveryRequired': {
    'zh-Hans': '本机保存的待发送消息过多或过大，暂时无法打开聊天。',
    'zh-Hant': '本機儲存的待傳送訊息過多或過大，暫時無法開啟聊天。',
    en: 'Too many or too large unsent messages are stored on this phone. Chats can’t be opened.',
    vi: 'Có quá nhiều tin nhắn chưa gửi hoặc tin quá lớn được lưu trên máy. Chưa thể mở trò chuyện.',
    th: 'มีข้อความที่ยังไม่ได้ส่งมากหรือใหญ่เกินไปในเครื่องนี้ จึงยังเปิดแชทไม่ได้',
  },
  'social.groupChat': {
    'zh-Hans': '群聊',
    'zh-Hant': '群組聊天',
    en: 'Group chat',
    vi: 'Trò chuyện nhóm',
    th: 'แชทกลุ่ม',
  },
});
