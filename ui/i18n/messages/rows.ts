import { defineMessages } from '../defineMessages';

/** Cards and rows. */
export const rowsMessages = defineMessages({
  'wallet.walletAccountLabel': {
    'zh-Hans': '{{wallet}} · {{account}}',
    'zh-Hant': '{{wallet}} · {{account}}',
    en: '{{wallet}} · {{account}}',
    vi: '{{wallet}} · {{account}}',
    th: '{{wallet}} · {{account}}',
  },
  'wallet.currentSigningAccount': {
    'zh-Hans': '当前签名账户',
    'zh-Hant': '目前簽名帳戶',
    en: 'Signing account',
    vi: 'Tài khoản ký',
    th: 'บัญชีที่ใช้ลงนาม',
  },
  'wallet.accountAddress': {
    'zh-Hans': '账户地址',
    'zh-Hant': '帳戶地址',
    en: 'Account address',
    vi: 'địa chỉ tài khoản',
    th: 'ที่อยู่บัญชี',
  },
});
