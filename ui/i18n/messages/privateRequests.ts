import { defineMessages } from '../defineMessages';

/** Of people who would like to write to the user, wherever they are decided about. */
export const privateRequestsMessages = defineMessages({
  'social.privateRequestPendingHint': {
    'zh-Hans': '对方想和你聊天。允许后，双方才能继续对话。',
    'zh-Hant': '對方想和你聊天。允許後，雙方才能繼續對話。',
    en: 'This person would like to chat with you. You can go on talking once you allow it.',
    vi: 'Người này muốn trò chuyện với bạn. Hai bạn có thể nói tiếp sau khi bạn cho phép.',
    th: 'บุคคลนี้ต้องการแชทกับคุณ เมื่อคุณอนุญาตแล้วจึงคุยกันต่อได้',
  },
  'social.privateAllowChat': {
    'zh-Hans': '允许聊天',
    'zh-Hant': '允許聊天',
    en: 'Allow chat',
    vi: 'Cho phép trò chuyện',
    th: 'อนุญาตให้แชท',
  },
  'social.privateIgnoreRequest': {
    'zh-Hans': '忽略',
    'zh-Hant': '忽略',
    en: 'Ignore',
    vi: 'Bỏ qua',
    th: 'เพิกเฉย',
  },
  'social.privateBlockReport': {
    'zh-Hans': '拉黑并举报',
    'zh-Hant': '封鎖並檢舉',
    en: 'Block and report',
    vi: 'Chặn và báo cáo',
    th: 'บล็อกและรายงาน',
  },
  'social.privateBlock': {
    'zh-Hans': '拉黑',
    'zh-Hant': '封鎖',
    en: 'Block',
    vi: 'Chặn',
    th: 'บล็อก',
  },
  'social.privateGovernancePendingRetry': {
    'zh-Hans': '上一个决定尚未确认，请先重试该操作。',
    'zh-Hant': '上一個決定尚未確認，請先重試該操作。',
    en: 'Your last decision isn’t confirmed yet. Please repeat that one first.',
    vi: 'Quyết định trước của bạn chưa được xác nhận. Hãy thử lại thao tác đó trước.',
    th: 'การตัดสินใจก่อนหน้ายังไม่ได้รับการยืนยัน โปรดทำรายการนั้นซ้ำก่อน',
  },
  'social.privateGovernanceUpdateFailed': {
    'zh-Hans': '未能确认你的决定。请查看当前状态，需要时重试。',
    'zh-Hant': '未能確認你的決定。請查看目前狀態，需要時重試。',
    en: 'Your decision couldn’t be confirmed. Check how things stand, and try again if needed.',
    vi: 'Không xác nhận được quyết định của bạn. Hãy xem trạng thái hiện tại và thử lại nếu cần.',
    th: 'ยืนยันการตัดสินใจไม่ได้ โปรดดูสถานะปัจจุบันและลองอีกครั้งหากจำเป็น',
  },
});
