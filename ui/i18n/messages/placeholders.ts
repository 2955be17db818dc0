import { defineMessages } from '../defineMessages';

/** Screens that are still to be built. */
export const placeholdersMessages = defineMessages({
  'placeholder.title': {
    'zh-Hans': '此页面尚未推出',
    'zh-Hant': '此頁面尚未推出',
    en: 'This page is not there yet',
    vi: 'Trang này chưa có',
    th: 'ยังไม่มีหน้านี้',
  },
});
