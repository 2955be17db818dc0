import { defineMessages } from '../defineMessages';

/** The title and the cover of a live room. */
export const liveDetailMessages = defineMessages({
  'social.liveBroadcastTitle': {
    'zh-Hans': '直播标题',
    'zh-Hant': '直播標題',
    en: 'Title',
    vi: 'Tiêu đề',
    th: 'ชื่อเรื่อง',
  },
  'social.liveCover': {
    'zh-Hans': '封面',
    'zh-Hant': '封面',
    en: 'Cover',
    vi: 'Ảnh bìa',
    th: 'ภาพปก',
  },
  'social.liveChooseCover': {
    'zh-Hans': '选择封面',
    'zh-Hant': '選擇封面',
    en: 'Choose a cover',
    vi: 'Chọn ảnh bìa',
    th: 'เลือกภาพปก',
  },
  'social.liveChangeCover': {
    'zh-Hans': '更换封面',
    'zh-Hant': '更換封面',
    en: 'Change the cover',
    vi: 'Đổi ảnh bìa',
    th: 'เปลี่ยนภาพปก',
  },
  'social.liveRemoveCover': {
    'zh-Hans': '移除封面',
    'zh-Hant': '移除封面',
    en: 'Remove the cover',
    vi: 'Xóa ảnh bìa',
    th: 'ลบภาพปก',
  },
  'social.liveCoverInvalid': {
    'zh-Hans': '无法使用这张图片，请换一张。',
    'zh-Hant': '無法使用這張圖片，請換一張。',
    en: 'This picture can’t be used. Please choose another one.',
    vi: 'Không dùng được ảnh này. Vui lòng chọn ảnh khác.',
    th: 'ใช้ภาพนี้ไม่ได้ โปรดเลือกภาพอื่น',
  },
});
