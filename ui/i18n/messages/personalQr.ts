import { defineMessages } from '../defineMessages';

/** The user’s own code. */
export const personalQrMessages = defineMessages({
  'social.qrPersonalHint': {
    'zh-Hans': '扫一扫二维码，加我为好友',
    'zh-Hant': '掃描 QR 碼，加我為好友',
    en: 'Scan the code to find me',
    vi: 'Quét mã để kết bạn với tôi',
    th: 'สแกนโค้ดเพื่อเพิ่มฉันเป็นเพื่อน',
  },
  'social.qrIdentityUnavailable': {
    'zh-Hans': '暂时没有可用的二维码。',
    'zh-Hant': '暫時沒有可用的 QR 碼。',
    en: 'There is no code for you at the moment.',
    vi: 'Hiện chưa có mã QR của bạn.',
    th: 'ขณะนี้ยังไม่มีคิวอาร์โค้ดของคุณ',
  },
});
