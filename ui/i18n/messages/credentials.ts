/*
 * Holds the prompts for a passcode or a wallet password in five languages, keyed by message and
 * then by language.
 */
import { defineMessages } from '../defineMessages';

/**
 * Both secrets share the single `ticketFunds.invalid` text, so its wording must fit a wrong
 * passcode as well as a wrong wallet password.
 */
export const credentialsMessages = defineMessages({
  'ticketFunds.pin': {
    'zh-Hans': '安全密码',
    'zh-Hant': '安全密碼',
    en: 'Passcode',
    vi: 'Mật khẩu',
    th: 'รหัสผ่าน',
  },
  'ticketFunds.pinPlaceholder': {
    'zh-Hans': '输入安全密码',
    'zh-Hant': '輸入安全密碼',
    en: 'Enter your passcode',
    vi: 'Nhập mật khẩu',
    th: 'ใส่รหัสผ่าน',
  },
  'ticketFunds.password': {
    'zh-Hans': '钱包密码',
    'zh-Hant': '錢包密碼',
    en: 'Wallet password',
    vi: 'Mật khẩu ví',
    th: 'รหัสผ่านกระเป๋า',
  },
  'ticketFunds.invalid': {
    'zh-Hans': '密码错误，请重试',
    'zh-Hant': '密碼錯誤，請重試',
    en: 'Wrong passcode or password. Try again.',
    vi: 'Sai mật khẩu. Hãy thử lại.',
    th: 'รหัสผ่านไม่ถูกต้อง ลองอีกครั้ง',
  },
});
