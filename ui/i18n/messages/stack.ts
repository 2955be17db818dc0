import { defineMessages } from '../defineMessages';

/** Titles of pushed screens. */
export const stackMessages = defineMessages({
  'config.walletManagement': {
    'zh-Hans': '钱包管理',
    'zh-Hant': '錢包管理',
    en: 'Wallet Management',
    vi: 'Quản lý ví',
    th: 'จัดการกระเป๋า',
  },
  'config.messageCenter': {
    'zh-Hans': '消息中心',
    'zh-Hant': '訊息中心',
    en: 'Message Center',
    vi: 'Trung tâm tin nhắn',
    th: 'ศูนย์ข้อความ',
  },
  'config.quv': {
    'zh-Hans': '邀请好友',
    'zh-Hant': '邀請好友',
    en: 'Invite Friends',
    vi: 'Mời bạn bè',
    th: 'เชิญเพื่อน',
  },
  'config.myMiner': {
    'zh-Hans': '我的矿机',
    'zh-Hant': '我的礦機',
    en: 'My Miner',
    vi: 'Máy đào của tôi',
    th: 'เครื่องขุดของฉัน',
  },
  'config.sparkRental': {
    'zh-Hans': '矿机租赁',
    'zh-Hant': '礦機租賃',
    en: 'Miner Rental',
    vi: 'Thuê máy đào',
    th: 'เช่าเครื่องขุด',
  },
  'home.record': {
    'zh-Hans': '交易记录',
    'zh-Hant': '交易記錄',
    en: 'Transaction Records',
    vi: 'Lịch sử giao dịch',
    th: 'ประวัติธุรกรรม',
  },
  'pendingTransactions.title': {
    'zh-Hans': '待处理交易',
    'zh-Hant': '待處理交易',
    en: 'Pending Transactions',
    vi: 'Giao dịch đang chờ',
    th: 'ธุรกรรมที่รอดำเนินการ',
  },
  'pendingTransactions.selectNetwork': {
    'zh-Hans': '选择网络',
    'zh-Hant': '選擇網路',
    en: 'Select network',
    vi: 'Chọn mạng',
    th: 'เลือกเครือข่าย',
  },
  'config.language': {
    'zh-Hans': '语言',
    'zh-Hant': '語言',
    en: 'Language',
    vi: 'Ngôn ngữ',
    th: 'ภาษา',
  },
});
