/**
 * What messaging raises in one language, whatever the app's own. The store keeps some of them as they
 * stand; `messagingErrorText` knows them again, and says them in the user's language.
 */
export const FIXED_ERROR_TEXTS = {
  sessionChanged: '消息会话已切换',
  connectionFailed: '消息服务连接失败',
  refreshFailed: '消息数据刷新失败',
  contactsRestricted: '请勿在群聊中发送联系方式',
  lureRestricted: '消息包含高风险引导内容，请修改后重试',
  messageResultInvalid: '消息发送结果无效',
  attachmentResultInvalid: '附件发送结果无效',
  mediaBusy: 'Audio/video device is busy',
} as const;
