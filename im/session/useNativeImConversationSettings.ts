/*
 * Joins what the messaging store knows of one conversation with the state of a settings object,
 * and gives a screen both as one record. The connection, the pin and the older history come from
 * the store; muted, busy and the error come from the settings object, which is asked to load when
 * the scene is in front and connected. That object is bound to the isCurrent function, so another
 * user, session or target brings a new one and nothing loaded for one conversation shows under the
 * next.
 */
import '@/ui/i18n/messages/messagingHome';
import { useEffect, useSyncExternalStore } from 'react';
import { conversationKey, type ImConversationKind } from '../model/conversationKey';
import { type ConversationSettings, createConversationSettings } from './conversationSettings';
import { messagingErrorText } from './messagingErrorText';
import type { NativeImConnection, NativeImValues } from './nativeImState';
import { useNativeImSceneFocus } from './sceneFocus';
import { useNativeImSelector, useNativeImStateReader } from './useNativeIm';
import { useNativeImOperationScope } from './useNativeImOperationScope';
import { useScopedObject } from './useScopedObject';

export interface NativeImConversationSettings
  extends Pick<ConversationSettings, 'setPinned' | 'setMuted' | 'clearHistory'> {
  readonly connection: NativeImConnection;
  readonly loaded: boolean;
  readonly hasLegacyHistory: boolean;
  readonly pinned: boolean;
  readonly muted: boolean;
  readonly loading: boolean;
  readonly busy: boolean;
  readonly error: string | null;
  /** Asks the service, whatever is known. Never fails: `error` tells. */
  readonly reload: ConversationSettings['load'];
}

/** The switches of one conversation. What it changes shows once the service has done it. */
export function useNativeImConversationSettings(
  kind: ImConversationKind,
  targetId: string,
): NativeImConversationSettings {
  const key = conversationKey(kind, targetId);
  const readState = useNativeImStateReader();
  const connection = useNativeImSelector((state) => state.connection);
  // Of the conversation only what shows: each message makes another record of it.
  const pinned = useNativeImSelector((state) => find(state, key)?.pinned === true);
  const hasLegacyHistory = useNativeImSelector(
    (state) => find(state, key)?.hasLegacyHistory === true,
  );
  const isCurrent = useNativeImOperationScope(`conversation-settings:${key}`);
  const settings = useScopedObject(isCurrent, () =>
    createConversationSettings({ kind, targetId, readState, isCurrent }),
  );
  const state = useSyncExternalStore(settings.subscribe, settings.getState);

  const isConnected = connection === 'connected';
  const isFocused = useNativeImSceneFocus();
  // Runs again after each return to the front and each reconnection, as well as for a new settings
  // object.
  useEffect(() => {
    if (isFocused && isConnected) void settings.load(false);
  }, [settings, isFocused, isConnected]);

  const { loaded, busy, error } = state;
  // Without a connection the record reads as loading and hides the error: with state.loading false
  // and an error held, it gives loading true and error null. Muted stays false until the settings
  // are loaded.
  return {
    connection,
    loaded,
    hasLegacyHistory,
    pinned,
    muted: loaded && state.muted,
    loading: !isConnected || state.loading,
    busy,
    error:
      isConnected && error !== null
        ? messagingErrorText(error, 'social.chatSettingsUpdateFailed')
        : null,
    reload: settings.load,
    setPinned: settings.setPinned,
    setMuted: settings.setMuted,
    clearHistory: settings.clearHistory,
  };
}

/**
 * Gives undefined for a conversation that the list lacks, which the `=== true` of the callers
 * turns into false.
 */
function find({ conversations }: NativeImValues, key: string) {
  return conversations.find((conversation) => conversation.key === key);
}
