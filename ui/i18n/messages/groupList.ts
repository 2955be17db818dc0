import { defineMessages } from '../defineMessages';

/** The list of the user’s groups. */
export const groupListMessages = defineMessages({
  'social.groupSquare': {
    'zh-Hans': '群聊广场',
    'zh-Hant': '群組廣場',
    en: 'Find groups',
    vi: 'Khám phá nhóm',
    th: 'ค้นหากลุ่ม',
  },
  'social.createGroup': {
    'zh-Hans': '创建群聊',
    'zh-Hant': '建立群組',
    en: 'Create a group',
    vi: 'Tạo nhóm',
    th: 'สร้างกลุ่ม',
  },
  'social.groupSavedToContacts': {
    'zh-Hans': '已保存的群聊',
    'zh-Hant': '已儲存的群組',
    en: 'Saved groups',
    vi: 'Nhóm đã lưu',
    th: 'กลุ่มที่บันทึกไว้',
  },
  'social.myGroups': {
    'zh-Hans': '我的群聊',
    'zh-Hant': '我的群組',
    en: 'My groups',
    vi: 'Nhóm của tôi',
    th: 'กลุ่มของฉัน',
  },
  'social.officialChannels': {
    'zh-Hans': '官方频道',
    'zh-Hant': '官方頻道',
    en: 'Official channel',
    vi: 'Kênh chính thức',
    th: 'ช่องทางการ',
  },
  'social.groupNoSavedContacts': {
    'zh-Hans': '没有已保存的群聊',
    'zh-Hant': '沒有已儲存的群組',
    en: 'No saved groups',
    vi: 'Chưa lưu nhóm nào',
    th: 'ยังไม่มีกลุ่มที่บันทึกไว้',
  },
  'social.groupSaveContactsHint': {
    'zh-Hans': '在群设置中打开“保存到通讯录”，群聊就会显示在这里。',
    'zh-Hant': '在群組設定中開啟「儲存到通訊錄」，群組就會顯示在這裡。',
    en: 'Groups that you save to your contacts in their settings are listed here.',
    vi: 'Các nhóm bạn lưu vào danh bạ trong phần cài đặt sẽ hiện ở đây.',
    th: 'กลุ่มที่คุณบันทึกไว้ในรายชื่อจากการตั้งค่ากลุ่มจะแสดงที่นี่',
  },
  'social.noJoinedGroups': {
    'zh-Hans': '还没有加入群聊',
    'zh-Hant': '還沒有加入群組',
    en: 'No groups yet',
    vi: 'Chưa tham gia nhóm nào',
    th: 'ยังไม่ได้เข้าร่วมกลุ่ม',
  },
  'social.emptyGroupsHint': {
    'zh-Hans': '发现感兴趣的群聊，或自己创建一个。',
    'zh-Hant': '探索感興趣的群組，或自己建立一個。',
    en: 'Find one that interests you, or create your own.',
    vi: 'Tìm nhóm bạn quan tâm hoặc tự tạo một nhóm.',
    th: 'ค้นหากลุ่มที่สนใจ หรือสร้างกลุ่มของคุณเอง',
  },
});
