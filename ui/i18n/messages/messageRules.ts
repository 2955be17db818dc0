import { defineMessages } from '../defineMessages';

/** Why the app itself keeps a message back, and how it tells a message's day. */
export const messageRulesMessages = defineMessages({
  'social.messageQueueFull': {
    'zh-Hans': '未发送的消息过多，请先重试或删除这些消息。',
    'zh-Hant': '未傳送的訊息過多，請先重試或刪除這些訊息。',
    en: 'Too many messages are still unsent. Retry or delete some of them first.',
    vi: 'Có quá nhiều tin nhắn chưa gửi. Hãy gửi lại hoặc xóa bớt trước.',
    th: 'มีข้อความที่ยังไม่ได้ส่งมากเกินไป โปรดส่งใหม่หรือลบบางข้อความก่อน',
  },
  'social.messageTooLarge': {
    'zh-Hans': '消息过大，无法发送。',
    'zh-Hant': '訊息過大，無法傳送。',
    en: 'This message is too large to send.',
    vi: 'Tin nhắn này quá lớn nên không gửi được.',
    th: 'ข้อความนี้ใหญ่เกินกว่าจะส่งได้',
  },
  'social.messageLinksRestricted': {
    'zh-Hans': '你不能在这里发送链接。',
    'zh-Hant': '你不能在這裡傳送連結。',
    en: 'You can’t send links here.',
    vi: 'Bạn không thể gửi liên kết tại đây.',
    th: 'คุณส่งลิงก์ที่นี่ไม่ได้',
  },
  'social.messageEnglishRequired': {
    'zh-Hans': '此群组只能使用英文，请去掉中文后再发送。',
    'zh-Hant': '此群組只能使用英文，請刪除中文後再傳送。',
    en: 'This group is in English only. Remove the Chinese characters to send your message.',
    vi: 'Nhóm này chỉ dùng tiếng Anh. Hãy xóa chữ Trung Quốc rồi gửi lại.',
    th: 'กลุ่มนี้ใช้ภาษาอังกฤษเท่านั้น โปรดลบอักษรจีนออกก่อนส่ง',
  },
  'social.messageTimeYesterday': {
    'zh-Hans': '昨天',
    'zh-Hant': '昨天',
    en: 'Yesterday',
    vi: 'Hôm qua',
    th: 'เมื่อวาน',
  },
});
