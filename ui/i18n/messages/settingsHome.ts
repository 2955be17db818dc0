import { defineMessages } from '../defineMessages';

/** The menu of the "Me" tab. */
export const settingsHomeMessages = defineMessages({
  'config.walletManagementDesc': {
    'zh-Hans': '管理钱包和账户',
    'zh-Hant': '管理錢包和帳戶',
    en: 'Your wallets and their accounts',
    vi: 'Ví và tài khoản của bạn',
    th: 'กระเป๋าและบัญชีของคุณ',
  },
  'config.securityCenter': {
    'zh-Hans': '安全中心',
    'zh-Hant': '安全中心',
    en: 'Security Center',
    vi: 'Trung tâm bảo mật',
    th: 'ศูนย์ความปลอดภัย',
  },
  'config.securityCenterDesc': {
    'zh-Hans': '密码、设备验证、应用锁和备份',
    'zh-Hant': '密碼、裝置驗證、應用程式鎖和備份',
    en: 'Passcode, device verification, app lock and backups',
    vi: 'Mật khẩu, xác minh thiết bị, khóa ứng dụng và sao lưu',
    th: 'รหัสผ่าน การยืนยันด้วยอุปกรณ์ ล็อกแอป และการสำรอง',
  },
  'config.preferencesSection': {
    'zh-Hans': '偏好设置',
    'zh-Hant': '偏好設定',
    en: 'Preferences',
    vi: 'Tùy chọn',
    th: 'การตั้งค่าการใช้งาน',
  },
  'config.usageSettingsDesc': {
    'zh-Hans': '语言、计价货币、主题和网络',
    'zh-Hant': '語言、計價貨幣、主題和網路',
    en: 'Language, currency, theme and networks',
    vi: 'Ngôn ngữ, tiền tệ, giao diện và mạng',
    th: 'ภาษา สกุลเงิน ธีม และเครือข่าย',
  },
  'config.messageCenterDesc': {
    'zh-Hans': '公告和通知设置',
    'zh-Hant': '公告和通知設定',
    en: 'Announcements and notification settings',
    vi: 'Thông báo và cài đặt nhận tin',
    th: 'ประกาศและการตั้งค่าการแจ้งเตือน',
  },
});
