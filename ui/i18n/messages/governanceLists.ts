import { defineMessages } from '../defineMessages';

/** Of closed groups, and of what happened in the lives of all groups. */
export const governanceListsMessages = defineMessages({
  'imGovernance.closedSpaces': {
    'zh-Hans': '已关闭的群聊',
    'zh-Hant': '已關閉的群聊',
    en: 'Closed groups',
    vi: 'Nhóm đã đóng',
    th: 'กลุ่มที่ปิดแล้ว',
  },
  'imGovernance.noClosedSpaces': {
    'zh-Hans': '没有已关闭的群',
    'zh-Hant': '沒有已關閉的群',
    en: 'None of your groups is closed',
    vi: 'Không có nhóm nào đã đóng',
    th: 'ไม่มีกลุ่มที่ปิด',
  },
  'imGovernance.readHistory': {
    'zh-Hans': '查看历史消息',
    'zh-Hant': '查看歷史訊息',
    en: 'Read the messages',
    vi: 'Xem tin nhắn cũ',
    th: 'อ่านข้อความย้อนหลัง',
  },
  'imGovernance.loadMoreSpaces': {
    'zh-Hans': '加载更多群',
    'zh-Hant': '載入更多群',
    en: 'Load more groups',
    vi: 'Tải thêm nhóm',
    th: 'โหลดกลุ่มเพิ่ม',
  },
  'imGovernance.notificationsTitle': {
    'zh-Hans': '管理通知',
    'zh-Hant': '管理通知',
    en: 'Group notices',
    vi: 'Thông báo quản lý',
    th: 'การแจ้งเตือนการจัดการ',
  },
  'imGovernance.noNotifications': {
    'zh-Hans': '暂无通知',
    'zh-Hant': '暫無通知',
    en: 'No news yet',
    vi: 'Chưa có tin',
    th: 'ยังไม่มีข่าว',
  },
  'imGovernance.notificationRead': {
    'zh-Hans': '已读',
    'zh-Hant': '已讀',
    en: 'Read',
    vi: 'Đã đọc',
    th: 'อ่านแล้ว',
  },
  'imGovernance.notificationUnread': {
    'zh-Hans': '未读',
    'zh-Hant': '未讀',
    en: 'New',
    vi: 'Mới',
    th: 'ใหม่',
  },
  'imGovernance.loadMoreNotifications': {
    'zh-Hans': '加载更多通知',
    'zh-Hant': '載入更多通知',
    en: 'Load more',
    vi: 'Tải thêm tin',
    th: 'โหลดเพิ่ม',
  },
  'imGovernance.notificationWindow': {
    'zh-Hans': '仅显示最近的通知',
    'zh-Hant': '僅顯示最近的通知',
    en: 'Older news isn’t shown here',
    vi: 'Tin cũ hơn không hiển thị ở đây',
    th: 'ไม่แสดงข่าวที่เก่ากว่านี้',
  },
});
