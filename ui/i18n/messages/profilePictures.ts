import { defineMessages } from '../defineMessages';

/** Why a picture can’t stand for a person or a group. */
export const profilePictureMessages = defineMessages({
  'imProfile.avatarTooLarge': {
    'zh-Hans': '图片过大，请换一张。',
    'zh-Hant': '圖片過大，請換一張。',
    en: 'This picture is too large. Please choose another one.',
    vi: 'Ảnh quá lớn. Vui lòng chọn ảnh khác.',
    th: 'รูปภาพใหญ่เกินไป โปรดเลือกรูปอื่น',
  },
  'imProfile.avatarInvalid': {
    'zh-Hans': '无法使用这张图片，请换一张。',
    'zh-Hant': '無法使用這張圖片，請換一張。',
    en: 'This picture can’t be used. Please choose another one.',
    vi: 'Không dùng được ảnh này. Vui lòng chọn ảnh khác.',
    th: 'ใช้รูปภาพนี้ไม่ได้ โปรดเลือกรูปอื่น',
  },
});
