/*
 * Names the three brightness settings, dark, light and following the system, and one purple colour
 * theme with its line of description, in five languages.
 */
import { defineMessages } from '../defineMessages';

/**
 * Keys under `theme.` name a brightness and those under `themeColor.` a colour. The colour's
 * description promises use by day and night, so it is not tied to one brightness.
 */
export const themeMessages = defineMessages({
  'theme.dark': {
    'zh-Hans': '深色',
    'zh-Hant': '深色',
    en: 'Dark',
    vi: 'Tối',
    th: 'มืด',
  },
  'theme.light': {
    'zh-Hans': '浅色',
    'zh-Hant': '淺色',
    en: 'Light',
    vi: 'Sáng',
    th: 'สว่าง',
  },
  'theme.system': {
    'zh-Hans': '跟随系统',
    'zh-Hant': '跟隨系統',
    en: 'Match system',
    vi: 'Theo hệ thống',
    th: 'ตามระบบ',
  },
  'themeColor.purple': {
    'zh-Hans': '星云紫',
    'zh-Hant': '星雲紫',
    en: 'Nebula purple',
    vi: 'Tím tinh vân',
    th: 'ม่วงเนบิวลา',
  },
  'themeColor.purpleDesc': {
    'zh-Hans': '紫色渐变，适合日夜使用',
    'zh-Hant': '紫色漸層，日夜皆宜',
    en: 'A purple gradient, made for day and night',
    vi: 'Sắc tím chuyển màu, hợp cả ngày lẫn đêm',
    th: 'ม่วงไล่เฉด ใช้ได้ทั้งกลางวันและกลางคืน',
  },
});
