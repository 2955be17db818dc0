import { defineMessages } from '../defineMessages';

/** What stands above the messages of a group. */
export const groupBannersMessages = defineMessages({
  'social.liveEnter': {
    'zh-Hans': '进入直播',
    'zh-Hant': '進入直播',
    en: 'Watch',
    vi: 'Vào xem',
    th: 'เข้าชม',
  },
  'social.groupAnnouncements': {
    'zh-Hans': '群公告',
    'zh-Hant': '群公告',
    en: 'Group announcements',
    vi: 'Thông báo nhóm',
    th: 'ประกาศกลุ่ม',
  },
  'social.groupPinTitle': {
    'zh-Hans': '置顶消息',
    'zh-Hant': '置頂訊息',
    en: 'Pinned message',
    vi: 'Tin nhắn đã ghim',
    th: 'ข้อความที่ปักหมุด',
  },
  'social.groupPinView': {
    'zh-Hans': '查看置顶消息',
    'zh-Hant': '查看置頂訊息',
    en: 'View pinned message',
    vi: 'Xem tin nhắn đã ghim',
    th: 'ดูข้อความที่ปักหมุด',
  },
  'social.groupPinUnavailable': {
    'zh-Hans': '置顶消息已撤回',
    'zh-Hant': '置頂訊息已收回',
    en: 'The pinned message was deleted',
    vi: 'Tin nhắn đã ghim đã được thu hồi',
    th: 'ข้อความที่ปักหมุดถูกเรียกคืนแล้ว',
  },
  'social.groupMentionUnreadMe': {
    'zh-Hans': '有人@你（{{count}}）',
    'zh-Hant': '有人@你（{{count}}）',
    en: 'You were mentioned ({{count}})',
    vi: 'Có người nhắc đến bạn ({{count}})',
    th: 'มีคนกล่าวถึงคุณ ({{count}})',
  },
  'social.groupMentionUnreadAll': {
    'zh-Hans': '有人@所有人（{{count}}）',
    'zh-Hant': '有人@所有人（{{count}}）',
    en: 'Everyone was mentioned ({{count}})',
    vi: 'Có người nhắc đến mọi người ({{count}})',
    th: 'มีคนกล่าวถึงทุกคน ({{count}})',
  },
});
