import { defineMessages } from '../defineMessages';

/** The app lock and the notice about notifications. */
export const startupMessages = defineMessages({
  'wallet.appLockTitle': {
    'zh-Hans': '解锁 Zanthorel',
    'zh-Hant': '解鎖 Zanthorel',
    en: 'Unlock Zanthorel',
    vi: 'Mở khoá Zanthorel',
    th: 'ปลดล็อก Zanthorel',
  },
  'wallet.appLockSubtitle': {
    'zh-Hans': '请验证是你本人，以继续使用钱包。',
    'zh-Hant': '請驗證是你本人，以繼續使用錢包。',
    en: "Confirm it's you to go on using your wallet.",
    vi: 'Hãy xác nhận đó là bạn để tiếp tục dùng ví.',
    th: 'ยืนยันว่าเป็นคุณเพื่อใช้กระเป๋าเงินต่อ',
  },
  'wallet.appLockUnlock': {
    'zh-Hans': '解锁',
    'zh-Hant': '解鎖',
    en: 'Unlock',
    vi: 'Mở khoá',
    th: 'ปลดล็อก',
  },
  'wallet.appLockUseDevicePasscode': {
    'zh-Hans': '使用设备密码',
    'zh-Hant': '使用裝置密碼',
    en: 'Use device passcode',
    vi: 'Dùng mật mã thiết bị',
    th: 'ใช้รหัสผ่านของอุปกรณ์',
  },
  'wallet.appPrivacyMask': {
    'zh-Hans': '内容已隐藏',
    'zh-Hant': '內容已隱藏',
    en: 'Hidden for your privacy',
    vi: 'Nội dung đã được ẩn',
    th: 'ซ่อนเนื้อหาเพื่อความเป็นส่วนตัว',
  },
  'config.notificationsDisabledInApp': {
    'zh-Hans': '通知已在应用内关闭，你可能会错过转账和安全提醒。',
    'zh-Hant': '通知已在應用程式內關閉，你可能會錯過轉帳和安全提醒。',
    en: 'Notifications are off in the app. You may miss transfers and security alerts.',
    vi: 'Thông báo đang tắt trong ứng dụng. Bạn có thể bỏ lỡ giao dịch và cảnh báo bảo mật.',
    th: 'ปิดการแจ้งเตือนในแอปอยู่ คุณอาจพลาดรายการโอนและการเตือนด้านความปลอดภัย',
  },
  'config.notificationsDisabledInSystem': {
    'zh-Hans': '系统未允许 Zanthorel 发送通知，你可能会错过转账和安全提醒。',
    'zh-Hant': '系統未允許 Zanthorel 傳送通知，你可能會錯過轉帳和安全提醒。',
    en: "Your phone doesn't let Zanthorel send notifications. You may miss transfers and security alerts.",
    vi: 'Điện thoại chưa cho phép Zanthorel gửi thông báo. Bạn có thể bỏ lỡ giao dịch và cảnh báo bảo mật.',
    th: 'โทรศัพท์ไม่อนุญาตให้ Zanthorel ส่งการแจ้งเตือน คุณอาจพลาดรายการโอนและการเตือนด้านความปลอดภัย',
  },
  'config.notificationsSoundDisabled': {
    'zh-Hans': 'Zanthorel 的通知声音已关闭，你可能听不到重要提醒。',
    'zh-Hant': 'Zanthorel 的通知聲音已關閉，你可能聽不到重要提醒。',
    en: 'Notification sound is off for Zanthorel. You may not hear important alerts.',
    vi: 'Âm báo của Zanthorel đang tắt. Bạn có thể không nghe thấy cảnh báo quan trọng.',
    th: 'ปิดเสียงแจ้งเตือนของ Zanthorel อยู่ คุณอาจไม่ได้ยินการเตือนสำคัญ',
  },
});
