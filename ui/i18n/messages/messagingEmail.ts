import { defineMessages } from '../defineMessages';

/** How the recovery of a messaging account by e-mail goes. */
export const messagingEmailMessages = defineMessages({
  'social.emailSent': {
    'zh-Hans': '验证码已发送，请查收邮件。',
    'zh-Hant': '驗證碼已寄出，請查收電子郵件。',
    en: 'We’ve sent a code to this address.',
    vi: 'Mã đã được gửi đến địa chỉ này.',
    th: 'ส่งรหัสไปยังอีเมลนี้แล้ว',
  },
  'social.emailRecovered': {
    'zh-Hans': '您的消息账户已恢复。',
    'zh-Hant': '您的訊息帳戶已復原。',
    en: 'Your messaging account is back.',
    vi: 'Tài khoản nhắn tin của bạn đã được khôi phục.',
    th: 'กู้คืนบัญชีข้อความของคุณแล้ว',
  },
});
