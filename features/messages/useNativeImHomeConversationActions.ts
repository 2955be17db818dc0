/*
 * Keeps one nullable state, the conversation whose menu is open, and derives both the open flag
 * and the items from it. A long press captures the session's scope, opens the menu at once and
 * fills in the mute state when it has been read. Each item closes the menu before it acts: pin and
 * mute go straight to `run`, while clear and delete first ask through the confirmation dialog,
 * whose confirm button calls `run`.
 */
import '@/ui/i18n/messages/messagingHome';
import Bell from 'lucide-react-native/icons/bell';
import BellOff from 'lucide-react-native/icons/bell-off';
import Eraser from 'lucide-react-native/icons/eraser';
import Pin from 'lucide-react-native/icons/pin';
import PinOff from 'lucide-react-native/icons/pin-off';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { type ReactNode, useState } from 'react';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import { applyNativeImConversationMuted } from '@/im/session/conversationMute';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { captureNativeImScope } from '@/im/session/sessionScope';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { useNativeImConfirmation } from '../messaging-kit/useNativeImConfirmation';
import {
  peekConversationMuted,
  readConversationMuted,
  rememberConversationMuted,
} from './home/conversationMuted';
import { useConversationAction } from './home/useConversationAction';
import type { ConversationMenuItem } from './NativeImConversationContextMenu';

interface HomeConversationActions {
  onLongPress: (conversation: NativeImConversation) => void;
  longPressHint: string;
  menuOpen: boolean;
  menuItems: readonly ConversationMenuItem[];
  closeMenu: () => void;
  /** To be drawn by the screen. */
  confirmationDialog: ReactNode;
}

/**
 * Holds the object handed over by the long press; a newer object for the same conversation doesn't
 * replace it while the menu is open.
 */
interface OpenMenu {
  readonly conversation: NativeImConversation;
  /** Undefined while that is being read. */
  readonly muted: boolean | undefined;
}

/** What a long press on a conversation offers. */
export function useNativeImHomeConversationActions(): HomeConversationActions {
  const t = useT();
  const readState = useNativeImStateReader();
  const isFocused = useNativeImSceneFocus();
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();
  const run = useConversationAction();
  const [menu, setMenu] = useState<OpenMenu | null>(null);
  // Closes the menu when the scene loses focus. Setting state during render makes React render
  // again at once, and the check of `menu` keeps that from looping.
  if (menu && !isFocused) setMenu(null);

  const onLongPress = async (conversation: NativeImConversation) => {
    // The scope is taken before anything is awaited, so the read below belongs to the session of
    // the press. Without a scope no menu opens.
    const scope = captureNativeImScope(readState().session);
    if (!scope) return;
    const known = peekConversationMuted(scope, conversation);
    setMenu({ conversation, muted: known });
    // A known `false` is an answer too, so only `undefined` leads to the slower read.
    if (known !== undefined) return;
    const muted = await readConversationMuted(scope, conversation);
    // By now the menu may be closed or show another conversation. The answer is filled in only if
    // the same key is still waiting for it; a closed menu stays `null` and isn't opened again.
    setMenu((shown) =>
      shown?.conversation.key === conversation.key && shown.muted === undefined
        ? { ...shown, muted }
        : shown,
    );
  };

  const closeMenu = () => setMenu(null);
  // Builds a press handler; the menu is told to close first, so that a confirmation doesn't open
  // beside it.
  const act = (action: () => void) => () => {
    closeMenu();
    action();
  };

  // Runs on each render with an open menu, so the mute item changes its icon and label once the
  // read is done. Until then `undefined` counts as not muted and the item offers to mute.
  const createItems = ({ conversation, muted = false }: OpenMenu): ConversationMenuItem[] => {
    const { kind, targetId, pinned } = conversation;
    const pin = () =>
      run({
        operation: 'native_im_home_pin_conversation',
        failureKey: 'social.chatSettingsUpdateFailed',
        // Reads the state when the task runs, not when the item was built. The new value is the
        // opposite of the one at the long press: `pinned` true sends false.
        task: () => readState().setPinned(kind, targetId, !pinned),
      });
    const mute = () =>
      run({
        operation: 'native_im_home_mute_conversation',
        successKey: muted ? 'social.conversationUnmuted' : 'social.conversationMuted',
        failureKey: 'social.chatSettingsUpdateFailed',
        task: async (scope) => {
          await applyNativeImConversationMuted({ kind, targetId, muted: !muted, scope });
          // Reached only if the change above succeeded; after a failure the remembered value stays
          // as it was. With `muted` false, both calls get true.
          rememberConversationMuted(scope, conversation, !muted);
        },
      });
    // Runs only from the dialog's `onConfirm`, as `remove` does; cancelling leaves the
    // conversation alone.
    const clear = () =>
      run({
        operation: 'native_im_home_clear_conversation',
        successKey: 'social.chatSettingsClearDone',
        failureKey: 'social.chatSettingsUpdateFailed',
        task: () => readState().clearConversationHistory(kind, targetId),
      });
    const remove = () =>
      run({
        operation: 'native_im_home_remove_conversation',
        successKey: 'social.conversationDeleted',
        failureKey: 'social.conversationDeleteFailed',
        task: () => readState().removeConversation(kind, targetId),
      });
    return [
      {
        id: 'pin',
        icon: pinned ? PinOff : Pin,
        label: t(pinned ? 'social.conversationUnpinAction' : 'social.conversationPinAction'),
        onPress: act(pin),
      },
      {
        id: 'mute',
        icon: muted ? Bell : BellOff,
        label: t(muted ? 'social.conversationUnmuteAction' : 'social.conversationMuteAction'),
        onPress: act(mute),
      },
      {
        id: 'clear',
        icon: Eraser,
        label: t('social.chatSettingsClearHistory'),
        onPress: act(() =>
          showNativeImConfirmation({
            title: t('social.chatSettingsClearHistory'),
            message: t('social.chatSettingsClearConfirm'),
            cancelLabel: t('common.cancel'),
            confirmLabel: t('social.conversationClearAction'),
            onConfirm: clear,
          }),
        ),
      },
      {
        id: 'delete',
        icon: Trash2,
        label: t('social.conversationDeleteAction'),
        destructive: true,
        onPress: act(() =>
          showNativeImConfirmation({
            title: t('social.conversationDeleteTitle'),
            message: t('social.conversationDeleteConfirm'),
            cancelLabel: t('common.cancel'),
            confirmLabel: t('social.conversationDeleteAction'),
            onConfirm: remove,
          }),
        ),
      },
    ];
  };

  return {
    onLongPress,
    longPressHint: t('social.conversationLongPressHint'),
    menuOpen: menu !== null,
    menuItems: menu ? createItems(menu) : [],
    closeMenu,
    confirmationDialog,
  };
}
