/*
 * Words the outcome of two Ticket operations, a conversion paid for in PTS and a tier change that
 * yields PTS. There are texts for success, for Tickets that come later, for an unknown result, for
 * failure and for work in progress. The figures and the operation's name enter through
 * placeholders in double braces.
 */
import { defineMessages } from '../defineMessages';

/**
 * A placeholder needs the same name in all five languages, or its value would not be filled in for
 * the one that differs. With quantity 3 and pts 20, `completed` reads "Changed into T1: 3. You
 * received 20 PTS." Putting the number after a colon spares the English a plural form.
 * `{{operation}}` opens its sentence: Chinese runs straight on from it, the other languages set a
 * colon, so the value has to be a bare noun without punctuation.
 */
export const ticketConversionFeedbackMessages = defineMessages({
  'ticketConversionFeedback.flash': {
    'zh-Hans': '闪兑',
    'zh-Hant': '閃兌',
    en: 'Conversion',
    vi: 'Quy đổi',
    th: 'การแปลง',
  },
  'ticketConversionFeedback.tier': {
    'zh-Hans': '换级',
    'zh-Hant': '換級',
    en: 'Tier change',
    vi: 'Đổi hạng',
    th: 'การเปลี่ยนระดับ',
  },
  'ticketConversionFeedback.completed': {
    'zh-Hans': '换级完成：{{quantity}} 张 Ticket 已变为 T1，获得 {{pts}} PTS',
    'zh-Hant': '換級完成：{{quantity}} 張 Ticket 已變為 T1，獲得 {{pts}} PTS',
    en: 'Changed into T1: {{quantity}}. You received {{pts}} PTS.',
    vi: 'Đã đổi thành T1: {{quantity}}. Bạn nhận {{pts}} PTS.',
    th: 'เปลี่ยนเป็น T1 แล้ว: {{quantity}} ใบ คุณได้รับ {{pts}} PTS',
  },
  'ticketConversionFeedback.credited': {
    'zh-Hans': '闪兑完成：{{quantity}} 张 Ticket 已到账，支付 {{pts}} PTS',
    'zh-Hant': '閃兌完成：{{quantity}} 張 Ticket 已到帳，支付 {{pts}} PTS',
    en: 'Tickets credited: {{quantity}}. You paid {{pts}} PTS.',
    vi: 'Ticket đã cộng: {{quantity}}. Bạn đã trả {{pts}} PTS.',
    th: 'เครดิต Ticket แล้ว: {{quantity}} ใบ คุณจ่าย {{pts}} PTS',
  },
  'ticketConversionFeedback.frozen': {
    'zh-Hans': '已支付 {{pts}} PTS，{{quantity}} 张 Ticket 将按时到账',
    'zh-Hant': '已支付 {{pts}} PTS，{{quantity}} 張 Ticket 將按時到帳',
    en: 'You paid {{pts}} PTS. Tickets still to be credited: {{quantity}}.',
    vi: 'Bạn đã trả {{pts}} PTS. Ticket sẽ được cộng sau: {{quantity}}.',
    th: 'คุณจ่าย {{pts}} PTS แล้ว Ticket ที่จะเครดิตภายหลัง: {{quantity}} ใบ',
  },
  'ticketConversionFeedback.pending': {
    'zh-Hans': '{{operation}}结果待确认，联网后会自动查询',
    'zh-Hant': '{{operation}}結果待確認，連線後會自動查詢',
    en: "{{operation}}: we don't know yet whether it went through. We'll check again when you're back online.",
    vi: '{{operation}}: chưa rõ kết quả. Ứng dụng sẽ kiểm tra lại khi có mạng.',
    th: '{{operation}}: ยังไม่ทราบผล เราจะตรวจสอบอีกครั้งเมื่อออนไลน์',
  },
  'ticketConversionFeedback.error': {
    'zh-Hans': '{{operation}}暂时无法进行，请稍后再试',
    'zh-Hant': '{{operation}}暫時無法進行，請稍後再試',
    en: "{{operation}}: this isn't possible right now. Try again later.",
    vi: '{{operation}}: hiện không thực hiện được. Hãy thử lại sau.',
    th: '{{operation}}: ดำเนินการไม่ได้ในขณะนี้ ลองใหม่ภายหลัง',
  },
  'ticketConversionFeedback.busy': {
    'zh-Hans': '处理中…',
    'zh-Hant': '處理中…',
    en: 'Processing…',
    vi: 'Đang xử lý…',
    th: 'กำลังดำเนินการ…',
  },
});
