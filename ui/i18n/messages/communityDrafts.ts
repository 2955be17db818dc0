import { defineMessages } from '../defineMessages';

/** What is asked when somebody leaves a form, and how a submission without an answer ends. */
export const communityDraftMessages = defineMessages({
  'community.pendingIntent': {
    'zh-Hans': '上次提交的结果尚未确认',
    'zh-Hant': '上次提交的結果尚未確認',
    en: 'Your last submission hasn’t been confirmed yet',
    vi: 'Lần gửi trước chưa được xác nhận',
    th: 'ยังไม่ได้รับการยืนยันการส่งครั้งก่อน',
  },
  'community.retryOriginal': {
    'zh-Hans': '重新提交原内容',
    'zh-Hant': '重新提交原內容',
    en: 'Submit it again',
    vi: 'Gửi lại nội dung cũ',
    th: 'ส่งเนื้อหาเดิมอีกครั้ง',
  },
  'community.keepEditing': {
    'zh-Hans': '继续编辑',
    'zh-Hant': '繼續編輯',
    en: 'Keep editing',
    vi: 'Tiếp tục chỉnh sửa',
    th: 'แก้ไขต่อ',
  },
  'community.discardTitle': {
    'zh-Hans': '放弃更改？',
    'zh-Hant': '放棄變更？',
    en: 'Discard your changes?',
    vi: 'Bỏ các thay đổi?',
    th: 'ทิ้งการเปลี่ยนแปลงหรือไม่',
  },
  'community.discardHint': {
    'zh-Hans': '离开后，未保存的内容将丢失。',
    'zh-Hant': '離開後，未儲存的內容將會遺失。',
    en: 'What you haven’t saved will be lost.',
    vi: 'Nội dung chưa lưu sẽ bị mất.',
    th: 'สิ่งที่ยังไม่ได้บันทึกจะหายไป',
  },
  'community.discard': {
    'zh-Hans': '放弃',
    'zh-Hant': '放棄',
    en: 'Discard',
    vi: 'Bỏ',
    th: 'ทิ้ง',
  },
  'community.leaveForNow': {
    'zh-Hans': '暂时离开',
    'zh-Hant': '暫時離開',
    en: 'Leave for now',
    vi: 'Tạm rời đi',
    th: 'ออกไปก่อน',
  },
});
