import { defineMessages } from '../defineMessages';

/** The message center, and its way to the settings for background messages. */
export const messageCenterMessages = defineMessages({
  'config.pushNotifications': {
    'zh-Hans': '推送通知',
    'zh-Hant': '推播通知',
    en: 'Push notifications',
    vi: 'Thông báo đẩy',
    th: 'การแจ้งเตือนแบบพุช',
  },
  'config.pushNotificationsDesc': {
    'zh-Hans': '接收交易、安全和系统消息',
    'zh-Hant': '接收交易、安全和系統訊息',
    en: 'Transactions, security and news',
    vi: 'Giao dịch, bảo mật và tin hệ thống',
    th: 'ธุรกรรม ความปลอดภัย และข่าวสารจากระบบ',
  },
  'config.notificationSystemSettings': {
    'zh-Hans': '系统通知设置',
    'zh-Hant': '系統通知設定',
    en: 'System notification settings',
    vi: 'Cài đặt thông báo của điện thoại',
    th: 'การตั้งค่าการแจ้งเตือนของโทรศัพท์',
  },
  'config.pushRegistrationUnavailable': {
    'zh-Hans': '暂时无法连接推送服务，应用关闭时可能收不到通知。',
    'zh-Hant': '暫時無法連線推播服務，應用程式關閉時可能收不到通知。',
    en: "The push service can't be reached right now. Notifications may not arrive while the app is closed.",
    vi: 'Chưa kết nối được dịch vụ thông báo. Bạn có thể không nhận được thông báo khi ứng dụng đóng.',
    th: 'ยังเชื่อมต่อบริการแจ้งเตือนไม่ได้ คุณอาจไม่ได้รับการแจ้งเตือนขณะปิดแอป',
  },
  'config.pushRetry': {
    'zh-Hans': '重试',
    'zh-Hant': '重試',
    en: 'Try again',
    vi: 'Thử lại',
    th: 'ลองอีกครั้ง',
  },
  'config.pushPermissionSettings': {
    'zh-Hans': '请在系统设置中允许 Zanthorel 发送通知。',
    'zh-Hant': '請在系統設定中允許 Zanthorel 傳送通知。',
    en: "Allow Zanthorel to send notifications in your phone's settings.",
    vi: 'Hãy cho phép Zanthorel gửi thông báo trong cài đặt điện thoại.',
    th: 'โปรดอนุญาตให้ Zanthorel ส่งการแจ้งเตือนในการตั้งค่าโทรศัพท์',
  },
  'config.noMessages': {
    'zh-Hans': '暂无消息',
    'zh-Hant': '暫無訊息',
    en: 'No messages yet',
    vi: 'Chưa có tin nhắn',
    th: 'ยังไม่มีข้อความ',
  },
  'config.noMessagesDesc': {
    'zh-Hans': '系统公告和更新通知会显示在这里。',
    'zh-Hant': '系統公告和更新通知會顯示在這裡。',
    en: 'News and update notices will appear here.',
    vi: 'Thông báo hệ thống và bản cập nhật sẽ hiện ở đây.',
    th: 'ประกาศและข่าวการอัปเดตจะแสดงที่นี่',
  },
  'config.backgroundMessages.title': {
    'zh-Hans': '后台消息',
    'zh-Hant': '背景訊息',
    en: 'Background messages',
    vi: 'Tin nhắn chạy nền',
    th: 'ข้อความเบื้องหลัง',
  },
  'config.backgroundMessages.entryDescription': {
    'zh-Hans': '关闭应用后也能及时收到通知',
    'zh-Hant': '關閉應用程式後也能及時收到通知',
    en: 'Get notified while the app is closed',
    vi: 'Nhận thông báo cả khi ứng dụng đã đóng',
    th: 'รับการแจ้งเตือนแม้ปิดแอปอยู่',
  },
});
