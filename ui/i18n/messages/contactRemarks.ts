import { defineMessages } from '../defineMessages';

/** What the user calls somebody, and how they tag them. */
export const contactRemarksMessages = defineMessages({
  'social.chatSettingsRemarkTags': {
    'zh-Hans': '备注和标签',
    'zh-Hant': '備註和標籤',
    en: 'Name and tags',
    vi: 'Tên gợi nhớ và thẻ',
    th: 'ชื่อเล่นและแท็ก',
  },
  'social.chatSettingsRemark': {
    'zh-Hans': '备注名',
    'zh-Hant': '備註名稱',
    en: 'Your name for them',
    vi: 'Tên gợi nhớ',
    th: 'ชื่อที่คุณตั้งให้',
  },
  'social.chatSettingsTags': {
    'zh-Hans': '标签',
    'zh-Hant': '標籤',
    en: 'Tags',
    vi: 'Thẻ',
    th: 'แท็ก',
  },
  'social.chatSettingsTagsHint': {
    'zh-Hans': '用逗号或换行分隔，最多 10 个，每个不超过 20 个字符。只有你能看到备注和标签。',
    'zh-Hant': '用逗號或換行分隔，最多 10 個，每個不超過 20 個字元。只有你能看到備註和標籤。',
    en: 'Up to 10 tags of 20 characters each, separated by commas. Only you see the name and the tags.',
    vi: 'Tối đa 10 thẻ, mỗi thẻ 20 ký tự, cách nhau bằng dấu phẩy. Chỉ bạn thấy tên gợi nhớ và thẻ.',
    th: 'สูงสุด 10 แท็ก แท็กละไม่เกิน 20 อักขระ คั่นด้วยจุลภาค มีเพียงคุณที่เห็นชื่อและแท็ก',
  },
  'social.chatSettingsTagsInvalid': {
    'zh-Hans': '标签过多或过长：最多 10 个，每个不超过 20 个字符。',
    'zh-Hant': '標籤過多或過長：最多 10 個，每個不超過 20 個字元。',
    en: 'Too many or too long: at most 10 tags of 20 characters each.',
    vi: 'Quá nhiều hoặc quá dài: tối đa 10 thẻ, mỗi thẻ 20 ký tự.',
    th: 'แท็กมากหรือยาวเกินไป: สูงสุด 10 แท็ก แท็กละไม่เกิน 20 อักขระ',
  },
  'social.contactsUpgradeRemarkLoading': {
    'zh-Hans': '正在加载备注…',
    'zh-Hant': '正在載入備註…',
    en: 'Loading your names and tags…',
    vi: 'Đang tải tên gợi nhớ…',
    th: 'กำลังโหลดชื่อเล่น…',
  },
  'social.contactsUpgradeRemarkLoadFailed': {
    'zh-Hans': '无法加载备注，请重试。',
    'zh-Hant': '無法載入備註，請重試。',
    en: 'Your names and tags couldn’t be loaded. Please try again.',
    vi: 'Không tải được tên gợi nhớ. Vui lòng thử lại.',
    th: 'โหลดชื่อเล่นไม่ได้ โปรดลองอีกครั้ง',
  },
  'social.contactsUpgradeRemarkSaved': {
    'zh-Hans': '已保存',
    'zh-Hant': '已儲存',
    en: 'Saved',
    vi: 'Đã lưu',
    th: 'บันทึกแล้ว',
  },
  'social.contactsUpgradeRemarkFailed': {
    'zh-Hans': '未能保存，请重试。',
    'zh-Hant': '未能儲存，請重試。',
    en: 'This couldn’t be saved. Please try again.',
    vi: 'Không lưu được. Vui lòng thử lại.',
    th: 'บันทึกไม่ได้ โปรดลองอีกครั้ง',
  },
});
