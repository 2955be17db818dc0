import { defineMessages } from '../defineMessages';

/** The comments of a post. */
export const socialCommentMessages = defineMessages({
  'social.commentsEmpty': {
    'zh-Hans': '还没有评论。',
    'zh-Hant': '還沒有留言。',
    en: 'There are no comments yet.',
    vi: 'Chưa có bình luận nào.',
    th: 'ยังไม่มีความคิดเห็น',
  },
  'social.feedCommentHint': {
    'zh-Hans': '写评论…',
    'zh-Hant': '寫留言…',
    en: 'Write a comment',
    vi: 'Viết bình luận',
    th: 'เขียนความคิดเห็น',
  },
  'social.feedCommentAction': {
    'zh-Hans': '发送评论',
    'zh-Hant': '送出留言',
    en: 'Send comment',
    vi: 'Gửi bình luận',
    th: 'ส่งความคิดเห็น',
  },
  'social.commentDeleteTitle': {
    'zh-Hans': '删除评论',
    'zh-Hant': '刪除留言',
    en: 'Delete comment',
    vi: 'Xóa bình luận',
    th: 'ลบความคิดเห็น',
  },
  'social.commentDeleteConfirm': {
    'zh-Hans': '删除后无法恢复。',
    'zh-Hant': '刪除後無法復原。',
    en: 'It can’t be brought back.',
    vi: 'Không thể khôi phục bình luận.',
    th: 'ลบแล้วกู้คืนไม่ได้',
  },
  'social.commentConfirmDelete': {
    'zh-Hans': '确认删除',
    'zh-Hant': '確認刪除',
    en: 'Delete',
    vi: 'Xóa',
    th: 'ลบ',
  },
  'social.commentDeleteFailed': {
    'zh-Hans': '评论删除失败，请重试。',
    'zh-Hant': '留言刪除失敗，請重試。',
    en: 'The comment couldn’t be deleted. Please try again.',
    vi: 'Không xóa được bình luận. Vui lòng thử lại.',
    th: 'ลบความคิดเห็นไม่สำเร็จ โปรดลองใหม่',
  },
  'social.commentReportTitle': {
    'zh-Hans': '举报评论',
    'zh-Hant': '檢舉留言',
    en: 'Report comment',
    vi: 'Báo cáo bình luận',
    th: 'รายงานความคิดเห็น',
  },
  'social.commentReportConfirm': {
    'zh-Hans': '此评论将提交给审核人员。',
    'zh-Hant': '此留言將提交給審核人員。',
    en: 'The comment will be sent to reviewers.',
    vi: 'Bình luận sẽ được gửi đến người kiểm duyệt.',
    th: 'ความคิดเห็นจะถูกส่งให้ผู้ตรวจสอบ',
  },
});
