import { defineMessages } from '../defineMessages';

/** The in-app browser around its page. */
export const browserViewMessages = defineMessages({
  'browser.connectSite': {
    'zh-Hans': '连接',
    'zh-Hant': '連接',
    en: 'Connect',
    vi: 'Kết nối',
    th: 'เชื่อมต่อ',
  },
  'browser.connectSiteMessage': {
    'zh-Hans':
      '{{site}} 将看到你在 {{network}} 上的账户地址和余额。它不能在未经你确认的情况下动用资产。',
    'zh-Hant': '{{site}} 將看到你在 {{network}} 上的帳戶地址和餘額。未經你確認，它無法動用資產。',
    en: '{{site}} will see the address and balance of your account on {{network}}. It can’t move any funds without your confirmation.',
    vi: '{{site}} sẽ thấy địa chỉ và số dư tài khoản của bạn trên {{network}}. Trang này không thể chuyển tài sản nếu bạn chưa xác nhận.',
    th: '{{site}} จะเห็นที่อยู่และยอดคงเหลือของบัญชีคุณบน {{network}} แต่จะย้ายสินทรัพย์ไม่ได้หากคุณไม่ยืนยัน',
  },
  'browser.connectSiteTitle': {
    'zh-Hans': '连接此网站？',
    'zh-Hant': '連接此網站？',
    en: 'Connect to this site?',
    vi: 'Kết nối với trang này?',
    th: 'เชื่อมต่อกับเว็บไซต์นี้ไหม',
  },
  'browser.goBack': {
    'zh-Hans': '返回上一页',
    'zh-Hant': '返回上一頁',
    en: 'Back to the previous page',
    vi: 'Quay lại trang trước',
    th: 'กลับไปหน้าก่อนหน้า',
  },
  'browser.invalidRouteMessage': {
    'zh-Hans': '该页面想打开应用内的 {{path}}，但不允许打开。',
    'zh-Hant': '該頁面想開啟應用程式內的 {{path}}，但不允許開啟。',
    en: 'The page asked for {{path}} in the app, which it may not open.',
    vi: 'Trang này muốn mở {{path}} trong ứng dụng nhưng không được phép.',
    th: 'หน้านี้ขอเปิด {{path}} ในแอป แต่ไม่ได้รับอนุญาต',
  },
  'browser.invalidRouteTitle': {
    'zh-Hans': '无法打开',
    'zh-Hant': '無法開啟',
    en: 'Can’t open this',
    vi: 'Không thể mở',
    th: 'เปิดไม่ได้',
  },
  'browser.isolatedUnavailable': {
    'zh-Hans': '此地址无法在应用内打开',
    'zh-Hant': '此地址無法在應用程式內開啟',
    en: 'This address can’t be opened in the app',
    vi: 'Không thể mở địa chỉ này trong ứng dụng',
    th: 'ไม่สามารถเปิดที่อยู่นี้ในแอปได้',
  },
  'browser.phishingBanner': {
    'zh-Hans': '此网站可能是钓鱼网站。请勿输入助记词，也不要签名。',
    'zh-Hant': '此網站可能是釣魚網站。請勿輸入助記詞，也不要簽名。',
    en: 'This site may be phishing. Don’t enter your recovery phrase and don’t sign anything.',
    vi: 'Trang này có thể là trang lừa đảo. Đừng nhập cụm từ khôi phục và đừng ký gì cả.',
    th: 'เว็บไซต์นี้อาจเป็นเว็บหลอกลวง อย่ากรอกวลีกู้คืนและอย่าลงนามใดๆ',
  },
  'browser.selectConnectedAccount': {
    'zh-Hans': '选择要连接的账户',
    'zh-Hant': '選擇要連接的帳戶',
    en: 'Choose the account to connect',
    vi: 'Chọn tài khoản để kết nối',
    th: 'เลือกบัญชีที่จะเชื่อมต่อ',
  },
  'browser.selectConnectedNetwork': {
    'zh-Hans': '选择要连接的网络',
    'zh-Hant': '選擇要連接的網路',
    en: 'Choose the network to connect',
    vi: 'Chọn mạng để kết nối',
    th: 'เลือกเครือข่ายที่จะเชื่อมต่อ',
  },
  'browser.switchNetworkMessage': {
    'zh-Hans': '{{site}} 请求切换到 {{network}}。请选择要使用的账户。',
    'zh-Hant': '{{site}} 請求切換到 {{network}}。請選擇要使用的帳戶。',
    en: '{{site}} asks to switch to {{network}}. Choose the account to use there.',
    vi: '{{site}} yêu cầu chuyển sang {{network}}. Hãy chọn tài khoản muốn dùng.',
    th: '{{site}} ขอเปลี่ยนไปใช้ {{network}} โปรดเลือกบัญชีที่จะใช้',
  },
  'browser.switchNetworkTitle': {
    'zh-Hans': '切换网络',
    'zh-Hant': '切換網路',
    en: 'Switch network',
    vi: 'Chuyển mạng',
    th: 'เปลี่ยนเครือข่าย',
  },
  'browser.unsupportedNetworkMessage': {
    'zh-Hans': '该网站请求了钱包不支持的网络。',
    'zh-Hant': '該網站請求了錢包不支援的網路。',
    en: 'The site asked for a network that the wallet doesn’t support.',
    vi: 'Trang web yêu cầu một mạng mà ví không hỗ trợ.',
    th: 'เว็บไซต์ขอใช้เครือข่ายที่กระเป๋าไม่รองรับ',
  },
  'browser.unsupportedNetworkTitle': {
    'zh-Hans': '不支持的网络',
    'zh-Hant': '不支援的網路',
    en: 'Unsupported network',
    vi: 'Mạng không được hỗ trợ',
    th: 'เครือข่ายไม่รองรับ',
  },
});
