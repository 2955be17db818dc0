import { defineMessages } from '../defineMessages';

/** Failures of messaging that the app words itself. */
export const messagingErrorsMessages = defineMessages({
  'social.messageSessionChanged': {
    'zh-Hans': '消息账户已切换，请重试。',
    'zh-Hant': '訊息帳戶已切換，請重試。',
    en: 'Your messaging account has changed. Please try again.',
    vi: 'Tài khoản nhắn tin đã thay đổi. Vui lòng thử lại.',
    th: 'บัญชีข้อความเปลี่ยนไปแล้ว โปรดลองใหม่',
  },
  'social.messageContactsRestricted': {
    'zh-Hans': '请勿在群聊中发送联系方式。',
    'zh-Hant': '請勿在群組中傳送聯絡方式。',
    en: 'Please don’t share contact details in groups.',
    vi: 'Vui lòng không gửi thông tin liên hệ trong nhóm.',
    th: 'โปรดอย่าส่งข้อมูลติดต่อในกลุ่ม',
  },
  'social.messageLureRestricted': {
    'zh-Hans': '消息包含高风险引导内容，请修改后重试。',
    'zh-Hant': '訊息包含高風險誘導內容，請修改後重試。',
    en: 'This message reads like a scam. Change it and try again.',
    vi: 'Tin nhắn có nội dung dụ dỗ rủi ro cao. Hãy sửa rồi thử lại.',
    th: 'ข้อความมีเนื้อหาชักชวนที่เสี่ยงสูง โปรดแก้ไขแล้วลองใหม่',
  },
  'social.messageResultUnclear': {
    'zh-Hans': '无法确认是否已发送，请重试。',
    'zh-Hant': '無法確認是否已傳送，請重試。',
    en: 'We couldn’t confirm that this was sent. Please try again.',
    vi: 'Không thể xác nhận đã gửi hay chưa. Vui lòng thử lại.',
    th: 'ยืนยันไม่ได้ว่าส่งแล้วหรือไม่ โปรดลองใหม่',
  },
  'social.walletOwnershipEvmRequired': {
    'zh-Hans': '消息仅支持 EVM 或 TRON 钱包。请切换到此类钱包。',
    'zh-Hant': '訊息僅支援 EVM 或 TRON 錢包。請切換到此類錢包。',
    en: 'Messages need an EVM or TRON wallet. Switch to one to go on.',
    vi: 'Tin nhắn cần ví EVM hoặc TRON. Hãy chuyển sang ví như vậy để tiếp tục.',
    th: 'ข้อความต้องใช้กระเป๋าเงิน EVM หรือ TRON โปรดสลับไปใช้กระเป๋าเงินดังกล่าว',
  },
  'social.walletOwnershipCannotSign': {
    'zh-Hans': '此钱包仅供观察，无法证明属于你。请切换到其他钱包。',
    'zh-Hant': '此錢包僅供觀察，無法證明屬於你。請切換到其他錢包。',
    en: 'This wallet is watch-only and can’t prove that it’s yours. Switch to another one.',
    vi: 'Ví này chỉ để theo dõi nên không thể chứng minh là của bạn. Hãy chuyển sang ví khác.',
    th: 'กระเป๋าเงินนี้ดูได้อย่างเดียวจึงยืนยันว่าเป็นของคุณไม่ได้ โปรดสลับไปใช้กระเป๋าเงินอื่น',
  },
  'social.walletOwnershipUnavailable': {
    'zh-Hans': '暂时无法确认你的消息账户，请检查网络后重试。',
    'zh-Hant': '暫時無法確認你的訊息帳戶，請檢查網路後重試。',
    en: 'We couldn’t check your messaging account. Check your connection and try again.',
    vi: 'Chưa kiểm tra được tài khoản nhắn tin của bạn. Hãy kiểm tra mạng rồi thử lại.',
    th: 'ยังตรวจสอบบัญชีข้อความของคุณไม่ได้ โปรดตรวจสอบเครือข่ายแล้วลองใหม่',
  },
  'social.callUnavailable': {
    'zh-Hans': '通话服务暂时无法连接。',
    'zh-Hant': '通話服務暫時無法連線。',
    en: 'The call service can’t be reached right now.',
    vi: 'Hiện không kết nối được dịch vụ gọi.',
    th: 'ขณะนี้เชื่อมต่อบริการโทรไม่ได้',
  },
  'social.callStartFailed': {
    'zh-Hans': '通话发起失败，请重试。',
    'zh-Hant': '通話發起失敗，請重試。',
    en: 'The call couldn’t be started. Please try again.',
    vi: 'Không bắt đầu được cuộc gọi. Hãy thử lại.',
    th: 'เริ่มการโทรไม่ได้ โปรดลองอีกครั้ง',
  },
  'social.mediaBusy': {
    'zh-Hans': '你正在通话、录音或观看直播，请先结束。',
    'zh-Hant': '你正在通話、錄音或觀看直播，請先結束。',
    en: 'You’re in a call, recording or in a live room. Finish that first.',
    vi: 'Bạn đang gọi, ghi âm hoặc xem phòng trực tiếp. Hãy kết thúc trước.',
    th: 'คุณกำลังโทร อัดเสียง หรืออยู่ในห้องไลฟ์ โปรดจบก่อน',
  },
});
