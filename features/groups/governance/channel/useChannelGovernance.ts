/*
 * Brings together the governance state of one topic, the user's draft and the sending of changes.
 * The state is held with its clock reading and polled; its age, the connection, the kept intent
 * and the running task decide whether a write may start. submit makes an intent from the draft, or
 * takes the restored one, and write passes it to writeChannelGovernance. A state that comes back
 * replaces the held one; otherwise the resource is refreshed.
 */
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import type { ChannelDelegateCapability } from '@/im/model/groups/channelPermissions';
import {
  type ChannelGovernanceAction,
  getChannelGovernance,
} from '@/im/requests/groups/channelGovernance';
import { useCommunityIntent } from '@/im/session/topics/useCommunityIntent';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import { useCommunityTask } from '@/im/session/topics/useCommunityTask';
import { useKeptValue } from '@/im/session/topics/useKeptValue';
import { useLatest } from '@/im/session/useLatest';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { appState } from '@/platform/app-state/appState';
import { useGovernanceAuthorization } from '../../useGovernanceAuthorization';
import {
  channelCountdown,
  type HeldChannelState,
  holdChannelState,
  isChannelStateFresh,
} from './channelGovernanceTime';
import {
  type ChannelGovernanceDraft,
  type ChannelGovernanceIntent,
  channelIntent,
  isChannelIntent,
} from './channelIntent';
import { activeModerators, canAppoint } from './moderators';
import { useMonotonicNow } from './useMonotonicNow';
import { writeChannelGovernance } from './writeChannelGovernance';

const POLL_MS = 20_000;
const USUAL_CAPABILITIES: readonly ChannelDelegateCapability[] = ['content'];
/**
 * The content right is there from the start, so choosing somebody is enough for canAppoint where
 * the topic isn't full.
 */
const EMPTY: ChannelGovernanceDraft = {
  reason: '',
  confirmation: '',
  userId: '',
  capabilities: USUAL_CAPABILITIES,
};

export type ChannelGovernanceController = ReturnType<typeof useChannelGovernance>;

/** The life of one topic or channel and its moderators; `onChange` is told of each change that was made here. */
export function useChannelGovernance(groupId: string, channelId: string, onChange?: () => void) {
  const target = `${groupId}:${channelId}`;
  const resource = useCommunityResource<HeldChannelState>(
    `channel-governance:${target}`,
    async (signal) => holdChannelState(await getChannelGovernance(groupId, channelId, signal)),
  );
  const task = useCommunityTask(`channel-governance-write:${target}`);
  const intent = useCommunityIntent(`channel-governance:${target}`, isChannelIntent);
  const isConnected = useNativeImSelector(({ connection }) => connection === 'connected');
  const now = useMonotonicNow();
  const [draft, setDraft] = useState(EMPTY);

  const { isCurrent } = task;
  // Another function ends a signature that is under way, so it changes with the task's owner only.
  const requireCurrent = useMemo(
    () => () => {
      // When this is thrown during signing, writeChannelGovernance wraps it as unsubmitted and
      // sends no request.
      if (!isCurrent()) throw new Error('NATIVE_IM_IDENTITY_STALE');
    },
    [isCurrent],
  );
  const { authorize, dialog } = useGovernanceAuthorization(channelId, requireCurrent);

  // As an effect event it reads the latest task and resource, so the timer and the subscription
  // below are set up once and needn't be renewed. It does nothing while the app isn't active or a
  // write is running.
  const poll = useEffectEvent(() => {
    if (appState.current() === 'active' && !task.busy) void resource.refresh();
  });
  useEffect(() => {
    const timer = setInterval(poll, POLL_MS);
    const stop = appState.subscribe(poll);
    return () => {
      clearInterval(timer);
      stop();
    };
  }, []);

  const held = useKeptValue(target, resource);
  // The time moves on each second, so a state goes stale on the screen even if no answer comes. An
  // error of the resource ends freshness at once, however young the state is.
  const fresh = held !== null && !resource.error && isChannelStateFresh(held, now);
  const mayWrite = fresh && isConnected && intent.ready && !task.busy;

  async function write(asked: ChannelGovernanceIntent): Promise<void> {
    const { run } = task;
    const { execute } = intent;
    const ports = { groupId, channelId, run, execute, authorize, requireCurrent };
    const state = await writeChannelGovernance(asked, ports);
    // Reason and rights stay for the next change, but confirmation and person are cleared, so
    // another deletion has to be confirmed anew. Without a state the outcome isn't known here, and
    // the service is asked for the present one.
    if (state) {
      resource.setValue(holdChannelState(state));
      setDraft(({ reason, capabilities }) => ({ ...EMPTY, reason, capabilities }));
      onChange?.();
    } else await resource.refresh();
  }

  const state = held?.state ?? null;
  return {
    state,
    moderators: state ? activeModerators(state) : [],
    resource,
    task,
    intent,
    dialog,
    draft,
    /** Nobody can tell any more what the service would say. */
    outdated: !fresh || !isConnected,
    countdown: held ? channelCountdown(held, now) : { hours: 0, minutes: 0 },
    busy: !mayWrite || intent.pending,
    canAppoint: state !== null && canAppoint(state, draft),
    // Merges into the latest draft and not the rendered one, so two edits before the next render
    // both hold.
    edit: (changes: Partial<ChannelGovernanceDraft>) =>
      setDraft((latest) => ({ ...latest, ...changes })),
    /** With the rights that they have already, if any. */
    select: (userId: string) => {
      // Looks through all moderators of the state, not just the active ones, so a former one who
      // is still listed brings their rights along. No match, as for an empty id, gives the content
      // right.
      const known = state?.moderators.find((moderator) => moderator.userId === userId);
      const capabilities = known?.capabilities ?? USUAL_CAPABILITIES;
      setDraft((latest) => ({ ...latest, userId, capabilities }));
    },
    // A question may stand open for long: what counts is how things are when it is answered.
    submit: useLatest(async (action: ChannelGovernanceAction) => {
      if (mayWrite && state) {
        // A restored intent goes before the action asked for, and keeps its own fields and
        // expectedVersion. A new one takes the version of the state held now.
        await write(intent.restored ?? channelIntent(action, state.version, draft));
      }
    }),
    /** Sends again what waits for its outcome. */
    retry: async () => {
      // Asks mayWrite and not busy, because busy is also true while the intent is pending.
      if (mayWrite && intent.restored) await write(intent.restored);
    },
  };
}
