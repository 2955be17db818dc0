import { defineMessages } from '../defineMessages';

/** Copying the user’s public id. */
export const copyUidMessages = defineMessages({
  'imProfile.clipboardPermissionTitle': {
    'zh-Hans': '需要剪贴板权限',
    'zh-Hant': '需要剪貼簿權限',
    en: 'The clipboard is closed',
    vi: 'Không dùng được bảng nhớ tạm',
    th: 'ใช้คลิปบอร์ดไม่ได้',
  },
  'imProfile.clipboardPermissionMessage': {
    'zh-Hans': '系统不允许此应用使用剪贴板。请在系统设置中允许，然后重试。',
    'zh-Hant': '系統不允許此應用程式使用剪貼簿。請在系統設定中允許，然後重試。',
    en: 'Your phone keeps this app from the clipboard. Allow it in the settings and try again.',
    vi: 'Điện thoại không cho ứng dụng này dùng bảng nhớ tạm. Hãy cho phép trong cài đặt rồi thử lại.',
    th: 'โทรศัพท์ไม่อนุญาตให้แอปนี้ใช้คลิปบอร์ด โปรดอนุญาตในการตั้งค่าแล้วลองอีกครั้ง',
  },
  'imProfile.clipboardPermissionSettings': {
    'zh-Hans': '前往设置',
    'zh-Hant': '前往設定',
    en: 'Open settings',
    vi: 'Mở cài đặt',
    th: 'เปิดการตั้งค่า',
  },
  'imProfile.copyUidFailed': {
    'zh-Hans': '未能复制 UID，请重试。',
    'zh-Hant': '未能複製 UID，請重試。',
    en: 'The UID couldn’t be copied. Please try again.',
    vi: 'Không sao chép được UID. Vui lòng thử lại.',
    th: 'คัดลอก UID ไม่ได้ โปรดลองอีกครั้ง',
  },
});
