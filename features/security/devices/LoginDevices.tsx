/*
 * Puts together the page of installations: the summary, a section for each, the question before a
 * change and the authorization dialog. A button in a section sets `asked`, and only the confirmed
 * question calls `perform`. The outer component determines whose installations these are, and ties
 * the inner one to that by its key.
 */
import '@/ui/i18n/messages/deviceTrust';
import '@/ui/i18n/messages/ticketFunds';
import { useState, useSyncExternalStore } from 'react';
import {
  getWalletCoreSessionScope,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { useT } from '@/ui/i18n/t';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { AuthorizationDialog } from '@/wallet/sheets/AuthorizationDialog';
import { buildScopeKey } from '@/wallet/signing/authorizationScope';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import { SecurityNote } from '../kit/SecurityNote';
import { SecurityHeading } from '../kit/SecuritySection';
import { InstallationSection } from './InstallationSection';
import { InstallationsSummary } from './InstallationsSummary';
import { type TrustChange, TrustQuestion } from './TrustQuestion';
import { useLoginDevices } from './useLoginDevices';

/** The installations of the app that use the selected wallet, and whom of them it trusts. */
export function LoginDevices() {
  const selection = useSelectedAccount();
  const session = useSyncExternalStore(subscribeWalletCoreSessionScope, getWalletCoreSessionScope);
  const isLocked = useAppLockStore((state) => state.isLocked);
  const scopeKey = buildScopeKey({ selection, userId: session.accountId ?? '' });
  // Another wallet, user, session generation or lock state gives another key, so React mounts the
  // inner component anew and drops its state, such as an open question. The JSON array keeps the
  // parts apart, so that different ones can't join into the same key.
  return <Installations key={JSON.stringify([scopeKey, session.generation, isLocked])} />;
}

function Installations() {
  const t = useT();
  const devices = useLoginDevices();
  const { data, busy, terminal, authorization, perform } = devices;
  // Keeps the record as it was when the button was pressed, even if the list reloads while the
  // question is open.
  const [asked, setAsked] = useState<TrustChange | null>(null);
  return (
    <>
      <InstallationsSummary devices={devices} />
      {data?.devices.map((device) => (
        <InstallationSection
          key={device.deviceId}
          device={device}
          isBlocked={busy || terminal}
          onAsk={(action) => setAsked({ device, action })}
        />
      ))}
      <TrustQuestion
        change={asked}
        busy={busy}
        onClose={() => setAsked(null)}
        onConfirm={({ device, action }) => void perform(device.deviceId, action)}
      />
      <AuthorizationDialog title={t('deviceTrust.signTitle')} authorization={authorization} />
      <SecurityHeading>{t('deviceTrust.fundSecurityTitle')}</SecurityHeading>
      <SecurityNote>{t('deviceTrust.fundSecurityNotice')}</SecurityNote>
    </>
  );
}
