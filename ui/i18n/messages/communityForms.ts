import { defineMessages } from '../defineMessages';

/** What the forms of communities share. */
export const communityFormsMessages = defineMessages({
  'community.save': {
    'zh-Hans': '保存',
    'zh-Hant': '儲存',
    en: 'Save',
    vi: 'Lưu',
    th: 'บันทึก',
  },
  'community.readOnly': {
    'zh-Hans': '你在这里只能查看',
    'zh-Hant': '你在這裡只能查看',
    en: 'You can only read here.',
    vi: 'Bạn chỉ có thể xem ở đây.',
    th: 'คุณอ่านได้อย่างเดียว',
  },
  'community.reviewRevision': {
    'zh-Hans': '查看最新版本',
    'zh-Hant': '查看最新版本',
    en: 'See the newest version',
    vi: 'Xem phiên bản mới nhất',
    th: 'ดูเวอร์ชันล่าสุด',
  },
  'community.revisionChanged': {
    'zh-Hans': '已有新版本（第 {{revision}} 版）',
    'zh-Hant': '已有新版本（第 {{revision}} 版）',
    en: 'There is a newer version ({{revision}}).',
    vi: 'Đã có phiên bản mới hơn ({{revision}}).',
    th: 'มีเวอร์ชันใหม่กว่า ({{revision}})',
  },
  'community.keepDraftRebase': {
    'zh-Hans': '保留我的内容，覆盖新版本',
    'zh-Hant': '保留我的內容，覆寫新版本',
    en: 'Keep what I wrote and replace it',
    vi: 'Giữ nội dung của tôi và thay thế',
    th: 'เก็บสิ่งที่ฉันเขียนและแทนที่',
  },
});
