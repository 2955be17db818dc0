import { defineMessages } from '../defineMessages';

/** What messaging says while it can't be used, and how to change that. */
export const messagingEntryMessages = defineMessages({
  'social.retry': {
    'zh-Hans': '重试',
    'zh-Hant': '重試',
    en: 'Try again',
    vi: 'Thử lại',
    th: 'ลองอีกครั้ง',
  },
  'social.searchLoading': {
    'zh-Hans': '加载中…',
    'zh-Hant': '載入中…',
    en: 'Loading…',
    vi: 'Đang tải…',
    th: 'กำลังโหลด…',
  },
  'social.unableToLoad': {
    'zh-Hans': '操作未成功，请重试。',
    'zh-Hant': '操作未成功，請重試。',
    en: 'That didn’t work. Please try again.',
    vi: 'Chưa thực hiện được. Vui lòng thử lại.',
    th: 'ทำรายการไม่สำเร็จ โปรดลองอีกครั้ง',
  },
  'social.messageEntryFailed': {
    'zh-Hans': '暂时无法打开消息',
    'zh-Hant': '暫時無法開啟訊息',
    en: 'Messages aren’t available',
    vi: 'Chưa mở được tin nhắn',
    th: 'ยังเปิดข้อความไม่ได้',
  },
  'social.messageEntryVerifying': {
    'zh-Hans': '正在验证钱包',
    'zh-Hant': '正在驗證錢包',
    en: 'Verifying your wallet',
    vi: 'Đang xác minh ví',
    th: 'กำลังยืนยันกระเป๋าเงิน',
  },
  'social.messageEntryPreparing': {
    'zh-Hans': '正在准备你的消息账户，请稍候。',
    'zh-Hant': '正在準備你的訊息帳戶，請稍候。',
    en: 'Your messaging account will be ready in a moment.',
    vi: 'Tài khoản nhắn tin của bạn sẽ sẵn sàng trong giây lát.',
    th: 'บัญชีข้อความของคุณจะพร้อมในอีกสักครู่',
  },
  'social.messageLoginRequired': {
    'zh-Hans': '请登录以使用消息。',
    'zh-Hant': '請登入以使用訊息。',
    en: 'Sign in to use messages.',
    vi: 'Hãy đăng nhập để dùng tin nhắn.',
    th: 'เข้าสู่ระบบเพื่อใช้ข้อความ',
  },
  'social.messageLoginAction': {
    'zh-Hans': '登录',
    'zh-Hant': '登入',
    en: 'Sign in',
    vi: 'Đăng nhập',
    th: 'เข้าสู่ระบบ',
  },
  'social.walletOwnershipVerifyTitle': {
    'zh-Hans': '验证你的钱包',
    'zh-Hant': '驗證你的錢包',
    en: 'Verify your wallet',
    vi: 'Xác minh ví của bạn',
    th: 'ยืนยันกระเป๋าเงินของคุณ',
  },
  'social.walletOwnershipRequired': {
    'zh-Hans': '请确认此钱包属于你，之后即可使用消息。',
    'zh-Hant': '請確認此錢包屬於你，之後即可使用訊息。',
    en: 'Confirm that this wallet is yours to use messages.',
    vi: 'Hãy xác nhận ví này là của bạn để dùng tin nhắn.',
    th: 'ยืนยันว่ากระเป๋าเงินนี้เป็นของคุณเพื่อใช้ข้อความ',
  },
  'social.walletOwnershipVerificationFailed': {
    'zh-Hans': '钱包验证未成功，请重试。',
    'zh-Hant': '錢包驗證未成功，請重試。',
    en: 'We couldn’t verify this wallet. Please try again.',
    vi: 'Không xác minh được ví này. Vui lòng thử lại.',
    th: 'ยืนยันกระเป๋าเงินนี้ไม่สำเร็จ โปรดลองใหม่',
  },
  'social.walletOwnershipVerifyAction': {
    'zh-Hans': '验证钱包',
    'zh-Hant': '驗證錢包',
    en: 'Verify wallet',
    vi: 'Xác minh ví',
    th: 'ยืนยันกระเป๋าเงิน',
  },
});
