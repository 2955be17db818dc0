import { defineMessages } from '../defineMessages';

/** While a transaction or signature request is checked for risks. Hints stand one to a line. */
export const txScanMessages = defineMessages({
  'browser.txScan.transaction.title': {
    'zh-Hans': '正在检查交易安全',
    'zh-Hant': '正在檢查交易安全',
    en: 'Checking this transaction',
    vi: 'Đang kiểm tra giao dịch',
    th: 'กำลังตรวจสอบธุรกรรม',
  },
  'browser.txScan.transaction.hints': {
    'zh-Hans': '正在核对收款地址\n正在分析合约行为\n正在查找已知风险',
    'zh-Hant': '正在核對收款地址\n正在分析合約行為\n正在查找已知風險',
    en: 'Checking the recipient\nReading what the contract does\nLooking for known risks',
    vi: 'Đang kiểm tra người nhận\nĐang phân tích hợp đồng\nĐang tìm rủi ro đã biết',
    th: 'กำลังตรวจสอบผู้รับ\nกำลังวิเคราะห์สัญญา\nกำลังค้นหาความเสี่ยงที่รู้จัก',
  },
  'browser.txScan.sign.title': {
    'zh-Hans': '正在检查签名请求',
    'zh-Hant': '正在檢查簽名請求',
    en: 'Checking this signature request',
    vi: 'Đang kiểm tra yêu cầu ký',
    th: 'กำลังตรวจสอบคำขอลงนาม',
  },
  'browser.txScan.sign.hints': {
    'zh-Hans': '正在解析签名内容\n正在核对请求来源\n正在查找授权风险',
    'zh-Hant': '正在解析簽名內容\n正在核對請求來源\n正在查找授權風險',
    en: 'Reading what you would sign\nChecking who is asking\nLooking for hidden approvals',
    vi: 'Đang đọc nội dung cần ký\nĐang kiểm tra nguồn yêu cầu\nĐang tìm quyền cấp phép ẩn',
    th: 'กำลังอ่านเนื้อหาที่จะลงนาม\nกำลังตรวจสอบที่มาของคำขอ\nกำลังค้นหาการอนุมัติแอบแฝง',
  },
});
