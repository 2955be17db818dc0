import { defineMessages } from '../defineMessages';

/** Why somebody can't write in a group. */
export const groupAccessMessages = defineMessages({
  'social.groupWriteUnavailable': {
    'zh-Hans': '你无法访问此群',
    'zh-Hant': '你無法存取此群',
    en: 'You have no access to this group',
    vi: 'Bạn không có quyền truy cập nhóm này',
    th: 'คุณไม่มีสิทธิ์เข้าถึงกลุ่มนี้',
  },
  'social.groupWriteScheduled': {
    'zh-Hans': '定时禁言中，{{time}} 结束（UTC+8）',
    'zh-Hant': '定時禁言中，{{time}} 結束（UTC+8）',
    en: 'Quiet until {{time}} (UTC+8)',
    vi: 'Giờ yên lặng đến {{time}} (UTC+8)',
    th: 'ช่วงงดส่งข้อความถึง {{time}} (UTC+8)',
  },
  'social.groupWriteScheduledTomorrow': {
    'zh-Hans': '定时禁言中，明天 {{time}} 结束（UTC+8）',
    'zh-Hant': '定時禁言中，明天 {{time}} 結束（UTC+8）',
    en: 'Quiet until {{time}} tomorrow (UTC+8)',
    vi: 'Giờ yên lặng đến {{time}} ngày mai (UTC+8)',
    th: 'ช่วงงดส่งข้อความถึง {{time}} พรุ่งนี้ (UTC+8)',
  },
  'social.groupWriteVerifying': {
    'zh-Hans': '正在确认发言权限…',
    'zh-Hant': '正在確認發言權限…',
    en: 'Checking whether you can write…',
    vi: 'Đang kiểm tra quyền gửi tin…',
    th: 'กำลังตรวจสอบสิทธิ์ส่งข้อความ…',
  },
  'social.groupWriteAllMuted': {
    'zh-Hans': '全员禁言中',
    'zh-Hant': '全員禁言中',
    en: 'Everyone in this group is muted',
    vi: 'Cả nhóm đang bị tắt quyền gửi tin',
    th: 'สมาชิกทั้งกลุ่มถูกปิดการส่งข้อความ',
  },
  'social.groupWriteMuted': {
    'zh-Hans': '你已被禁言',
    'zh-Hant': '你已被禁言',
    en: 'You are muted in this group',
    vi: 'Bạn đã bị tắt quyền gửi tin',
    th: 'คุณถูกปิดการส่งข้อความ',
  },
  'social.groupWriteMutedUntil': {
    'zh-Hans': '你已被禁言，{{time}} 解除',
    'zh-Hant': '你已被禁言，{{time}} 解除',
    en: 'You are muted until {{time}}',
    vi: 'Bạn bị tắt quyền gửi tin đến {{time}}',
    th: 'คุณถูกปิดการส่งข้อความถึง {{time}}',
  },
  'social.groupWriteAdminsOnly': {
    'zh-Hans': '仅群主和管理员可发言',
    'zh-Hant': '僅群主和管理員可發言',
    en: 'Only the owner and admins can write',
    vi: 'Chỉ chủ nhóm và quản trị viên được gửi tin',
    th: 'เฉพาะเจ้าของและผู้ดูแลเท่านั้นที่ส่งข้อความได้',
  },
  'social.groupWriteOff': {
    'zh-Hans': '你暂时无法在此群发言',
    'zh-Hant': '你暫時無法在此群發言',
    en: 'You cannot write in this group now',
    vi: 'Hiện bạn không thể gửi tin trong nhóm này',
    th: 'ขณะนี้คุณส่งข้อความในกลุ่มนี้ไม่ได้',
  },
  'social.groupWriteCheckFailed': {
    'zh-Hans': '无法确认发言权限',
    'zh-Hant': '無法確認發言權限',
    en: 'Could not check whether you can write',
    vi: 'Không thể kiểm tra quyền gửi tin',
    th: 'ตรวจสอบสิทธิ์ส่งข้อความไม่สำเร็จ',
  },
});
