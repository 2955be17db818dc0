import { defineMessages } from '../defineMessages';

/** Scanning codes. */
export const scanMessages = defineMessages({
  'scan.title': {
    'zh-Hans': '扫一扫',
    'zh-Hant': '掃一掃',
    en: 'Scan',
    vi: 'Quét mã',
    th: 'สแกน',
  },
  'scan.tips': {
    'zh-Hans': '将二维码放入框内',
    'zh-Hant': '將 QR 碼放入框內',
    en: 'Hold the code in the frame',
    vi: 'Đặt mã vào khung',
    th: 'วางรหัสให้อยู่ในกรอบ',
  },
  'scan.torch': {
    'zh-Hans': '手电筒',
    'zh-Hant': '手電筒',
    en: 'Flashlight',
    vi: 'Đèn pin',
    th: 'ไฟฉาย',
  },
  'scan.cameraPermissionSettings': {
    'zh-Hans': '请在系统设置中允许使用相机。',
    'zh-Hant': '請在系統設定中允許使用相機。',
    en: 'Allow the camera in the system settings to scan codes.',
    vi: 'Hãy cho phép dùng máy ảnh trong cài đặt hệ thống để quét mã.',
    th: 'อนุญาตให้ใช้กล้องในการตั้งค่าระบบเพื่อสแกนรหัส',
  },
  'social.qrInvalid': {
    'zh-Hans': '无法识别此二维码',
    'zh-Hant': '無法識別此 QR 碼',
    en: 'This code is not one of ours',
    vi: 'Mã này không hợp lệ',
    th: 'รหัสนี้ใช้ไม่ได้',
  },
});
