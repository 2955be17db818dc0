/** In the order in which they are offered; of several that a question touches, the first answers it. */
const KEYWORDS = {
  activation: ['激活', '门槛', '资产', 'activation', 'activate', 'balance'],
  uid: ['uid', '身份', '编号', 'identity'],
  messages: ['私信', '两条', '2条', '三条', '3条', '发消息', '消息限制', 'message', 'limit'],
  live: ['直播', '开播', '连麦', 'live', 'broadcast', 'stream'],
  frames: ['头像框', '奖励', '邀请', 'frame', 'reward', 'invite'],
} as const;

export type ContactFaqTopic = keyof typeof KEYWORDS;

export const CONTACT_FAQ_TOPICS = Object.keys(KEYWORDS) as readonly ContactFaqTopic[];

export function findContactFaqTopic(text: string): ContactFaqTopic | null {
  const question = text.trim().toLowerCase();
  const isTouched = (topic: ContactFaqTopic) =>
    KEYWORDS[topic].some((keyword) => question.includes(keyword));
  return CONTACT_FAQ_TOPICS.find(isTouched) ?? null;
}
