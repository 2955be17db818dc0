import { defineMessages } from '../defineMessages';

/** What identifies somebody, to be copied. */
export const personalValuesMessages = defineMessages({
  'imProfile.walletAddress': {
    'zh-Hans': '钱包地址',
    'zh-Hant': '錢包地址',
    en: 'Wallet address',
    vi: 'Địa chỉ ví',
    th: 'ที่อยู่กระเป๋าเงิน',
  },
  'imProfile.username': {
    'zh-Hans': '用户名',
    'zh-Hant': '使用者名稱',
    en: 'Username',
    vi: 'Tên người dùng',
    th: 'ชื่อผู้ใช้',
  },
  'social.contactsUpgradeCopied': {
    'zh-Hans': '已复制',
    'zh-Hant': '已複製',
    en: 'Copied',
    vi: 'Đã sao chép',
    th: 'คัดลอกแล้ว',
  },
  'social.contactsUpgradeCopyFailed': {
    'zh-Hans': '未能复制，请重试。',
    'zh-Hant': '未能複製，請重試。',
    en: 'This couldn’t be copied. Please try again.',
    vi: 'Không sao chép được. Vui lòng thử lại.',
    th: 'คัดลอกไม่ได้ โปรดลองอีกครั้ง',
  },
});
