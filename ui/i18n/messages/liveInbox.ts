import { defineMessages } from '../defineMessages';

/** The list of live notices. */
export const liveInboxMessages = defineMessages({
  'social.liveInboxReadAll': {
    'zh-Hans': '全部已读',
    'zh-Hant': '全部已讀',
    en: 'Read all',
    vi: 'Đọc hết',
    th: 'อ่านหมด',
  },
  'social.liveInboxReadingAll': {
    'zh-Hans': '正在标记…',
    'zh-Hant': '正在標記…',
    en: 'Marking…',
    vi: 'Đang đánh dấu…',
    th: 'กำลังทำเครื่องหมาย…',
  },
  'social.liveInboxUnavailable': {
    'zh-Hans': '暂时无法使用直播通知。',
    'zh-Hant': '暫時無法使用直播通知。',
    en: 'Live notices aren’t available right now.',
    vi: 'Hiện không có thông báo trực tiếp.',
    th: 'ขณะนี้ยังใช้การแจ้งเตือนไลฟ์ไม่ได้',
  },
  'social.liveInboxLoadMore': {
    'zh-Hans': '加载更多',
    'zh-Hant': '載入更多',
    en: 'Show more',
    vi: 'Xem thêm',
    th: 'แสดงเพิ่มเติม',
  },
  'social.liveInboxHostFallback': {
    'zh-Hans': '主持人',
    'zh-Hant': '主持人',
    en: 'A host',
    vi: 'Chủ phòng',
    th: 'โฮสต์',
  },
});
