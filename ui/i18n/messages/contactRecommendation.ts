import { defineMessages } from '../defineMessages';

/** Recommending somebody to a friend. */
export const contactRecommendationMessages = defineMessages({
  'social.contactSelectRecipient': {
    'zh-Hans': '选择接收人',
    'zh-Hant': '選擇接收人',
    en: 'Choose who gets it',
    vi: 'Chọn người nhận',
    th: 'เลือกผู้รับ',
  },
  'social.contactSearchRecipient': {
    'zh-Hans': '搜索昵称或 ID',
    'zh-Hant': '搜尋暱稱或 ID',
    en: 'Search by name or ID',
    vi: 'Tìm theo tên hoặc ID',
    th: 'ค้นหาด้วยชื่อหรือ ID',
  },
  'social.contactRecommending': {
    'zh-Hans': '你推荐的是',
    'zh-Hant': '你推薦的是',
    en: 'You recommend',
    vi: 'Bạn giới thiệu',
    th: 'คุณแนะนำ',
  },
  'social.contactRecipients': {
    'zh-Hans': '发送给',
    'zh-Hant': '傳送給',
    en: 'Send to',
    vi: 'Gửi đến',
    th: 'ส่งถึง',
  },
  'social.contactsLoading': {
    'zh-Hans': '正在加载联系人…',
    'zh-Hant': '正在載入聯絡人…',
    en: 'Loading your contacts…',
    vi: 'Đang tải danh bạ…',
    th: 'กำลังโหลดรายชื่อ…',
  },
  'social.contactRecipientsEmpty': {
    'zh-Hans': '没有可以发送的人。先关注某人或与其聊天。',
    'zh-Hant': '沒有可以傳送的人。先關注某人或與其聊天。',
    en: 'There is nobody to send it to. Follow somebody or chat with them first.',
    vi: 'Không có người nhận. Hãy theo dõi hoặc trò chuyện với ai đó trước.',
    th: 'ไม่มีผู้รับ โปรดติดตามหรือแชทกับใครสักคนก่อน',
  },
  'social.contactCardLoadFailed': {
    'zh-Hans': '无法加载名片或联系人，请重试。',
    'zh-Hant': '無法載入名片或聯絡人，請重試。',
    en: 'The contact card or your contacts couldn’t be loaded. Please try again.',
    vi: 'Không tải được danh thiếp hoặc danh bạ. Vui lòng thử lại.',
    th: 'โหลดนามบัตรหรือรายชื่อไม่ได้ โปรดลองอีกครั้ง',
  },
  'social.contactCardSendFailed': {
    'zh-Hans': '未能发送名片，请重试。',
    'zh-Hant': '未能傳送名片，請重試。',
    en: 'The contact card couldn’t be sent. Please try again.',
    vi: 'Không gửi được danh thiếp. Vui lòng thử lại.',
    th: 'ส่งนามบัตรไม่ได้ โปรดลองอีกครั้ง',
  },
  'social.contactSendConfirm': {
    'zh-Hans': '发送名片？',
    'zh-Hant': '傳送名片？',
    en: 'Send the contact card?',
    vi: 'Gửi danh thiếp?',
    th: 'ส่งนามบัตร?',
  },
  'social.contactSendTo': {
    'zh-Hans': '发送给 {{name}}',
    'zh-Hant': '傳送給 {{name}}',
    en: 'To {{name}}',
    vi: 'Gửi đến {{name}}',
    th: 'ถึง {{name}}',
  },
});
