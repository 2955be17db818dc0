import { defineMessages } from '../defineMessages';

/** The switch by which people hide whether they are online. */
export const onlineVisibilityMessages = defineMessages({
  'social.privateOnlineStatus': {
    'zh-Hans': '显示在线状态',
    'zh-Hant': '顯示線上狀態',
    en: 'Show when I’m online',
    vi: 'Hiển thị khi trực tuyến',
    th: 'แสดงเมื่อออนไลน์',
  },
  'social.privateOnlineStatusDescription': {
    'zh-Hans': '关闭后，其他人看不到你是否在线。',
    'zh-Hant': '關閉後，其他人看不到你是否在線上。',
    en: 'If this is off, nobody sees whether you are online.',
    vi: 'Khi tắt, không ai thấy bạn có trực tuyến hay không.',
    th: 'เมื่อปิด จะไม่มีใครเห็นว่าคุณออนไลน์อยู่หรือไม่',
  },
});
