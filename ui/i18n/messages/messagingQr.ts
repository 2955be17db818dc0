import { defineMessages } from '../defineMessages';

/** Around a code that can be scanned and saved. */
export const messagingQrMessages = defineMessages({
  'social.qrCode': {
    'zh-Hans': '二维码',
    'zh-Hant': 'QR 碼',
    en: 'QR code',
    vi: 'Mã QR',
    th: 'คิวอาร์โค้ด',
  },
  'social.qrSave': {
    'zh-Hans': '保存图片',
    'zh-Hant': '儲存圖片',
    en: 'Save picture',
    vi: 'Lưu ảnh',
    th: 'บันทึกรูปภาพ',
  },
  'social.qrSaving': {
    'zh-Hans': '正在保存…',
    'zh-Hant': '正在儲存…',
    en: 'Saving…',
    vi: 'Đang lưu…',
    th: 'กำลังบันทึก…',
  },
  'social.qrSave_saved': {
    'zh-Hans': '已保存到相册',
    'zh-Hant': '已儲存到相簿',
    en: 'Saved to your photos',
    vi: 'Đã lưu vào thư viện ảnh',
    th: 'บันทึกลงในคลังรูปภาพแล้ว',
  },
  'social.qrSave_permission': {
    'zh-Hans': '需要相册权限才能保存。请在系统设置中允许。',
    'zh-Hant': '需要相簿權限才能儲存。請在系統設定中允許。',
    en: 'The app may not add photos. Allow it in the system settings.',
    vi: 'Ứng dụng chưa được phép thêm ảnh. Hãy cho phép trong cài đặt hệ thống.',
    th: 'แอปยังไม่ได้รับอนุญาตให้เพิ่มรูปภาพ โปรดอนุญาตในการตั้งค่าระบบ',
  },
  'social.qrSave_error': {
    'zh-Hans': '保存失败，请重试。',
    'zh-Hant': '儲存失敗，請重試。',
    en: 'The picture wasn’t saved. Please try again.',
    vi: 'Chưa lưu được ảnh. Vui lòng thử lại.',
    th: 'บันทึกรูปภาพไม่สำเร็จ โปรดลองใหม่',
  },
  'social.qrRenderFailed': {
    'zh-Hans': '无法显示二维码。',
    'zh-Hant': '無法顯示 QR 碼。',
    en: 'The QR code can’t be shown.',
    vi: 'Không thể hiển thị mã QR.',
    th: 'แสดงคิวอาร์โค้ดไม่ได้',
  },
});
