/*
 * Holds the title for the user's Ticket boxes and the names of two channels, app and DApp; the
 * latter reads the same in all five languages.
 */
import { defineMessages } from '../defineMessages';

export const ticketBoxesMessages = defineMessages({
  'ticketBoxes.title': {
    'zh-Hans': '我的 Ticket 盒',
    'zh-Hant': '我的 Ticket 盒',
    en: 'My Ticket boxes',
    vi: 'Hộp Ticket của tôi',
    th: 'กล่อง Ticket ของฉัน',
  },
  'ticketBoxes.channels.app': {
    'zh-Hans': '应用',
    'zh-Hant': '應用程式',
    en: 'App',
    vi: 'Ứng dụng',
    th: 'แอป',
  },
  'ticketBoxes.channels.dapp': {
    'zh-Hans': 'DApp',
    'zh-Hant': 'DApp',
    en: 'DApp',
    vi: 'DApp',
    th: 'DApp',
  },
});
