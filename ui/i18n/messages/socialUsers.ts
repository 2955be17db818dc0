import { defineMessages } from '../defineMessages';

/** Who follows the user, whom the user follows, and who would like to be a friend. */
export const socialUserMessages = defineMessages({
  'social.noFollowers': {
    'zh-Hans': '还没有粉丝',
    'zh-Hant': '還沒有粉絲',
    en: 'No followers yet',
    vi: 'Chưa có người theo dõi',
    th: 'ยังไม่มีผู้ติดตาม',
  },
  'social.noFollowing': {
    'zh-Hans': '还没有关注任何人',
    'zh-Hant': '還沒有關注任何人',
    en: 'You don’t follow anybody yet',
    vi: 'Bạn chưa theo dõi ai',
    th: 'คุณยังไม่ได้ติดตามใคร',
  },
  'social.blockedLabel': {
    'zh-Hans': '已拉黑',
    'zh-Hant': '已封鎖',
    en: 'Blocked',
    vi: 'Đã chặn',
    th: 'บล็อกแล้ว',
  },
  'social.contactsFollowedYou': {
    'zh-Hans': '{{time}} 关注了你',
    'zh-Hant': '{{time}} 關注了你',
    en: 'Followed you {{time}}',
    vi: 'Theo dõi bạn {{time}}',
    th: 'ติดตามคุณ {{time}}',
  },
  'social.openPrivateChat': {
    'zh-Hans': '打开私聊',
    'zh-Hant': '開啟私聊',
    en: 'Opens the private chat',
    vi: 'Mở trò chuyện riêng',
    th: 'เปิดแชทส่วนตัว',
  },
  'social.moreUserActions': {
    'zh-Hans': '{{name}}的更多操作',
    'zh-Hant': '{{name}}的更多操作',
    en: 'More about {{name}}',
    vi: 'Thao tác khác với {{name}}',
    th: 'ตัวเลือกเพิ่มเติมสำหรับ {{name}}',
  },
  'social.legacyRequestReceived': {
    'zh-Hans': '想加你为好友',
    'zh-Hant': '想加你為好友',
    en: 'Would like to be your friend',
    vi: 'Muốn kết bạn với bạn',
    th: 'อยากเป็นเพื่อนกับคุณ',
  },
  'social.legacyRequestFailed': {
    'zh-Hans': '未能处理该申请，请重试。',
    'zh-Hant': '未能處理該申請，請重試。',
    en: 'The request couldn’t be answered. Please try again.',
    vi: 'Không trả lời được yêu cầu. Vui lòng thử lại.',
    th: 'ตอบคำขอไม่ได้ โปรดลองอีกครั้ง',
  },
});
