import { defineMessages } from '../defineMessages';

/** Of the page on which an owner closes a group. */
export const governanceClosureMessages = defineMessages({
  'imGovernance.previewFailed': {
    'zh-Hans': '无法加载关闭的影响',
    'zh-Hant': '無法載入關閉的影響',
    en: 'What closing would do couldn’t be loaded',
    vi: 'Không tải được ảnh hưởng của việc đóng nhóm',
    th: 'โหลดผลของการปิดกลุ่มไม่สำเร็จ',
  },
  'imGovernance.previewStale': {
    'zh-Hans': '此群已有变化，请刷新后再继续',
    'zh-Hant': '此群已有變化，請重新整理後再繼續',
    en: 'The group has changed. Refresh before you go on.',
    vi: 'Nhóm đã thay đổi. Hãy làm mới trước khi tiếp tục.',
    th: 'กลุ่มมีการเปลี่ยนแปลง โปรดรีเฟรชก่อนดำเนินการต่อ',
  },
  'imGovernance.affectedScope': {
    'zh-Hans': '影响范围',
    'zh-Hant': '影響範圍',
    en: 'Affected',
    vi: 'Phạm vi ảnh hưởng',
    th: 'ผู้ได้รับผลกระทบ',
  },
  'imGovernance.affectedCounts': {
    'zh-Hans': '成员：{{members}} · 话题：{{channels}}',
    'zh-Hant': '成員：{{members}} · 話題：{{channels}}',
    en: 'Members: {{members}} · Topics: {{channels}}',
    vi: 'Thành viên: {{members}} · Chủ đề: {{channels}}',
    th: 'สมาชิก: {{members}} · หัวข้อ: {{channels}}',
  },
  'imGovernance.estimatedClosure': {
    'zh-Hans': '预计关闭时间',
    'zh-Hant': '預計關閉時間',
    en: 'Closes on',
    vi: 'Dự kiến đóng',
    th: 'จะปิดเมื่อ',
  },
  'imGovernance.closeImpact': {
    'zh-Hans': '关闭后任何人都不能再发言，历史消息在清除前仍可查看。期限内你可以恢复此群。',
    'zh-Hant': '關閉後任何人都不能再發言，歷史訊息在清除前仍可查看。期限內你可以恢復此群。',
    en: 'After that nobody can write any more. Messages can be read until they are deleted, and you can bring the group back in time.',
    vi: 'Sau đó không ai có thể viết nữa. Tin nhắn vẫn đọc được cho đến khi bị xóa và bạn có thể khôi phục nhóm trong thời hạn.',
    th: 'หลังจากนั้นจะไม่มีใครเขียนได้อีก ยังอ่านข้อความได้จนกว่าจะถูกลบ และคุณกู้คืนกลุ่มได้ภายในกำหนด',
  },
  'imGovernance.reasonPlaceholder': {
    'zh-Hans': '至少 2 个字',
    'zh-Hant': '至少 2 個字',
    en: 'At least 2 characters',
    vi: 'Ít nhất 2 ký tự',
    th: 'อย่างน้อย 2 ตัวอักษร',
  },
  'imGovernance.acknowledgeImpact': {
    'zh-Hans': '我了解关闭的影响',
    'zh-Hant': '我了解關閉的影響',
    en: 'I know what this does',
    vi: 'Tôi hiểu ảnh hưởng của việc này',
    th: 'ฉันเข้าใจผลที่จะเกิดขึ้น',
  },
  'imGovernance.impactAcknowledged': {
    'zh-Hans': '✓ 已了解关闭的影响',
    'zh-Hant': '✓ 已了解關閉的影響',
    en: '✓ I know what this does',
    vi: '✓ Đã hiểu ảnh hưởng',
    th: '✓ เข้าใจผลที่จะเกิดขึ้นแล้ว',
  },
  'imGovernance.startClosure': {
    'zh-Hans': '开始关闭此群',
    'zh-Hant': '開始關閉此群',
    en: 'Start closing the group',
    vi: 'Bắt đầu đóng nhóm',
    th: 'เริ่มปิดกลุ่ม',
  },
});
