/*
 * Works out whether a group can be joined by a link and hands that link to the platform's share
 * function. `load` checks the role and settings of the given group first, then asks the service
 * for a join preview, and ends in a status that the row can show. The content to share is built
 * from both records and stored just before the status becomes 'ready'. `share` does nothing in
 * another status, so a successful `load` has to come first.
 */
import { abortError } from '@/im/requests/abortError';
import '@/ui/i18n/messages/groupInvite';
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { createImQrCode, parseImQrCode } from '@/im/model/imQrCode';
import type { ImRecord } from '@/im/requests/answers';
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import { getImGroupJoinPreview } from '@/im/requests/groups/joinPreview';
import { appInfo } from '@/platform/app-info/appInfo';
import { LatestWork } from '@/platform/queue/LatestWork';
import { share } from '@/platform/share/share';
import { t } from '@/ui/i18n/t';
import { recordText } from '../../../messaging-kit/recordText';

export interface GroupShareState {
  /**
   * 'forbidden' is about the user's role or an official group, 'unavailable' about the group's
   * settings, and 'error' about a preview or link that failed and can be tried again.
   */
  readonly status: 'loading' | 'forbidden' | 'unavailable' | 'ready' | 'error';
  readonly sharing: boolean;
  readonly shareFailed: boolean;
}

/** The link by which others join a group, once the service has said that they can. */
export class GroupShare extends StateHolder<GroupShareState> {
  readonly #isCurrent: () => boolean;
  readonly #loads = new LatestWork();
  #content: Parameters<typeof share>[0] | undefined;

  constructor(isCurrent: () => boolean) {
    super({ status: 'loading', sharing: false, shareFailed: false });
    this.#isCurrent = isCurrent;
  }

  async load(group: ImGroupRecord): Promise<void> {
    // Begun before the early returns, so a load that ends without a request is registered too.
    const isLatest = this.#loads.begin(this.#isCurrent);
    this.change({ shareFailed: false });
    const isMember = ['owner', 'admin', 'member'].includes(recordText(group, 'role'));
    // Decided before the settings are looked at: an official group is refused even to its owner,
    // and an unknown role counts as no member.
    if (group.official === true || !isMember) return this.change({ status: 'forbidden' });
    // Spares the request when the known record already rules the link out. The preview is put to
    // the same test below, because the service may tell of newer settings than `group` does.
    if (!isJoinedByLink(group)) return this.change({ status: 'unavailable' });
    this.change({ status: 'loading' });
    try {
      const preview = await getImGroupJoinPreview(group.id, { requireCurrent: this.#require });
      if (!isLatest()) return;
      if (!isJoinedByLink(preview)) return this.change({ status: 'unavailable' });
      // Stored before the status changes, since `share` needs both. If no valid link can be made
      // this throws, and the load ends in 'error'.
      this.#content = createContent(group, preview);
      this.change({ status: 'ready' });
    } catch (error) {
      if (!isLatest()) return;
      captureError(error, { operation: 'native_im_group_share_link' });
      this.change({ status: 'error' });
    }
  }

  async share(): Promise<void> {
    const { status, sharing } = this.getState();
    // A second press during a running share is ignored.
    if (status !== 'ready' || sharing || !this.#content || !this.#isCurrent()) return;
    this.change({ sharing: true, shareFailed: false });
    try {
      await share(this.#content);
    } catch (error) {
      if (this.#isCurrent()) {
        captureError(error, { operation: 'native_im_group_share' });
        this.change({ shareFailed: true });
      }
    }
    // Reached after success and failure alike, so the row can be pressed again.
    this.change({ sharing: false });
  }

  /**
   * An arrow function in a field, because it is passed on as a bare callback and would lose `this`
   * as a method.
   */
  readonly #require = (): void => {
    if (!this.#isCurrent()) throw abortError('NATIVE_IM_GROUP_SHARE_STALE');
  };
}

/**
 * Both settings must fit: 'public' with 'approval' or 'open' passes, while 'private' with 'open'
 * doesn't.
 */
function isJoinedByLink({ visibility, joinPolicy }: ImRecord): boolean {
  return visibility === 'public' && (joinPolicy === 'approval' || joinPolicy === 'open');
}

function createContent(group: ImGroupRecord, preview: ImRecord) {
  const link = createImQrCode({ kind: 'group', groupId: group.id }, appInfo.linkScheme);
  // Reads the link back as a check, so that one which leads nowhere or to another group isn't
  // shared.
  const target = parseImQrCode(link);
  if (target?.kind !== 'group' || target.groupId !== group.id) {
    throw new Error('Unable to create a valid group invitation link');
  }
  const name = recordText(group, 'name');
  // The number from the preview goes first, then that of the group. If neither has one, the
  // message without a number is used.
  const number = recordText(preview, 'groupNo') || recordText(group, 'groupNo');
  const key = number ? 'social.groupInviteLinkWithNumber' : 'social.groupInviteLinkMessage';
  return { title: name, url: link, message: t(key, { name, number, link }) };
}
