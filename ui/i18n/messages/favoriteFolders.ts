import { defineMessages } from '../defineMessages';

/** Favourites that the service keeps: their folders, and the friends they go to. */
export const favoriteFoldersMessages = defineMessages({
  'social.feed': {
    'zh-Hans': '动态',
    'zh-Hant': '動態',
    en: 'Feed',
    vi: 'Bảng tin',
    th: 'ฟีด',
  },
  'social.folderName': {
    'zh-Hans': '新文件夹名称',
    'zh-Hant': '新資料夾名稱',
    en: 'Name of a new folder',
    vi: 'Tên thư mục mới',
    th: 'ชื่อโฟลเดอร์ใหม่',
  },
  'social.folderCreate': {
    'zh-Hans': '新建文件夹',
    'zh-Hant': '新增資料夾',
    en: 'Create the folder',
    vi: 'Tạo thư mục',
    th: 'สร้างโฟลเดอร์',
  },
  'social.allFolders': {
    'zh-Hans': '全部',
    'zh-Hant': '全部',
    en: 'All',
    vi: 'Tất cả',
    th: 'ทั้งหมด',
  },
  'social.unfiled': {
    'zh-Hans': '未分类',
    'zh-Hant': '未分類',
    en: 'In no folder',
    vi: 'Chưa phân loại',
    th: 'ไม่อยู่ในโฟลเดอร์',
  },
  'social.deleteFolder': {
    'zh-Hans': '删除文件夹？',
    'zh-Hant': '刪除資料夾？',
    en: 'Delete this folder?',
    vi: 'Xóa thư mục này?',
    th: 'ลบโฟลเดอร์นี้ไหม',
  },
  'social.deleteFolderConfirm': {
    'zh-Hans': '其中的收藏会保留。',
    'zh-Hant': '其中的收藏會保留。',
    en: 'What is in it stays in your favourites.',
    vi: 'Nội dung bên trong vẫn nằm trong mục đã lưu.',
    th: 'รายการในโฟลเดอร์จะยังอยู่',
  },
  'social.noMutualRecipients': {
    'zh-Hans': '还没有可以发送的好友',
    'zh-Hant': '還沒有可以傳送的好友',
    en: 'You have no friends to send it to yet',
    vi: 'Bạn chưa có bạn bè nào để gửi',
    th: 'ยังไม่มีเพื่อนให้ส่งถึง',
  },
});
