import { defineMessages } from '../defineMessages';

/** Screens that are still to be built. */
export const placeholdersMessages = defineMessages({
  'placeholder.title': {
    'zh-Hans': '敬请期待',
    'zh-Hant': '敬請期待',
    en: 'Coming soon',
    vi: 'Sắp ra mắt',
    th: 'เร็ว ๆ นี้',
  },
});
