/*
 * Holds the state of a push switch for the selected account, reads it anew when the address
 * changes, and gives the actions that change it. Reading, turning on, turning off and retrying all
 * go through run, which numbers them and drops what an overtaken one still wants to show. toggle
 * and retry do nothing while the state is busy.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { isPushEnabledLocally } from '@/im/session/alerts/notificationAccess';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { getClientRuntimeContext } from '../clientRuntimeContext';
import {
  disablePushNotifications,
  enablePushNotifications,
  retryPushRegistration,
} from '../pushRegistration';

interface PushSwitch {
  isOn: boolean;
  isBusy: boolean;
  /** Pushes are wanted and allowed, but the server doesn't know where to send them. */
  isRegistrationUnavailable: boolean;
  /** The system refuses notifications and doesn't ask again. */
  isRefusedBySystem: boolean;
}

const OFF: PushSwitch = {
  isOn: false,
  isBusy: false,
  isRegistrationUnavailable: false,
  isRefusedBySystem: false,
};

/** Whether pushes reach the selected account, and the ways to change that. */
export function usePushSwitch() {
  const address = useSelectedAccount().selectedAccount?.address;
  const [state, setState] = useState(OFF);
  const newestRun = useRef(0);

  /** Shows the changes of the newest piece of work only. */
  const run = async (work: (show: (changes: Partial<PushSwitch>) => void) => Promise<void>) => {
    newestRun.current += 1;
    const own = newestRun.current;
    const show = (changes: Partial<PushSwitch>) => {
      // An overtaken run goes on to its end, but unseen. If the account changes while run 1 waits
      // for the server, run 2 raises newestRun to 2, and run 1, whose own number is 1, can't write
      // the former account's result over the new one.
      if (own === newestRun.current) setState((current) => ({ ...current, ...changes }));
    };
    await work(show);
    show({ isBusy: false });
  };

  // As an effect event it sees the address of the latest render, though the effect doesn't list it
  // as a dependency.
  const readState = useEffectEvent(() =>
    run(async (show) => {
      try {
        const context = await getClientRuntimeContext();
        const isOn = isPushEnabledLocally() && context.notificationPermission === 'granted';
        // Starting from OFF clears the warnings of the account before. The switch stays busy only
        // when it is on, because only then is the server asked next.
        show({ ...OFF, isOn, isBusy: isOn });
        if (!isOn) return;
        show({ isRegistrationUnavailable: !(await retryPushRegistration(address, context)) });
      } catch {
        show(OFF);
      }
    }),
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: each account is registered by itself
  useEffect(() => void readState(), [address]);

  const turnOn = () =>
    run(async (show) => {
      show({ isBusy: true });
      try {
        const { permissionGranted, registered } = await enablePushNotifications(address);
        // With permission but no registration the switch is on and carries the warning; without
        // permission both are false, and the next step finds out whether the system refuses.
        show({
          isOn: permissionGranted,
          isRegistrationUnavailable: permissionGranted && !registered,
        });
        if (permissionGranted) return;
        const { notificationPermission } = await getClientRuntimeContext();
        show({ isRefusedBySystem: notificationPermission === 'denied' });
      } catch {
        show({ isRegistrationUnavailable: true });
      }
    });

  const turnOff = () =>
    run(async (show) => {
      // The switch goes off at once, before the work is done, and both warnings go with it.
      show({ ...OFF, isBusy: true });
      await disablePushNotifications();
    });

  const retry = () =>
    run(async (show) => {
      show({ isBusy: true });
      // A retry that throws counts as one that didn't register.
      const isRegistered = await retryPushRegistration(address).catch(() => false);
      show({ isRegistrationUnavailable: !isRegistered });
    });

  const { isOn, isBusy } = state;
  return {
    ...state,
    toggle: () => {
      if (!isBusy) void (isOn ? turnOff() : turnOn());
    },
    retry: () => {
      if (!isBusy && isOn) void retry();
    },
    dismissRefusal: () => setState((current) => ({ ...current, isRefusedBySystem: false })),
  };
}
