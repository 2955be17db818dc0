import '@/ui/i18n/messages/messagingChat';
import '@/ui/i18n/messages/messagingEntry';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import WifiOff from 'lucide-react-native/icons/wifi-off';
import { useEffect, useState } from 'react';
import type { NativeImConnection } from '@/im/session/nativeImState';
import { useT } from '@/ui/i18n/t';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useDisconnectNotice } from './header/useDisconnectNotice';

interface NativeImConnectionStatusProps {
  connection: NativeImConnection;
  onRetry: () => void;
  /** The user has to sign in again, whatever the connection is. */
  loginRequired?: boolean;
  /** For how long `loginRequired` must hold before people are told. */
  delayMs?: number;
}

/** A button that tries again, once the connection is lost for good. */
export function NativeImConnectionStatus(props: NativeImConnectionStatusProps) {
  const { connection, onRetry, loginRequired = false, delayMs = 0 } = props;
  const t = useT();
  const isConnected = connection === 'connected' || connection === 'idle';
  const isLost = useDisconnectNotice(!isConnected && !loginRequired);
  const isLoginDue = useAfterDelay(loginRequired, delayMs);
  if (!isLost && !isLoginDue) return null;
  const isReconnecting =
    !loginRequired && (connection === 'connecting' || connection === 'reconnecting');
  const label = loginRequired
    ? t('social.messageLoginAction')
    : t(isReconnecting ? 'social.messageTitleReconnecting' : 'social.messageTitleDisconnected');
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityHint={t('social.retry')}
      accessibilityLiveRegion="polite"
      className="h-[44px] w-[44px] items-center justify-center active:opacity-70"
      onPress={onRetry}
    >
      <Icon as={isReconnecting ? RefreshCw : WifiOff} size={18} className="text-warning-500" />
    </Pressable>
  );
}

/** Turns true once `isOn` has held that long, without a delay at once. */
function useAfterDelay(isOn: boolean, delayMs: number): boolean {
  const [isPast, setPast] = useState(false);
  useEffect(() => {
    if (!isOn || delayMs <= 0) return;
    const timer = setTimeout(() => setPast(true), delayMs);
    return () => {
      clearTimeout(timer);
      setPast(false);
    };
  }, [isOn, delayMs]);
  return isOn && (delayMs <= 0 || isPast);
}
