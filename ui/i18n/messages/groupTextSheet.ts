import { defineMessages } from '../defineMessages';

/** The sheet that shows or changes one text of a group. */
export const groupTextSheetMessages = defineMessages({
  'social.groupSaving': {
    'zh-Hans': '正在保存…',
    'zh-Hant': '正在儲存…',
    en: 'Saving…',
    vi: 'Đang lưu…',
    th: 'กำลังบันทึก…',
  },
  'social.groupNothingSet': {
    'zh-Hans': '暂未设置',
    'zh-Hant': '尚未設定',
    en: 'Nothing set yet',
    vi: 'Chưa thiết lập',
    th: 'ยังไม่ได้ตั้งค่า',
  },
});
