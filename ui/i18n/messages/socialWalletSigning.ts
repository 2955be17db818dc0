import { defineMessages } from '../defineMessages';

/** For whatever the owner signs with the social wallet: packets, deposits and points. */
export const socialWalletSigningMessages = defineMessages({
  'social.redPacketSignTitle': {
    'zh-Hans': '验证钱包',
    'zh-Hant': '驗證錢包',
    en: 'Confirm with your wallet',
    vi: 'Xác nhận bằng ví',
    th: 'ยืนยันด้วยกระเป๋า',
  },
  'social.redPacketWrongWallet': {
    'zh-Hans': '请切换到社交钱包绑定的付款账户。',
    'zh-Hant': '請切換到社交錢包綁定的付款帳戶。',
    en: 'Switch to the account that pays from your social wallet.',
    vi: 'Hãy chuyển sang tài khoản thanh toán của ví xã hội.',
    th: 'โปรดสลับไปยังบัญชีที่ใช้จ่ายจากกระเป๋าโซเชียล',
  },
  'social.redPacketCannotSign': {
    'zh-Hans': '当前账户无法签名，请选择可用的 EVM 账户。',
    'zh-Hant': '目前帳戶無法簽名，請選擇可用的 EVM 帳戶。',
    en: 'This account can’t sign. Choose an EVM account that can.',
    vi: 'Tài khoản này không thể ký. Hãy chọn tài khoản EVM khác.',
    th: 'บัญชีนี้ลงนามไม่ได้ โปรดเลือกบัญชี EVM อื่น',
  },
});
