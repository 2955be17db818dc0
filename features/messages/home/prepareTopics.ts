import type { PrepareGroupTopics } from '@/im/session/preparation/prepareGroupTopics';

/** The chats show before what their topics need is loaded. */
export const prepareTopics: PrepareGroupTopics = async (...job) => {
  const { prepareGroupTopicsPage } = await import('@/im/session/groups/topicPages');
  await prepareGroupTopicsPage(...job);
};
