import { defineMessages } from '../defineMessages';

/** What an open chat says in its messages. */
export const messageRowsMessages = defineMessages({
  'social.messageTimeShowHint': {
    'zh-Hans': '显示发送时间',
    'zh-Hant': '顯示傳送時間',
    en: 'Shows when it was sent',
    vi: 'Xem thời gian gửi',
    th: 'แสดงเวลาที่ส่ง',
  },
  'social.messageTimeHideHint': {
    'zh-Hans': '隐藏发送时间',
    'zh-Hant': '隱藏傳送時間',
    en: 'Hides when it was sent',
    vi: 'Ẩn thời gian gửi',
    th: 'ซ่อนเวลาที่ส่ง',
  },
  'social.messageOpenProfile': {
    'zh-Hans': '查看{{name}}的资料',
    'zh-Hant': '查看{{name}}的資料',
    en: 'Open {{name}}’s profile',
    vi: 'Xem hồ sơ của {{name}}',
    th: 'ดูโปรไฟล์ของ {{name}}',
  },
  'social.messageMentionUser': {
    'zh-Hans': '提及{{name}}',
    'zh-Hant': '提及{{name}}',
    en: 'Mention {{name}}',
    vi: 'Nhắc đến {{name}}',
    th: 'กล่าวถึง {{name}}',
  },
  'social.groupMentionMeLabel': {
    'zh-Hans': '提到了你',
    'zh-Hant': '提到了你',
    en: 'Mentions you',
    vi: 'Nhắc đến bạn',
    th: 'กล่าวถึงคุณ',
  },
  'social.governanceViewDetails': {
    'zh-Hans': '查看详情',
    'zh-Hant': '查看詳情',
    en: 'See details',
    vi: 'Xem chi tiết',
    th: 'ดูรายละเอียด',
  },
  'social.privateAttachmentUnavailable': {
    'zh-Hans': '允许对方聊天或互相关注后才能查看此附件。',
    'zh-Hant': '允許對方聊天或互相關注後才能查看此附件。',
    en: 'You’ll see this attachment once you allow the chat or follow each other.',
    vi: 'Bạn sẽ xem được tệp này khi cho phép trò chuyện hoặc khi hai bên theo dõi nhau.',
    th: 'จะดูไฟล์นี้ได้เมื่ออนุญาตให้แชทหรือติดตามกันและกัน',
  },
});
