/*
 * Labels a user's Ticket holdings as held, available and frozen, with a text for a failed load and
 * a pattern for amounts.
 */
import { defineMessages } from '../defineMessages';

/**
 * The pattern puts the number first in all five languages. Chinese and Thai follow it with a
 * counting word, English and Vietnamese with the word Ticket, so 5 becomes "5 张" or "5 Tickets".
 */
export const ticketHoldingsMessages = defineMessages({
  'ticketHoldings.error': {
    'zh-Hans': '持仓加载失败',
    'zh-Hant': '持倉載入失敗',
    en: "Your holdings couldn't be loaded",
    vi: 'Không tải được số Ticket nắm giữ',
    th: 'โหลดข้อมูลที่ถืออยู่ไม่ได้',
  },
  'ticketHoldings.tickets': {
    'zh-Hans': '{{quantity}} 张',
    'zh-Hant': '{{quantity}} 張',
    en: '{{quantity}} Tickets',
    vi: '{{quantity}} Ticket',
    th: '{{quantity}} ใบ',
  },
  'ticketHoldings.heldQuantity': {
    'zh-Hans': '持有',
    'zh-Hant': '持有',
    en: 'Held',
    vi: 'Nắm giữ',
    th: 'ถืออยู่',
  },
  'ticketHoldings.availableQuantity': {
    'zh-Hans': '可用',
    'zh-Hant': '可用',
    en: 'Available',
    vi: 'Khả dụng',
    th: 'ใช้ได้',
  },
  'ticketHoldings.frozenQuantity': {
    'zh-Hans': '冻结',
    'zh-Hant': '凍結',
    en: 'Frozen',
    vi: 'Đóng băng',
    th: 'ถูกพักไว้',
  },
});
