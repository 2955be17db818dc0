/*
 * Supplies the wording for cancelling an order, from the button and the question before it to the
 * states that may follow. The texts keep apart a cancellation that can't be made now, one still
 * being checked, one whose outcome is unknown and one that couldn't be read or saved.
 */
import { defineMessages } from '../defineMessages';

/**
 * The description limits the promise to the unfilled part: of an order for 10 with 4 filled, only
 * 6 can be cancelled. `unknown` claims neither success nor failure, so it must not be worded as an
 * error. `check` asks about the outcome, while `retry` speaks of cancelling once more.
 */
export const ticketCancelMessages = defineMessages({
  'ticketCancel.action': {
    'zh-Hans': '撤单',
    'zh-Hant': '撤單',
    en: 'Cancel',
    vi: 'Hủy lệnh',
    th: 'ยกเลิก',
  },
  'ticketCancel.title': {
    'zh-Hans': '撤销此委托？',
    'zh-Hant': '撤銷此委託？',
    en: 'Cancel this order?',
    vi: 'Hủy lệnh này?',
    th: 'ยกเลิกคำสั่งนี้หรือไม่',
  },
  'ticketCancel.description': {
    'zh-Hans': '只撤销尚未成交的部分。',
    'zh-Hant': '只撤銷尚未成交的部分。',
    en: "Only what hasn't been filled yet is cancelled.",
    vi: 'Chỉ phần chưa khớp bị hủy.',
    th: 'ยกเลิกเฉพาะส่วนที่ยังไม่จับคู่',
  },
  'ticketCancel.unavailable': {
    'zh-Hans': '现在无法撤单，请稍后再试',
    'zh-Hant': '現在無法撤單，請稍後再試',
    en: "Orders can't be cancelled right now. Try again in a moment.",
    vi: 'Hiện chưa thể hủy lệnh. Hãy thử lại sau.',
    th: 'ยังยกเลิกคำสั่งไม่ได้ ลองใหม่ภายหลัง',
  },
  'ticketCancel.checking': {
    'zh-Hans': '正在确认撤单结果…',
    'zh-Hant': '正在確認撤單結果…',
    en: 'Checking the cancellation…',
    vi: 'Đang kiểm tra việc hủy lệnh…',
    th: 'กำลังตรวจสอบการยกเลิก…',
  },
  'ticketCancel.unknown': {
    'zh-Hans': '尚未确认是否撤单成功',
    'zh-Hant': '尚未確認是否撤單成功',
    en: "It isn't known yet whether the order was cancelled",
    vi: 'Chưa rõ lệnh đã được hủy hay chưa',
    th: 'ยังไม่ทราบว่าคำสั่งถูกยกเลิกแล้วหรือไม่',
  },
  'ticketCancel.storageError': {
    'zh-Hans': '无法读取或保存撤单请求',
    'zh-Hant': '無法讀取或儲存撤單請求',
    en: "The cancellation couldn't be read or saved on this device",
    vi: 'Không đọc hoặc lưu được yêu cầu hủy trên thiết bị này',
    th: 'อ่านหรือบันทึกคำขอยกเลิกบนเครื่องนี้ไม่ได้',
  },
  'ticketCancel.check': {
    'zh-Hans': '重新检查',
    'zh-Hant': '重新檢查',
    en: 'Check',
    vi: 'Kiểm tra',
    th: 'ตรวจสอบ',
  },
  'ticketCancel.retry': {
    'zh-Hans': '再次撤单',
    'zh-Hant': '再次撤單',
    en: 'Cancel again',
    vi: 'Hủy lại',
    th: 'ยกเลิกอีกครั้ง',
  },
});
