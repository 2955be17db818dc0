import { defineMessages } from '../defineMessages';

/** Communities at the foot of the chat list. */
export const recommendedCommunitiesMessages = defineMessages({
  'social.communityJoinHint': {
    'zh-Hans': '推荐社区',
    'zh-Hant': '推薦社群',
    en: 'Communities you may like',
    vi: 'Cộng đồng gợi ý',
    th: 'ชุมชนแนะนำ',
  },
  'social.communityLoadFailed': {
    'zh-Hans': '推荐社区加载失败',
    'zh-Hant': '推薦社群載入失敗',
    en: 'Couldn’t load the communities',
    vi: 'Không tải được cộng đồng gợi ý',
    th: 'โหลดชุมชนแนะนำไม่สำเร็จ',
  },
  'social.communityJoinFailed': {
    'zh-Hans': '加入社区失败，请重试',
    'zh-Hant': '加入社群失敗，請重試',
    en: 'Couldn’t join the community. Try again.',
    vi: 'Không tham gia được cộng đồng, hãy thử lại',
    th: 'เข้าร่วมชุมชนไม่สำเร็จ ลองอีกครั้ง',
  },
  'community.title': {
    'zh-Hans': '社区',
    'zh-Hant': '社群',
    en: 'Communities',
    vi: 'Cộng đồng',
    th: 'ชุมชน',
  },
  'social.redPacketMyRecords': {
    'zh-Hans': '我的红包',
    'zh-Hant': '我的紅包',
    en: 'My red packets',
    vi: 'Lì xì của tôi',
    th: 'อั่งเปาของฉัน',
  },
});
