/*
 * Shows a thread's state, the actions on it and the messages in it. One hook supplies the thread,
 * the moderation task and the authority, meaning the channel and the access to it. The state line
 * needs just the thread, while the actions and the message panel wait for the channel as well,
 * since rights depend on both. Loading, moderating and authority report their errors separately,
 * each in its own box.
 */
import '@/ui/i18n/messages/communityErrors';
import '@/ui/i18n/messages/communityThreads';
import { View } from 'react-native';
import type { CommunityThread } from '@/im/model/topics/communityRecords';
import { useT } from '@/ui/i18n/t';
import { CommunityError } from '../groups/CommunityError';
import { CommunityIdentity } from '../groups/CommunityIdentity';
import { CommunityLoading } from '../groups/CommunityLoading';
import { CommunityMessagePanel } from '../groups/CommunityMessagePanel';
import { CommunityNotice } from '../groups/CommunityNotice';
import { CommunityShell } from '../groups/CommunityShell';
import { ThreadActions } from './threads/ThreadActions';
import { useThreadPage } from './threads/useThreadPage';

interface CommunityThreadScreenProps {
  threadId: string;
}

/** One thread of a forum, with what is said in it. */
export function CommunityThreadScreen({ threadId }: CommunityThreadScreenProps) {
  // Keyed by thread, so that the page's hooks and the message panel start anew for another one.
  return (
    <CommunityIdentity>
      <ThreadPage key={threadId} threadId={threadId} />
    </CommunityIdentity>
  );
}

/**
 * Pairs a flag of the thread with its message. The order here is the order on screen, and the
 * first entries must be names of boolean fields, because they are used to index the thread.
 */
const STATES = [
  ['resolved', 'community.resolved'],
  ['locked', 'community.locked'],
  ['archived', 'community.archived'],
] as const;

function ThreadPage({ threadId }: CommunityThreadScreenProps) {
  const t = useT();
  const page = useThreadPage(threadId);
  const { thread, resource, moderation, authority, canManageContent } = page;
  const { channel, access } = authority;
  // Replying needs both permissions: a thread open for replies in a channel closed for posting is
  // still read-only. A moderation error offers a retry just for a conflict, and that retry reloads
  // the page's data; it doesn't repeat the action, which was based on an outdated thread.
  return (
    <CommunityShell title={thread?.title || t('community.topic')} scroll={false}>
      <View className="gap-[8px] px-[16px] pb-[8px]">
        <CommunityError error={resource.error} retry={resource.refresh} />
        {resource.busy && !thread ? <CommunityLoading /> : null}
        {thread ? <ThreadState thread={thread} /> : null}
        {thread && channel ? <ThreadActions thread={thread} page={page} /> : null}
        <CommunityError
          error={moderation.error}
          retry={moderation.error === 'community.conflict' ? page.reload : undefined}
        />
        <CommunityError error={authority.error} retry={authority.refresh} />
      </View>
      {thread && channel ? (
        <CommunityMessagePanel
          conversationType="THREAD"
          targetId={threadId}
          access={access}
          canManageContent={canManageContent}
          canPost={thread.canReply && channel.canPost}
        />
      ) : null}
    </CommunityShell>
  );
}

function ThreadState({ thread }: { thread: CommunityThread }) {
  const t = useT();
  // Several states can hold at once: a thread that is resolved and archived but not locked gives
  // those two labels with one dot between them. With none set the list is empty and no notice is
  // drawn.
  const states = STATES.filter(([state]) => thread[state]).map(([, key]) => t(key));
  return states.length > 0 ? <CommunityNotice message={states.join(' · ')} /> : null;
}
