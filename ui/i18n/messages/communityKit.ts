import { defineMessages } from '../defineMessages';

/** What the pages of topics and communities share. */
export const communityKitMessages = defineMessages({
  'community.retry': {
    'zh-Hans': '重试',
    'zh-Hant': '重試',
    en: 'Try again',
    vi: 'Thử lại',
    th: 'ลองอีกครั้ง',
  },
  'community.identityRequired': {
    'zh-Hans': '请先验证你的消息身份',
    'zh-Hant': '請先驗證你的訊息身分',
    en: 'Verify your messaging identity first',
    vi: 'Hãy xác minh danh tính nhắn tin của bạn trước',
    th: 'โปรดยืนยันตัวตนสำหรับการส่งข้อความก่อน',
  },
  'community.loadMore': {
    'zh-Hans': '加载更多',
    'zh-Hant': '載入更多',
    en: 'Load more',
    vi: 'Tải thêm',
    th: 'โหลดเพิ่ม',
  },
  'community.listBound_one': {
    'zh-Hans': '最多显示 {{count}} 条',
    'zh-Hant': '最多顯示 {{count}} 筆',
    en: 'Only {{count}} entry can be shown',
    vi: 'Chỉ hiển thị tối đa {{count}} mục',
    th: 'แสดงได้สูงสุด {{count}} รายการ',
  },
  'community.listBound_other': {
    'zh-Hans': '最多显示 {{count}} 条',
    'zh-Hant': '最多顯示 {{count}} 筆',
    en: 'Up to {{count}} entries are shown',
    vi: 'Chỉ hiển thị tối đa {{count}} mục',
    th: 'แสดงได้สูงสุด {{count}} รายการ',
  },
  'community.follow': {
    'zh-Hans': '关注',
    'zh-Hant': '追蹤',
    en: 'Follow',
    vi: 'Theo dõi',
    th: 'ติดตาม',
  },
  'community.unfollow': {
    'zh-Hans': '取消关注',
    'zh-Hant': '取消追蹤',
    en: 'Unfollow',
    vi: 'Bỏ theo dõi',
    th: 'เลิกติดตาม',
  },
  'community.notifications': {
    'zh-Hans': '通知',
    'zh-Hant': '通知',
    en: 'Notifications',
    vi: 'Thông báo',
    th: 'การแจ้งเตือน',
  },
  'community.notification.all': {
    'zh-Hans': '全部消息',
    'zh-Hant': '所有訊息',
    en: 'All',
    vi: 'Tất cả',
    th: 'ทั้งหมด',
  },
  'community.notification.mentions': {
    'zh-Hans': '仅提及我',
    'zh-Hant': '僅提及我',
    en: 'Mentions',
    vi: 'Nhắc đến tôi',
    th: 'เมื่อกล่าวถึง',
  },
  'community.notification.none': {
    'zh-Hans': '关闭',
    'zh-Hant': '關閉',
    en: 'None',
    vi: 'Tắt',
    th: 'ปิด',
  },
  'groupTopics.pinForMe': {
    'zh-Hans': '为我置顶',
    'zh-Hant': '為我置頂',
    en: 'Pin for me',
    vi: 'Ghim cho tôi',
    th: 'ปักหมุดให้ฉัน',
  },
});
