import { defineMessages } from '../defineMessages';

/** Pictures of calls and live rooms that can be dragged, enlarged and swapped. */
export const interactiveVideoMessages = defineMessages({
  'social.videoPromote': {
    'zh-Hans': '切换到大画面',
    'zh-Hant': '切換到大畫面',
    en: 'Show large',
    vi: 'Phóng to',
    th: 'แสดงภาพใหญ่',
  },
  'social.videoDragHint': {
    'zh-Hans': '拖动可移动，双击切换到大画面',
    'zh-Hant': '拖動可移動，雙擊切換到大畫面',
    en: 'Drag to move, double-tap to show it large',
    vi: 'Kéo để di chuyển, nhấn đúp để phóng to',
    th: 'ลากเพื่อย้าย แตะสองครั้งเพื่อแสดงภาพใหญ่',
  },
});
