import { defineMessages } from '../defineMessages';

/** What the system shows of a message that tells neither who wrote nor what. */
export const messageAlertsMessages = defineMessages({
  'social.messagesTitle': {
    'zh-Hans': '消息',
    'zh-Hant': '訊息',
    en: 'Messages',
    vi: 'Tin nhắn',
    th: 'ข้อความ',
  },
  'social.messageNotificationBody': {
    'zh-Hans': '你收到一条新消息',
    'zh-Hant': '你收到一則新訊息',
    en: 'You have a new message',
    vi: 'Bạn có tin nhắn mới',
    th: 'คุณมีข้อความใหม่',
  },
});
