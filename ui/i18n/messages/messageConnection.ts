import { defineMessages } from '../defineMessages';

/** What chats say while the messaging service can't be reached. */
export const messageConnectionMessages = defineMessages({
  'social.messageConnectionUnavailable': {
    'zh-Hans': '消息服务暂不可用，请检查网络后重试。',
    'zh-Hant': '訊息服務暫時無法使用，請檢查網路後重試。',
    en: 'Messages can’t be reached right now. Check your connection and try again.',
    vi: 'Hiện chưa kết nối được dịch vụ tin nhắn. Hãy kiểm tra mạng rồi thử lại.',
    th: 'ขณะนี้เชื่อมต่อบริการข้อความไม่ได้ โปรดตรวจสอบเครือข่ายแล้วลองใหม่',
  },
  'social.messageSignedInElsewhere': {
    'zh-Hans': '你的消息账户已在另一台设备上使用。重试即可在此设备上继续。',
    'zh-Hant': '你的訊息帳戶已在另一台裝置上使用。重試即可在此裝置上繼續。',
    en: 'Your messages are open on another device. Try again to use them here.',
    vi: 'Tin nhắn của bạn đang mở trên thiết bị khác. Hãy thử lại để dùng tại đây.',
    th: 'ข้อความของคุณเปิดอยู่บนอุปกรณ์อื่น ลองอีกครั้งเพื่อใช้บนอุปกรณ์นี้',
  },
});
