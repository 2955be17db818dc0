import { defineMessages } from '../defineMessages';

/** The user’s own messaging profile, and the way to its parts. */
export const ownProfileMessages = defineMessages({
  'imProfile.editTitle': {
    'zh-Hans': '编辑资料',
    'zh-Hant': '編輯資料',
    en: 'Edit profile',
    vi: 'Sửa hồ sơ',
    th: 'แก้ไขโปรไฟล์',
  },
  'imProfile.usernameNotSet': {
    'zh-Hans': '未设置用户名',
    'zh-Hant': '未設定使用者名稱',
    en: 'No username yet',
    vi: 'Chưa đặt tên người dùng',
    th: 'ยังไม่ได้ตั้งชื่อผู้ใช้',
  },
  'imProfile.uidInvitationCode': {
    'zh-Hans': 'UID / 邀请码',
    'zh-Hant': 'UID / 邀請碼',
    en: 'UID / invitation code',
    vi: 'UID / mã mời',
    th: 'UID / รหัสเชิญ',
  },
  'imProfile.role': {
    'zh-Hans': '身份',
    'zh-Hant': '身分',
    en: 'Role',
    vi: 'Vai trò',
    th: 'บทบาท',
  },
  'imProfile.communityMember': {
    'zh-Hans': '社区成员',
    'zh-Hant': '社群成員',
    en: 'Community member',
    vi: 'Thành viên cộng đồng',
    th: 'สมาชิกชุมชน',
  },
  'socialShop.wallet': {
    'zh-Hans': '社交钱包',
    'zh-Hant': '社交錢包',
    en: 'Social wallet',
    vi: 'Ví xã hội',
    th: 'กระเป๋าโซเชียล',
  },
  'socialShop.shop': {
    'zh-Hans': '商店',
    'zh-Hant': '商店',
    en: 'Shop',
    vi: 'Cửa hàng',
    th: 'ร้านค้า',
  },
});
