import { defineMessages } from '../defineMessages';

/** The form of a channel. */
export const communityChannelFormMessages = defineMessages({
  'community.name': {
    'zh-Hans': '名称',
    'zh-Hant': '名稱',
    en: 'Name',
    vi: 'Tên',
    th: 'ชื่อ',
  },
  'community.description': {
    'zh-Hans': '简介',
    'zh-Hant': '簡介',
    en: 'Description',
    vi: 'Mô tả',
    th: 'คำอธิบาย',
  },
  'community.channelKind': {
    'zh-Hans': '频道类型',
    'zh-Hant': '頻道類型',
    en: 'Kind of channel',
    vi: 'Loại kênh',
    th: 'ประเภทช่อง',
  },
  'community.whoReads': {
    'zh-Hans': '谁可以查看',
    'zh-Hant': '誰可以查看',
    en: 'Who can read',
    vi: 'Ai được xem',
    th: 'ใครอ่านได้',
  },
  'community.whoPosts': {
    'zh-Hans': '谁可以发布',
    'zh-Hant': '誰可以發布',
    en: 'Who can post',
    vi: 'Ai được đăng',
    th: 'ใครโพสต์ได้',
  },
  'community.audience.members': {
    'zh-Hans': '所有成员',
    'zh-Hant': '所有成員',
    en: 'All members',
    vi: 'Mọi thành viên',
    th: 'สมาชิกทุกคน',
  },
  'community.audience.moderators': {
    'zh-Hans': '仅管理员',
    'zh-Hant': '僅管理員',
    en: 'Moderators only',
    vi: 'Chỉ người điều hành',
    th: 'เฉพาะผู้ดูแล',
  },
  'community.legacyChannelHint': {
    'zh-Hans': '这是群组自己的聊天，所有成员都可以查看',
    'zh-Hant': '這是群組自己的聊天，所有成員都可以查看',
    en: 'This is the group’s own chat. All its members can read it.',
    vi: 'Đây là cuộc trò chuyện của nhóm. Mọi thành viên đều xem được.',
    th: 'นี่คือแชตของกลุ่มเอง สมาชิกทุกคนอ่านได้',
  },
  'imChannelGovernance.visibilityWarning': {
    'zh-Hans': '更改后，可查看此频道及其历史内容的人也会改变',
    'zh-Hant': '變更後，可查看此頻道及其歷史內容的人也會改變',
    en: 'This changes who can read the channel, including what was written before.',
    vi: 'Thay đổi này ảnh hưởng đến người xem được kênh, kể cả nội dung cũ.',
    th: 'การเปลี่ยนนี้มีผลกับผู้ที่อ่านช่องได้ รวมถึงเนื้อหาก่อนหน้า',
  },
});
