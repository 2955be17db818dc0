import { defineMessages } from '../defineMessages';

/** Why a messaging account can't be recovered by e-mail. */
export const messagingEmailErrorsMessages = defineMessages({
  'social.emailUnavailable': {
    'zh-Hans': '邮箱服务暂不可用，请稍后再试。',
    'zh-Hant': '電子郵件服務暫不可用，請稍後再試。',
    en: 'Email is unavailable right now. Please try again later.',
    vi: 'Dịch vụ email hiện không khả dụng. Vui lòng thử lại sau.',
    th: 'บริการอีเมลใช้ไม่ได้ในขณะนี้ โปรดลองใหม่ภายหลัง',
  },
  'social.emailCodeExpired': {
    'zh-Hans': '验证码已过期，请重新获取。',
    'zh-Hant': '驗證碼已過期，請重新取得。',
    en: 'The code has expired. Please ask for a new one.',
    vi: 'Mã đã hết hạn. Vui lòng yêu cầu mã mới.',
    th: 'รหัสหมดอายุแล้ว โปรดขอรหัสใหม่',
  },
  'social.emailCodeInvalid': {
    'zh-Hans': '验证码不正确。',
    'zh-Hant': '驗證碼不正確。',
    en: 'That code isn’t right.',
    vi: 'Mã không đúng.',
    th: 'รหัสไม่ถูกต้อง',
  },
  'social.emailAlreadyConnected': {
    'zh-Hans': '此设备已连接消息账户。',
    'zh-Hant': '此裝置已連接訊息帳戶。',
    en: 'This device already has a messaging account.',
    vi: 'Thiết bị này đã có tài khoản nhắn tin.',
    th: 'อุปกรณ์นี้มีบัญชีข้อความอยู่แล้ว',
  },
  'social.emailAlreadyBound': {
    'zh-Hans': '此账户已绑定邮箱。',
    'zh-Hant': '此帳戶已綁定電子郵件。',
    en: 'This account already has an email.',
    vi: 'Tài khoản này đã có email.',
    th: 'บัญชีนี้ผูกอีเมลไว้แล้ว',
  },
  'social.emailRecoveryUnavailable': {
    'zh-Hans': '无法通过此邮箱找回账户。',
    'zh-Hant': '無法透過此電子郵件找回帳戶。',
    en: 'No account can be recovered with this email.',
    vi: 'Không thể khôi phục tài khoản bằng email này.',
    th: 'กู้คืนบัญชีด้วยอีเมลนี้ไม่ได้',
  },
  'social.emailRateLimited': {
    'zh-Hans': '操作过于频繁，请稍后再试。',
    'zh-Hant': '操作過於頻繁，請稍後再試。',
    en: 'Too many attempts. Please wait a moment.',
    vi: 'Quá nhiều lần thử. Vui lòng chờ một lát.',
    th: 'ลองบ่อยเกินไป โปรดรอสักครู่',
  },
  'social.emailConflict': {
    'zh-Hans': '此邮箱已用于其他账户。',
    'zh-Hant': '此電子郵件已用於其他帳戶。',
    en: 'This email belongs to another account.',
    vi: 'Email này thuộc về tài khoản khác.',
    th: 'อีเมลนี้เป็นของบัญชีอื่น',
  },
  'social.emailInvalid': {
    'zh-Hans': '请输入有效的邮箱地址。',
    'zh-Hant': '請輸入有效的電子郵件地址。',
    en: 'Please enter a valid email address.',
    vi: 'Vui lòng nhập địa chỉ email hợp lệ.',
    th: 'โปรดป้อนที่อยู่อีเมลที่ถูกต้อง',
  },
  'social.emailWalletRequired': {
    'zh-Hans': '请选择密钥保存在此手机上的钱包。',
    'zh-Hant': '請選擇金鑰保存在此手機上的錢包。',
    en: 'Please choose a wallet whose key is on this phone.',
    vi: 'Vui lòng chọn ví có khóa lưu trên điện thoại này.',
    th: 'โปรดเลือกกระเป๋าที่มีกุญแจอยู่ในโทรศัพท์เครื่องนี้',
  },
  'social.emailRequestFailed': {
    'zh-Hans': '操作失败，请重试。',
    'zh-Hant': '操作失敗，請重試。',
    en: 'That didn’t work. Please try again.',
    vi: 'Không thực hiện được. Vui lòng thử lại.',
    th: 'ดำเนินการไม่สำเร็จ โปรดลองใหม่',
  },
});
