import { defineMessages } from '../defineMessages';

/** What the app itself tells the user while one of the maker's pages waits for it. */
export const trustedPagesMessages = defineMessages({
  'marudoAsset.piTestnetDisabledTitle': {
    'zh-Hans': 'Pi 测试网未启用',
    'zh-Hant': 'Pi 測試網未啟用',
    en: 'Pi Testnet is off',
    vi: 'Pi Testnet đang tắt',
    th: 'Pi Testnet ปิดอยู่',
  },
  'marudoAsset.piTestnetDisabledMessage': {
    'zh-Hans': '此页面需要 Pi 测试网账户。请在网络管理中启用 Pi 测试网，然后重试。',
    'zh-Hant': '此頁面需要 Pi 測試網帳戶。請在網路管理中啟用 Pi 測試網，然後重試。',
    en: 'This page needs a Pi Testnet account. Turn on Pi Testnet under network management, then try again.',
    vi: 'Trang này cần tài khoản Pi Testnet. Hãy bật Pi Testnet trong phần quản lý mạng rồi thử lại.',
    th: 'หน้านี้ต้องใช้บัญชี Pi Testnet โปรดเปิด Pi Testnet ในการจัดการเครือข่าย แล้วลองอีกครั้ง',
  },
  'marudoAsset.cancel': {
    'zh-Hans': '取消',
    'zh-Hant': '取消',
    en: 'Cancel',
    vi: 'Hủy',
    th: 'ยกเลิก',
  },
  'marudoAsset.enablePiTestnet': {
    'zh-Hans': '去启用',
    'zh-Hant': '前往啟用',
    en: 'Turn on',
    vi: 'Bật',
    th: 'เปิดใช้',
  },
});
