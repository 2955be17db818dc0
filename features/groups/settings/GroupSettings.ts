import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { abortError, isAbortError } from '@/im/requests/abortError';
import type { ImGroupContextData } from '@/im/requests/groups/groupContext';
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import {
  groupChatDetailsCache,
  groupLiveEligibilityCache,
} from '@/im/session/caches/chatAccessCaches';
import { captureNativeImPresenceWriter } from '@/im/session/caches/presence';
import {
  invalidateNativeImGroupContext,
  loadNativeImGroupContext,
  readNativeImGroupContext,
  subscribeNativeImGroupContext,
} from '@/im/session/groups/groupContext';
import { groupMemberReadFailure } from '@/im/session/groups/groupReadFailure';
import { getGroupDataRevision, subscribeGroupMembership } from '@/im/session/groups/groupRevisions';
import { watchGroupChanges } from '@/im/session/groups/watchGroupChanges';
import { type GroupSettingsPorts, type GroupSettingsState, NOTHING } from './groupSettingsState';
import { loadGroupPeople } from './people/groupPeople';

interface Flight {
  readonly controller: AbortController;
  /** Of the group's data when it began. */
  readonly revision: number;
}

/** What a group's page knows of the group, kept current while the page is in front. */
export class GroupSettings extends StateHolder<GroupSettingsState> {
  readonly ports: GroupSettingsPorts;
  #flight: Flight | undefined;
  #isWriting = false;
  #hasLeft = false;

  constructor(ports: GroupSettingsPorts) {
    const details = groupChatDetailsCache.peek(ports.membershipScope);
    const context = readNativeImGroupContext(ports.membershipScope);
    super({
      ...NOTHING,
      ...context?.data,
      group: context && addListed(context.data.group, ports),
      members: details?.members ?? [],
      verified: context?.verified === true,
      denied: false,
      loading: context === undefined,
      busy: false,
      error: null,
      isReadError: false,
    });
    this.ports = ports;
  }

  /** Gives the function that ends it. */
  start(): () => void {
    const { membershipScope } = this.ports;
    const stops = [
      subscribeGroupMembership(membershipScope, () => this.change({ verified: false })),
      subscribeNativeImGroupContext((changed, data) => {
        if (changed === membershipScope) this.#show(data);
      }),
      watchGroupChanges(membershipScope, () => this.#follow()),
    ];
    void this.load(false);
    return () => {
      for (const stop of stops) stop();
      this.#end();
    };
  }

  readonly requireCurrent = (): void => {
    if (!this.ports.isCurrent()) throw abortError('NATIVE_IM_GROUP_SETTINGS_STALE');
  };

  /** Without `force` only what may have changed is read. Never fails: `error` tells. */
  async load(force = true): Promise<void> {
    const { groupId, membershipScope, isCurrent } = this.ports;
    if (!isCurrent() || this.#hasLeft) return;
    const context = readNativeImGroupContext(membershipScope);
    if (!force && context?.fresh && groupChatDetailsCache.read(membershipScope)) {
      this.#show(context.data);
      return;
    }
    this.#end();
    const controller = new AbortController();
    const flight = { controller, revision: getGroupDataRevision(membershipScope) };
    this.#flight = flight;
    const requireCurrent = () => {
      if (this.#flight !== flight) throw abortError('NATIVE_IM_GROUP_SETTINGS_STALE');
      this.requireCurrent();
    };
    this.change({ denied: false, error: null, loading: this.getState().settings === undefined });
    const scope = { signal: controller.signal, requireCurrent };
    const people = this.#loadMembers(flight);
    try {
      const data = await loadNativeImGroupContext(groupId, membershipScope, scope, { force });
      const members = await people;
      requireCurrent();
      if (members) groupChatDetailsCache.write(membershipScope, { ...data, members });
    } catch (error) {
      if (this.#flight !== flight) return;
      if (isAbortError(error)) {
        this.#flight = undefined;
        return this.#mustRepeat(flight) ? this.load(force) : undefined;
      }
      this.change({ verified: false });
      this.failRead(error, 'native_im_group_settings_load');
    }
    if (this.#flight !== flight) return;
    this.#flight = undefined;
    this.change({ loading: false });
  }

  /** One change at a time. What it leaves out of date is read before this ends. */
  async write(operation: string, task: () => Promise<void>): Promise<boolean> {
    const { isCurrent, membershipScope } = this.ports;
    if (this.#isWriting || !isCurrent()) return false;
    this.#isWriting = true;
    this.change({ busy: true, error: null });
    try {
      await task();
      await this.load(false);
      return isCurrent();
    } catch (error) {
      // It may have been done all the same, or refused for a reason that the page doesn't know yet.
      invalidateNativeImGroupContext(membershipScope);
      await this.load(false);
      this.fail(error, operation);
      return false;
    } finally {
      this.#isWriting = false;
      if (isCurrent()) this.change({ busy: false });
    }
  }

  fail(error: unknown, operation: string, isReadError = false): void {
    if (!this.ports.isCurrent()) return;
    captureError(error, { operation });
    this.change({ error, isReadError });
  }

  /** Only a refused read means that the group is closed to the user. */
  failRead(error: unknown, operation: string): void {
    const { membershipScope, isCurrent } = this.ports;
    if (isCurrent() && groupMemberReadFailure(error) === 'denied') {
      groupChatDetailsCache.delete(membershipScope);
      groupLiveEligibilityCache.delete(membershipScope);
      this.change({ ...NOTHING, denied: true });
    }
    this.fail(error, operation, true);
  }

  /** Of a change: what the user does next has nothing to do with it. A failed read still stands. */
  forgetError(): void {
    if (this.getState().verified) this.change({ error: null });
  }

  /** Takes what a change has given back. */
  take(changes: Partial<Pick<GroupSettingsState, 'group' | 'settings' | 'preferences'>>): void {
    this.change(changes);
  }

  /** Nothing more is read: the user has left. */
  leave(): void {
    this.#hasLeft = true;
    this.#end();
    this.change({ verified: false });
  }

  #show({ group, settings, preferences, announcements }: ImGroupContextData): void {
    const { membershipScope, isCurrent } = this.ports;
    if (!isCurrent() || this.#hasLeft) return;
    const members = groupChatDetailsCache.peek(membershipScope)?.members;
    const told = {
      group: addListed(group, this.ports),
      settings,
      preferences,
      announcements,
    };
    const known = { verified: true, denied: false, loading: false };
    this.change({ ...told, ...known, ...(members && { members }) });
  }

  /** Whether something had to be read. */
  #follow(): boolean {
    const { membershipScope } = this.ports;
    const revision = getGroupDataRevision(membershipScope);
    // Each change of the page's own ends with a look at the group.
    if (this.#isWriting || this.#flight?.revision === revision) return false;
    void this.load(false);
    return this.#flight !== undefined;
  }

  /** Others make the cache forget, too; who watches the group's changes looks again after those only. */
  #mustRepeat({ revision }: Flight): boolean {
    const isSame = getGroupDataRevision(this.ports.membershipScope) === revision;
    return this.ports.isCurrent() && (this.#isWriting || isSame);
  }

  async #loadMembers(flight: Flight): Promise<readonly ImGroupMember[] | undefined> {
    const { groupId, membershipScope, presenceScope, readState } = this.ports;
    const known = groupChatDetailsCache.read(membershipScope)?.members;
    if (known) return known;
    const reportPresence = captureNativeImPresenceWriter(presenceScope);
    try {
      const members = await loadGroupPeople(groupId, flight.controller.signal);
      if (this.#flight !== flight || !this.ports.isCurrent()) return undefined;
      reportPresence(members);
      this.change({ members });
      void readState().hydrateProfiles(members.map(({ userId }) => userId));
      return members;
    } catch (error) {
      if (this.#flight === flight && !isAbortError(error)) {
        this.failRead(error, 'native_im_group_members_load');
      }
      return undefined;
    }
  }

  #end(): void {
    this.#flight?.controller.abort();
    this.#flight = undefined;
  }
}

/** The store's list tells how people get in, which not every context does. */
function addListed(group: ImGroupRecord, { readState }: GroupSettingsPorts): ImGroupRecord {
  return { ...readState().groups.find(({ id }) => id === group.id), ...group };
}
