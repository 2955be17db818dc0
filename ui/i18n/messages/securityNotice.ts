import { defineMessages } from '../defineMessages';

/** What the security centre has to say on whatever page, and why it can’t work. */
export const securityNoticeMessages = defineMessages({
  'accountSecurity.signTitle': {
    'zh-Hans': '签名确认安全操作',
    'zh-Hant': '簽名確認安全操作',
    en: 'Sign the security action',
    vi: 'Ký thao tác bảo mật',
    th: 'ลงนามการดำเนินการด้านความปลอดภัย',
  },
  'accountSecurity.events': {
    'zh-Hans': '安全事件',
    'zh-Hant': '安全事件',
    en: 'Security events',
    vi: 'Sự kiện bảo mật',
    th: 'เหตุการณ์ความปลอดภัย',
  },
  'accountSecurity.unread': {
    'zh-Hans': '未读：{{count}}',
    'zh-Hant': '未讀：{{count}}',
    en: 'Unread: {{count}}',
    vi: 'Chưa đọc: {{count}}',
    th: 'ยังไม่อ่าน: {{count}}',
  },
  'accountSecurity.error': {
    'zh-Hans': '操作未完成。请选择能为此账户签名的钱包，然后重试。',
    'zh-Hant': '操作未完成。請選擇能為此帳戶簽名的錢包，然後重試。',
    en: 'That didn’t work. Try again, with a wallet selected that can sign for this account.',
    vi: 'Không thực hiện được. Hãy chọn ví có thể ký cho tài khoản này rồi thử lại.',
    th: 'ดำเนินการไม่สำเร็จ โปรดเลือกกระเป๋าที่ลงนามให้บัญชีนี้ได้ แล้วลองอีกครั้ง',
  },
  'accountSecurity.pendingAction': {
    'zh-Hans': '之前的同类操作尚未确认，请先处理它。',
    'zh-Hant': '先前的同類操作尚未確認，請先處理它。',
    en: 'An earlier action like this is still unconfirmed. Finish that one first.',
    vi: 'Một thao tác tương tự trước đó chưa được xác nhận. Hãy hoàn tất thao tác đó trước.',
    th: 'การดำเนินการแบบเดียวกันก่อนหน้านี้ยังไม่ได้รับการยืนยัน โปรดทำให้เสร็จก่อน',
  },
  'accountSecurity.sessionRevoked': {
    'zh-Hans': '本设备已被退出登录，请重新验证。',
    'zh-Hant': '本裝置已被登出，請重新驗證。',
    en: 'This device was signed out. Verify it again.',
    vi: 'Thiết bị này đã bị đăng xuất. Hãy xác minh lại.',
    th: 'อุปกรณ์นี้ถูกออกจากระบบแล้ว โปรดยืนยันอีกครั้ง',
  },
  'deviceTrust.currentRevoked': {
    'zh-Hans': '本设备已被撤销。请在账户安全页重新验证。',
    'zh-Hant': '本裝置已被撤銷。請在帳戶安全頁重新驗證。',
    en: 'This device was revoked. Verify it again under Account Security.',
    vi: 'Thiết bị này đã bị thu hồi. Hãy xác minh lại trong Bảo mật tài khoản.',
    th: 'อุปกรณ์นี้ถูกเพิกถอนแล้ว โปรดยืนยันอีกครั้งในความปลอดภัยของบัญชี',
  },
  'accountSecurity.identityUnavailable': {
    'zh-Hans': '消息账户尚未连接。如果一直如此，请到“社交”登录。',
    'zh-Hant': '訊息帳戶尚未連接。如果一直如此，請到「社交」登入。',
    en: 'Your messaging account isn’t connected yet. If this stays, sign in under Social.',
    vi: 'Tài khoản nhắn tin chưa được kết nối. Nếu vẫn vậy, hãy đăng nhập trong Xã hội.',
    th: 'บัญชีข้อความยังไม่ได้เชื่อมต่อ หากยังเป็นเช่นนี้ โปรดเข้าสู่ระบบในโซเชียล',
  },
  'accountSecurity.unavailable': {
    'zh-Hans': '账户安全服务暂时不可用。',
    'zh-Hant': '帳戶安全服務暫時無法使用。',
    en: 'The account security service isn’t available right now.',
    vi: 'Dịch vụ bảo mật tài khoản hiện không khả dụng.',
    th: 'บริการความปลอดภัยของบัญชียังไม่พร้อมใช้งานในขณะนี้',
  },
});
