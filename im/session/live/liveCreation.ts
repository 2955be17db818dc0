/*
 * Keeps the state of the form for a new live room and carries it through to an open room.
 * Submitting checks the fields, asks the service for a room, sends the cover if there is one, then
 * closes the form and opens the room. The request id and the id of the made room outlive a failed
 * attempt, so another press goes on with the same room. Once the session is no longer current, the
 * form's state stays as it is.
 */
import '@/ui/i18n/messages/liveCreation';
import '@/ui/i18n/messages/messagingEntry';
import { createStore } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import { liveCreateResponseMatches, MAX_LIVE_SOURCE_GROUPS } from '@/im/model/live/liveCreation';
import {
  type ImLiveDirectoryRoom,
  parseImLiveDirectoryRoom,
} from '@/im/model/live/liveDirectoryRoom';
import { isFilledText, recordIn } from '@/im/requests/answers';
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import {
  createImLiveRoom,
  updateImLiveRoom,
  uploadImLiveRoomCover,
} from '@/im/requests/live/rooms';
import { newImRequestId } from '@/im/requests/requestId';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import { messagingErrorText } from '../messagingErrorText';
import {
  CLOSED_LIVE_FORM,
  findLiveFormFault,
  type LiveCreationEdit,
  type LiveCreationFacts,
  type LiveCreationForm,
  liveTypeFields,
  openLiveForm,
  toggleLiveFormGroup,
} from './liveCreationForm';

interface LiveCreationPorts {
  readonly isCurrent: () => boolean;
  readonly openRoom: (roomId: string) => void;
  /** Brings a new room into all lists. */
  readonly refresh: () => Promise<unknown>;
  /** For a cover that isn't needed any more: the file is the app's own. */
  readonly discardCover: (uri: string) => void;
}

export type LiveCreation = ReturnType<typeof createLiveCreation>;

/** The making of a live room, for one user in one session. */
export function createLiveCreation(ports: LiveCreationPorts) {
  const { isCurrent, openRoom, refresh } = ports;
  const store = createStore<LiveCreationForm>(() => CLOSED_LIVE_FORM);
  const { getState } = store;
  /** Sent again for the same fields, the same id makes no second room. */
  let remembered: { readonly selection: string; readonly requestId: string } | undefined;
  /** The room that the form has made, whose cover is still to be sent. */
  let madeRoomId: string | undefined;

  // Every change of the store goes through here, so an answer that comes after a change of session
  // is dropped.
  const change = (changes: Partial<LiveCreationForm>) => {
    if (isCurrent()) store.setState(changes);
  };
  // An edit takes back the room that was offered, unless it brings one itself. A cover of null or
  // another uri gives up the held file; leaving cover out keeps it.
  const edit = (changes: LiveCreationEdit & Partial<LiveCreationForm>) => {
    const { cover } = getState();
    if (cover && changes.cover !== undefined) ports.discardCover(cover);
    change({ existingRoom: undefined, ...changes });
  };
  const fail = (key: MessageKey) => change({ error: t(key) });

  function open(facts: LiveCreationFacts, routeGroupId?: string): void {
    // A link may ask for the form while it is being sent: a second press would make a second room.
    if (getState().saving) return;
    // A newly opened form is meant for another room, even if its fields turn out the same.
    remembered = undefined;
    madeRoomId = undefined;
    edit(openLiveForm(facts, routeGroupId));
  }

  function toggleGroup(group: ImGroupRecord, facts: LiveCreationFacts): void {
    const changes = toggleLiveFormGroup(getState(), group, facts);
    // The limit is checked on the result, so a group can still be taken out. Beyond it the
    // selection stays and the error shows.
    if (changes.sourceGroupIds.length <= MAX_LIVE_SOURCE_GROUPS) edit(changes);
    else fail('social.liveUpgradeGroupLimit');
  }

  async function submit(facts: LiveCreationFacts): Promise<void> {
    const form = getState();
    if (!isCurrent() || form.saving || form.coverPicking) return;
    const fault = findLiveFormFault(form, facts);
    if (fault) return fail(fault);
    // Set before the first wait, so that a second press finds it and returns.
    change({ saving: true, error: null });
    try {
      await create(form, facts);
    } catch (error) {
      change({ error: messagingErrorText(error, 'social.unableToLoad') });
    }
    // Reached after a failure or an early return as well, so the form can be sent again.
    change({ saving: false });
  }

  async function create(form: LiveCreationForm, facts: LiveCreationFacts): Promise<void> {
    const { roomType, broadcastMode, sourceGroupIds, visibility, cover } = form;
    const isMultiple = facts.eligibility.personal?.capabilities.multipleSourceGroups === true;
    const categoryId = (facts.metadata.enabled && form.categoryId) || undefined;
    // The first group goes by itself, as an empty text if there is none. The whole list is added
    // only for a group room where several groups are allowed.
    const fields = {
      name: form.name.trim(),
      type: roomType,
      broadcastMode,
      sourceGroupId: sourceGroupIds[0] ?? '',
      sourceGroupIds: roomType === 'group' && isMultiple ? sourceGroupIds : undefined,
      visibility,
      categoryId,
    };
    // The cover isn't among the fields: another picture keeps the request id and goes to the same
    // room, while another name gets a new id.
    const selection = JSON.stringify(fields);
    if (remembered?.selection !== selection) {
      remembered = { selection, requestId: newImRequestId() };
    }
    const answer = await createImLiveRoom({ ...fields, requestId: remembered.requestId }, scope);
    const room = parseImLiveDirectoryRoom(answer.room);
    const isOffered = answer.reused === true && room?.canHost === true;
    // After a failed cover, the form's own room comes back as reused, too; its id tells it apart.
    // A room from before is offered, so that its cover isn't replaced unasked.
    if (room && isOffered && cover && room.id !== madeRoomId) return edit({ existingRoom: room });
    // Compared with the category as it was sent, which may have been left out, not as the form
    // holds it.
    const isRight = room && liveCreateResponseMatches({ ...form, categoryId }, room);
    if (!isRight) {
      if (isOffered) return edit({ existingRoom: room });
      return fail('social.liveUpgradeCreateMismatch');
    }
    // Noted before the cover goes up, so that a failed upload can be tried again on this room.
    madeRoomId = room.id;
    if (cover && !(await sendCover(room, cover))) return;
    enter(room.id);
    // Not waited for: the room is open already, and a failed refresh is only logged.
    refresh().catch((error) => captureError(error, { operation: 'native_im_live_create_refresh' }));
  }

  async function sendCover({ id, name }: ImLiveDirectoryRoom, cover: string): Promise<boolean> {
    try {
      const answer = await uploadImLiveRoomCover(id, cover, { scope });
      // Some services only keep the picture: the room doesn't have it yet.
      const { url: coverUri } = answer;
      if (!recordIn(answer, 'room') && isFilledText(coverUri)) {
        await updateImLiveRoom(id, name, { coverUri, scope });
      }
      // The session may have changed during the upload; false then keeps the room from being
      // opened.
      return isCurrent();
    } catch (error) {
      if (isCurrent()) captureError(error, { operation: 'native_im_live_create_cover' });
      fail('social.liveCoverCreateRetry');
      return false;
    }
  }

  function enter(roomId: string): void {
    if (!isCurrent()) return;
    // Setting the cover to null also discards its file, so this must come after the upload.
    edit({ open: false, cover: null });
    openRoom(roomId);
  }

  // Goes along with each request of the form. The functions above can use it because they run only
  // after this line has been reached.
  const scope: ImRequestScope = {
    requireCurrent: () => {
      if (!isCurrent()) throw new Error('Live creation scope changed');
    },
  };

  return {
    subscribe: store.subscribe,
    getSnapshot: getState,
    open,
    edit: (changes: LiveCreationEdit) => edit(changes),
    /** Of rooms without a group. */
    chooseType: (type: 'official' | 'personal') => edit(liveTypeFields(type)),
    toggleGroup,
    // Not an edit: opening the picker leaves an offered room in place.
    setPicking: (coverPicking: boolean) => change({ coverPicking }),
    setError: (error: string | null) => change({ error }),
    submit,
    openExisting: () => {
      const { existingRoom } = getState();
      if (existingRoom) enter(existingRoom.id);
    },
    /** Nothing that is under way can be left. */
    close: () => {
      const { saving, coverPicking } = getState();
      if (!saving && !coverPicking) change({ open: false });
    },
  };
}
