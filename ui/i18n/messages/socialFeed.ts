import { defineMessages } from '../defineMessages';

/** The list of everybody’s posts, and the form for a new one. */
export const socialFeedMessages = defineMessages({
  'social.feedLoading': {
    'zh-Hans': '正在加载动态…',
    'zh-Hant': '正在載入動態…',
    en: 'Loading posts…',
    vi: 'Đang tải bài viết…',
    th: 'กำลังโหลดโพสต์…',
  },
  'social.feedEmpty': {
    'zh-Hans': '还没有动态。',
    'zh-Hant': '還沒有動態。',
    en: 'There are no posts yet.',
    vi: 'Chưa có bài viết nào.',
    th: 'ยังไม่มีโพสต์',
  },
  'social.contactsUpgradeFeedRefreshFailed': {
    'zh-Hans': '动态刷新失败。',
    'zh-Hant': '動態重新整理失敗。',
    en: 'The posts couldn’t be refreshed.',
    vi: 'Không làm mới được bài viết.',
    th: 'รีเฟรชโพสต์ไม่สำเร็จ',
  },
  'social.contactsUpgradeFeedNewPosts': {
    'zh-Hans': '有新动态',
    'zh-Hant': '有新動態',
    en: 'New posts',
    vi: 'Có bài viết mới',
    th: 'มีโพสต์ใหม่',
  },
  'social.feedPublishHint': {
    'zh-Hans': '分享新鲜事…',
    'zh-Hant': '分享新鮮事…',
    en: 'What’s new?',
    vi: 'Bạn có gì mới?',
    th: 'มีอะไรใหม่บ้าง',
  },
  'social.feedPublishAction': {
    'zh-Hans': '发布',
    'zh-Hant': '發佈',
    en: 'Publish',
    vi: 'Đăng',
    th: 'โพสต์',
  },
  'social.mediaUploading': {
    'zh-Hans': '正在处理…',
    'zh-Hant': '正在處理…',
    en: 'One moment…',
    vi: 'Đợi một chút…',
    th: 'รอสักครู่…',
  },
  'social.chooseMedia': {
    'zh-Hans': '添加图片或视频',
    'zh-Hant': '新增圖片或影片',
    en: 'Add media',
    vi: 'Thêm ảnh, video',
    th: 'เพิ่มรูป วิดีโอ',
  },
  'social.mediaTooLarge': {
    'zh-Hans': '每个文件不能超过 25 MB。',
    'zh-Hant': '每個檔案不能超過 25 MB。',
    en: 'Each file can have up to 25 MB.',
    vi: 'Mỗi tệp không được vượt quá 25 MB.',
    th: 'แต่ละไฟล์ต้องไม่เกิน 25 MB',
  },
});
