import { defineMessages } from '../defineMessages';

/** Who may read and write in a topic of a group. */
export const topicChatMessages = defineMessages({
  'groupTopics.joinChannel': {
    'zh-Hans': '加入话题',
    'zh-Hant': '加入話題',
    en: 'Join',
    vi: 'Tham gia',
    th: 'เข้าร่วม',
  },
  'groupTopics.archivedHint': {
    'zh-Hans': '话题已归档，只能查看',
    'zh-Hant': '話題已封存，只能查看',
    en: 'This topic is archived. You can only read it.',
    vi: 'Chủ đề đã được lưu trữ, chỉ có thể xem.',
    th: 'หัวข้อนี้ถูกเก็บถาวรแล้ว อ่านได้อย่างเดียว',
  },
  'channelAccess.readOnly': {
    'zh-Hans': '你在这里只能查看',
    'zh-Hant': '你在這裡只能查看',
    en: 'You can only read here.',
    vi: 'Bạn chỉ có thể xem ở đây.',
    th: 'คุณอ่านได้อย่างเดียว',
  },
  'channelAccess.accessRevoked': {
    'zh-Hans': '你已无法查看此话题',
    'zh-Hant': '你已無法查看此話題',
    en: 'You can no longer see this topic.',
    vi: 'Bạn không thể xem chủ đề này nữa.',
    th: 'คุณดูหัวข้อนี้ไม่ได้แล้ว',
  },
  'channelAccess.postTitlesOnly': {
    'zh-Hans': '仅拥有指定头衔的成员可以发言',
    'zh-Hant': '僅擁有指定頭銜的成員可以發言',
    en: 'Only members with certain titles can write here.',
    vi: 'Chỉ thành viên có danh hiệu nhất định mới được nhắn tin.',
    th: 'เฉพาะสมาชิกที่มีฉายาที่กำหนดเท่านั้นที่เขียนได้',
  },
  'channelAccess.post.moderators': {
    'zh-Hans': '仅管理员可以发言',
    'zh-Hant': '僅管理員可以發言',
    en: 'Only moderators can write here.',
    vi: 'Chỉ người điều hành mới được nhắn tin.',
    th: 'เฉพาะผู้ดูแลเท่านั้นที่เขียนได้',
  },
  'imChannelGovernance.state.active': {
    'zh-Hans': '使用中',
    'zh-Hant': '使用中',
    en: 'Active',
    vi: 'Đang hoạt động',
    th: 'ใช้งานอยู่',
  },
  'imChannelGovernance.state.archived': {
    'zh-Hans': '已归档',
    'zh-Hant': '已封存',
    en: 'Archived',
    vi: 'Đã lưu trữ',
    th: 'เก็บถาวรแล้ว',
  },
  'imChannelGovernance.state.deleting': {
    'zh-Hans': '即将删除',
    'zh-Hant': '即將刪除',
    en: 'About to be deleted',
    vi: 'Sắp bị xóa',
    th: 'กำลังจะถูกลบ',
  },
  'imChannelGovernance.state.closed': {
    'zh-Hans': '已关闭',
    'zh-Hant': '已關閉',
    en: 'Closed',
    vi: 'Đã đóng',
    th: 'ปิดแล้ว',
  },
  'imChannelGovernance.state.purged': {
    'zh-Hans': '数据已删除',
    'zh-Hant': '資料已刪除',
    en: 'Its data has been deleted',
    vi: 'Dữ liệu đã bị xóa',
    th: 'ลบข้อมูลแล้ว',
  },
});
