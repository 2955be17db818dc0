import { defineMessages } from '../defineMessages';

/** The notices of posts that mention the user, or are of people whom they follow. */
export const activityNoticeMessages = defineMessages({
  'social.activityNotificationsReadAll': {
    'zh-Hans': '全部已读',
    'zh-Hant': '全部已讀',
    en: 'Read all',
    vi: 'Đọc hết',
    th: 'อ่านหมด',
  },
  'social.activityNotificationsEmpty': {
    'zh-Hans': '还没有动态通知。',
    'zh-Hant': '還沒有動態通知。',
    en: 'There is no activity yet.',
    vi: 'Chưa có hoạt động nào.',
    th: 'ยังไม่มีกิจกรรม',
  },
});
