import { defineMessages } from '../defineMessages';

/** A community's channels: what they are, and what is done with them. */
export const communityChannelsMessages = defineMessages({
  'community.channel': {
    'zh-Hans': '频道',
    'zh-Hant': '頻道',
    en: 'Channel',
    vi: 'Kênh',
    th: 'ช่อง',
  },
  'community.createChannel': {
    'zh-Hans': '新建频道',
    'zh-Hant': '新增頻道',
    en: 'New channel',
    vi: 'Tạo kênh',
    th: 'สร้างช่อง',
  },
  'community.channelSettings': {
    'zh-Hans': '频道设置',
    'zh-Hant': '頻道設定',
    en: 'Channel settings',
    vi: 'Cài đặt kênh',
    th: 'การตั้งค่าช่อง',
  },
  'community.openConversation': {
    'zh-Hans': '进入聊天',
    'zh-Hant': '進入聊天',
    en: 'Open the chat',
    vi: 'Mở trò chuyện',
    th: 'เปิดแชต',
  },
  'community.kind.text': {
    'zh-Hans': '聊天',
    'zh-Hant': '聊天',
    en: 'Chat',
    vi: 'Trò chuyện',
    th: 'แชต',
  },
  'community.kind.announcement': {
    'zh-Hans': '公告',
    'zh-Hant': '公告',
    en: 'Announcements',
    vi: 'Thông báo',
    th: 'ประกาศ',
  },
  'community.kind.forum': {
    'zh-Hans': '论坛',
    'zh-Hant': '論壇',
    en: 'Forum',
    vi: 'Diễn đàn',
    th: 'ฟอรัม',
  },
  'community.kind.articles': {
    'zh-Hans': '文章',
    'zh-Hant': '文章',
    en: 'Articles',
    vi: 'Bài viết',
    th: 'บทความ',
  },
  'community.kind.media': {
    'zh-Hans': '图片与视频',
    'zh-Hant': '圖片與影片',
    en: 'Pictures and videos',
    vi: 'Ảnh và video',
    th: 'รูปภาพและวิดีโอ',
  },
  'community.kind.voice': {
    'zh-Hans': '直播活动',
    'zh-Hant': '直播活動',
    en: 'Live events',
    vi: 'Sự kiện trực tiếp',
    th: 'กิจกรรมสด',
  },
});
