/*
 * Creates one call controller for as long as the host is mounted, hands it to the parent through
 * onChange and starts runCalls on it. What happens in a call reaches the screen through the
 * controller's store: each change renders the host again, which passes the new state to the tone,
 * the background hooks and the overlay. The way back runs through controller.actions for the
 * overlay and through handleIncomingCallAction for answers given outside it.
 */
import '@/ui/i18n/messages/callControls';
import '@/ui/i18n/messages/callScreen';
import '@/ui/i18n/messages/messagingErrors';
import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { useNativeImCallTone } from '@/im/rtc/sound/useNativeImCallTone';
import { useNativeImContactName } from '@/im/session/contacts/useNativeImContactRemarks';
import { useImCapabilities } from '@/im/session/useImCapabilities';
import { useNativeImFields, useNativeImSelector, useNativeImStore } from '@/im/session/useNativeIm';
import { recordText } from '../../messaging-kit/recordText';
import { useNativeImCallBackground } from '../background/useNativeImCallBackground';
import { useNativeImIncomingCallActions } from '../background/useNativeImIncomingCallActions';
import { useNativeImIncomingCallIdentity } from '../background/useNativeImIncomingCallIdentity';
import { NativeImCallOverlay } from '../screen/NativeImCallOverlay';
import type { NativeImCall } from '../useNativeImCall';
import { areCallsEnabled } from './areCallsEnabled';
import type { CallEndReason, CallPerson } from './callState';
import { createCallController } from './createCallController';
import { describeTone } from './describeTone';
import { handleIncomingCallAction } from './handleIncomingCallAction';
import { runCalls } from './runCalls';

interface CallHostProps {
  /** Takes the calls once they can be placed; null when they no longer can. */
  onChange: (call: NativeImCall | null) => void;
}

/** Runs the calls of whoever is signed in to messaging, and draws the one that there is. */
export function CallHost({ onChange }: CallHostProps) {
  const im = useNativeImStore();
  // The function form builds the controller on mount alone. The effects and the store subscription
  // below depend on its identity staying the same between renders.
  const [controller] = useState(() => createCallController(im));
  // A layout effect runs before the plain effects of the same component, so the parent holds the
  // controller before runCalls starts. On unmount it gets null.
  useLayoutEffect(() => {
    onChange(controller);
    return () => onChange(null);
  }, [controller, onChange]);
  useEffect(() => runCalls(controller, im), [controller, im]);

  const { store } = controller;
  const call = useSyncExternalStore(store.subscribe, store.getState);
  const { active } = call;
  const { payload, session, walletIdentityStatus, hydrateProfiles } = useNativeImFields(
    'payload',
    'session',
    'walletIdentityStatus',
    'hydrateProfiles',
  );
  const userId = payload?.userId;
  const otherUserId = active?.otherUserId;
  // Depends on the id and not on active, which updateCall replaces at each change: otherwise every
  // new stage would ask for the same profile again.
  useEffect(() => {
    if (otherUserId) void hydrateProfiles([otherUserId]);
  }, [hydrateProfiles, otherUserId]);
  const other = usePerson(otherUserId);
  useNativeImCallTone(describeTone(call, other.name));

  const mayCall = payload?.permissions.privateCallEnabled;
  const enabled = areCallsEnabled(mayCall, useImCapabilities(), active !== null);
  const { backgroundSessionId, nativeHeartbeatEnabled } = useNativeImCallBackground({
    active,
    sessionRefs: session,
    otherName: other.name,
    enabled,
    cameraEnabled: call.cameraEnabled,
    microphoneEnabled: call.microphoneEnabled,
    // finish rejects when freeing the device or telling the service fails. Nobody awaits it here,
    // so the failure goes into the store's error.
    finishCall: (reason: CallEndReason) => {
      store.finish(reason).catch((error: unknown) => store.report(error));
    },
  });
  useEffect(
    () => controller.polling.leaveHeartbeatToPhone(nativeHeartbeatEnabled),
    [controller, nativeHeartbeatEnabled],
  );
  useNativeImIncomingCallIdentity(userId, session, walletIdentityStatus);
  useNativeImIncomingCallActions({
    userId,
    enabled,
    refs: session,
    onAction: (...answer) => handleIncomingCallAction(controller, ...answer),
  });

  return (
    <NativeImCallOverlay
      {...controller.actions}
      call={call}
      currentUserId={userId ?? ''}
      backgroundSessionId={backgroundSessionId}
      other={other}
    />
  );
}

/** By the name that the user has for them, as in the chats; nobody without an id. */
function usePerson(userId: string | undefined): CallPerson {
  const profile = useNativeImSelector(({ profiles }) => profiles.get(userId ?? ''));
  const address = recordText(profile, 'address');
  // The name hook is called without an id too, since hooks must run in the same order at each
  // render. Empty texts become undefined, so that the overlay sees them as missing.
  return {
    name: useNativeImContactName(userId ? { ...profile, userId } : undefined, address),
    portraitUri: recordText(profile, 'portraitUri') || undefined,
    address: address || undefined,
  };
}
