import { defineMessages } from '../defineMessages';

/** Changing the user’s own messaging profile. */
export const profileEditingMessages = defineMessages({
  'imProfile.changeAvatar': {
    'zh-Hans': '更换头像',
    'zh-Hant': '更換頭像',
    en: 'Change picture',
    vi: 'Đổi ảnh đại diện',
    th: 'เปลี่ยนรูปโปรไฟล์',
  },
  'imProfile.avatar': {
    'zh-Hans': '头像',
    'zh-Hant': '頭像',
    en: 'Picture',
    vi: 'Ảnh đại diện',
    th: 'รูปโปรไฟล์',
  },
  'imProfile.nickname': {
    'zh-Hans': '昵称',
    'zh-Hant': '暱稱',
    en: 'Name',
    vi: 'Biệt danh',
    th: 'ชื่อเล่น',
  },
  'imProfile.nicknamePlaceholder': {
    'zh-Hans': '输入昵称',
    'zh-Hant': '輸入暱稱',
    en: 'Enter a name',
    vi: 'Nhập biệt danh',
    th: 'ใส่ชื่อเล่น',
  },
  'imProfile.mySocialWallet': {
    'zh-Hans': '我的地址',
    'zh-Hant': '我的地址',
    en: 'My address',
    vi: 'Địa chỉ của tôi',
    th: 'ที่อยู่ของฉัน',
  },
  'config.addressBook': {
    'zh-Hans': '地址簿',
    'zh-Hant': '地址簿',
    en: 'Address book',
    vi: 'Sổ địa chỉ',
    th: 'สมุดที่อยู่',
  },
  'imProfile.saveFailed': {
    'zh-Hans': '未能保存，请重试。',
    'zh-Hant': '未能儲存，請重試。',
    en: 'That couldn’t be saved. Please try again.',
    vi: 'Không lưu được. Vui lòng thử lại.',
    th: 'บันทึกไม่ได้ โปรดลองอีกครั้ง',
  },
  'imProfile.blockStrangers': {
    'zh-Hans': '屏蔽陌生人消息',
    'zh-Hant': '封鎖陌生人訊息',
    en: 'No messages from strangers',
    vi: 'Chặn tin nhắn từ người lạ',
    th: 'ไม่รับข้อความจากคนแปลกหน้า',
  },
  'imProfile.blockStrangersHint': {
    'zh-Hans': '开启后，只有好友可以给你发消息。',
    'zh-Hant': '開啟後，只有好友可以傳訊息給你。',
    en: 'If this is on, only friends can write to you.',
    vi: 'Khi bật, chỉ bạn bè mới có thể nhắn tin cho bạn.',
    th: 'เมื่อเปิด เฉพาะเพื่อนเท่านั้นที่ส่งข้อความถึงคุณได้',
  },
  'imProfile.strangerPrivacyFailed': {
    'zh-Hans': '未能读取或更改此设置，请重试。',
    'zh-Hant': '未能讀取或更改此設定，請重試。',
    en: 'This setting couldn’t be read or changed. Please try again.',
    vi: 'Không đọc hoặc thay đổi được cài đặt này. Vui lòng thử lại.',
    th: 'อ่านหรือเปลี่ยนการตั้งค่านี้ไม่ได้ โปรดลองอีกครั้ง',
  },
});
