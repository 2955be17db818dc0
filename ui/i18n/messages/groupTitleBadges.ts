import { defineMessages } from '../defineMessages';

/** The titles beside the name of a member. */
export const groupTitleBadgesMessages = defineMessages({
  'groupTitles.viewAll': {
    'zh-Hans': '查看全部头衔',
    'zh-Hant': '查看全部頭銜',
    en: 'Show all titles',
    vi: 'Xem tất cả danh hiệu',
    th: 'ดูฉายาทั้งหมด',
  },
  'groupTitles.memberTitles': {
    'zh-Hans': '成员头衔',
    'zh-Hant': '成員頭銜',
    en: 'Member titles',
    vi: 'Danh hiệu thành viên',
    th: 'ฉายาของสมาชิก',
  },
});
