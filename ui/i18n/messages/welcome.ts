import { defineMessages } from '../defineMessages';

/** The first page without a wallet. */
export const welcomeMessages = defineMessages({
  'wallet.welcomeTitle': {
    'zh-Hans': '你的资产，由你掌控',
    'zh-Hant': '你的資產，由你掌控',
    en: 'Your assets, in your hands',
    vi: 'Tài sản của bạn, trong tay bạn',
    th: 'สินทรัพย์ของคุณอยู่ในมือคุณ',
  },
  'wallet.welcomeSubtitle': {
    'zh-Hans': '一个钱包，管理多条链上的资产',
    'zh-Hant': '一個錢包，管理多條鏈上的資產',
    en: 'One wallet for all your chains',
    vi: 'Một ví cho mọi chuỗi của bạn',
    th: 'กระเป๋าเดียวสำหรับทุกเชนของคุณ',
  },
  'wallet.welcomeImportTitle': {
    'zh-Hans': '我已有钱包',
    'zh-Hant': '我已有錢包',
    en: 'I have a wallet',
    vi: 'Tôi đã có ví',
    th: 'ฉันมีกระเป๋าแล้ว',
  },
  'wallet.welcomeImportTip': {
    'zh-Hans': '用助记词或私钥导入',
    'zh-Hant': '用助記詞或私鑰匯入',
    en: 'Import it with its phrase or key',
    vi: 'Nhập bằng cụm từ hoặc khóa',
    th: 'นำเข้าด้วยวลีหรือกุญแจ',
  },
  'wallet.welcomeCreateTitle': {
    'zh-Hans': '创建新钱包',
    'zh-Hant': '建立新錢包',
    en: 'Create a new wallet',
    vi: 'Tạo ví mới',
    th: 'สร้างกระเป๋าใหม่',
  },
  'wallet.welcomeCreateTip': {
    'zh-Hans': '不到一分钟即可完成',
    'zh-Hant': '不到一分鐘即可完成',
    en: 'It takes less than a minute',
    vi: 'Chỉ mất chưa đến một phút',
    th: 'ใช้เวลาไม่ถึงหนึ่งนาที',
  },
  'wallet.welcomeTermsPrefix': {
    'zh-Hans': '继续即表示你同意',
    'zh-Hant': '繼續即表示你同意',
    en: 'By going on you accept the',
    vi: 'Khi tiếp tục, bạn đồng ý với',
    th: 'เมื่อดำเนินการต่อ คุณยอมรับ',
  },
  'wallet.welcomeTerms': {
    'zh-Hans': '服务条款',
    'zh-Hant': '服務條款',
    en: 'Terms of Service',
    vi: 'Điều khoản dịch vụ',
    th: 'ข้อกำหนดการให้บริการ',
  },
  'wallet.welcomeTermsAnd': {
    'zh-Hans': '和',
    'zh-Hant': '和',
    en: 'and the',
    vi: 'và',
    th: 'และ',
  },
  'wallet.welcomePrivacyPolicy': {
    'zh-Hans': '隐私政策',
    'zh-Hant': '隱私權政策',
    en: 'Privacy Policy',
    vi: 'Chính sách quyền riêng tư',
    th: 'นโยบายความเป็นส่วนตัว',
  },
});
