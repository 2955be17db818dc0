import { defineMessages } from '../defineMessages';

/** Why a call about topics or communities failed. */
export const communityErrorMessages = defineMessages({
  'community.englishRequired': {
    'zh-Hans': '此处只能使用英文，请去掉中文后再试。',
    'zh-Hant': '此處只能使用英文，請刪除中文後再試。',
    en: 'English only here. Remove the Chinese characters and try again.',
    vi: 'Ở đây chỉ dùng tiếng Anh. Hãy xóa chữ Trung Quốc rồi thử lại.',
    th: 'ที่นี่ใช้ภาษาอังกฤษเท่านั้น โปรดลบอักษรจีนออกแล้วลองอีกครั้ง',
  },
  'community.recoveryUnavailable': {
    'zh-Hans': '无法读取尚未完成的提交',
    'zh-Hant': '無法讀取尚未完成的提交',
    en: 'Couldn’t read what was left unsent',
    vi: 'Không đọc được nội dung chưa gửi xong',
    th: 'อ่านรายการที่ยังส่งไม่เสร็จไม่ได้',
  },
  'community.unavailable': {
    'zh-Hans': '内容不可用，或你没有访问权限',
    'zh-Hant': '內容無法使用，或你沒有存取權限',
    en: 'This isn’t available, or you have no access to it',
    vi: 'Nội dung không khả dụng hoặc bạn không có quyền truy cập',
    th: 'ไม่พร้อมใช้งาน หรือคุณไม่มีสิทธิ์เข้าถึง',
  },
  'community.conflict': {
    'zh-Hans': '内容已被他人更改，请刷新后重试',
    'zh-Hant': '內容已被他人變更，請重新整理後再試',
    en: 'Somebody else changed this. Refresh and try again.',
    vi: 'Người khác đã thay đổi nội dung này. Hãy làm mới rồi thử lại.',
    th: 'มีคนอื่นแก้ไขไปแล้ว โปรดรีเฟรชแล้วลองอีกครั้ง',
  },
  'community.rateLimited': {
    'zh-Hans': '操作过于频繁，请稍后再试',
    'zh-Hant': '操作過於頻繁，請稍後再試',
    en: 'Too many requests. Try again in a moment.',
    vi: 'Thao tác quá nhanh. Hãy thử lại sau giây lát.',
    th: 'ส่งคำขอบ่อยเกินไป โปรดลองอีกครั้งในอีกสักครู่',
  },
  'community.invalidInput': {
    'zh-Hans': '内容不符合要求，请检查后重试',
    'zh-Hant': '內容不符合要求，請檢查後再試',
    en: 'Something here isn’t accepted. Check it and try again.',
    vi: 'Nội dung chưa hợp lệ. Hãy kiểm tra rồi thử lại.',
    th: 'ข้อมูลไม่ถูกต้อง โปรดตรวจสอบแล้วลองอีกครั้ง',
  },
  'community.requestFailed': {
    'zh-Hans': '请求失败，请重试',
    'zh-Hant': '請求失敗，請重試',
    en: 'Something went wrong. Try again.',
    vi: 'Yêu cầu thất bại. Hãy thử lại.',
    th: 'คำขอไม่สำเร็จ ลองอีกครั้ง',
  },
});
