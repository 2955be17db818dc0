import { defineMessages } from '../defineMessages';

/** The categories of live rooms, and who may see them. */
export const liveCategoryMessages = defineMessages({
  'social.liveCategoryTitle': {
    'zh-Hans': '分类',
    'zh-Hant': '分類',
    en: 'Category',
    vi: 'Danh mục',
    th: 'หมวด',
  },
  'social.liveCategoryAll': {
    'zh-Hans': '全部',
    'zh-Hant': '全部',
    en: 'All',
    vi: 'Tất cả',
    th: 'ทั้งหมด',
  },
  'social.liveCategoryLoadFailed': {
    'zh-Hans': '分类加载失败，点按重试。',
    'zh-Hant': '分類載入失敗，點按重試。',
    en: 'The categories couldn’t be loaded. Press to try again.',
    vi: 'Không tải được danh mục. Nhấn để thử lại.',
    th: 'โหลดหมวดไม่ได้ แตะเพื่อลองอีกครั้ง',
  },
  'social.liveFriendsVisible': {
    'zh-Hans': '仅好友可见',
    'zh-Hant': '僅好友可見',
    en: 'For friends',
    vi: 'Bạn bè',
    th: 'เฉพาะเพื่อน',
  },
  'social.liveGroupVisible': {
    'zh-Hans': '仅群成员可见',
    'zh-Hant': '僅群組成員可見',
    en: 'For the group',
    vi: 'Thành viên nhóm',
    th: 'เฉพาะสมาชิกกลุ่ม',
  },
});
