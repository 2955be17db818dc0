/*
 * Tells why the stock page didn't come up and offers the step that fits the reason. Two reasons
 * are settled by a wallet signature and go to MissingProof, a signed-out phone leads to the
 * security settings, and the rest offer another try. A successful proof calls onRetry itself, so
 * no further tap is needed.
 */
import '@/ui/i18n/messages/ticketFunds';
import { router } from 'expo-router';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { AuthorizationDialog } from '@/wallet/sheets/AuthorizationDialog';
import type { StockFailure } from './attemptState';
import { PelvastraBrowserDiagnostics } from './PelvastraBrowserDiagnostics';
import { StockNotice } from './StockNotice';
import type { StockSandbox } from './types';
import { useWalletProof } from './useWalletProof';

interface StockFailureViewProps {
  reason: StockFailure;
  /** Given when the phone's own module failed. */
  sandbox?: StockSandbox;
  baseUrl: string;
  userId: string;
  onRetry: () => void;
  onExit: () => void;
}

export function StockFailureView(props: StockFailureViewProps) {
  const { reason, sandbox, onRetry, onExit } = props;
  const t = useT();
  // The check narrows `reason` to the keys of PROOF_TEXTS, but the spread props keep the wide
  // type, so it is passed once more.
  if (reason === 'walletRequired' || reason === 'accountRequired') {
    return <MissingProof {...props} reason={reason} />;
  }
  // No retry is offered for a signed-out phone. The attempt restarts by itself once the session is
  // no longer terminal.
  const action =
    reason === 'phoneSignedOut'
      ? {
          label: t('ticketFunds.verifyPhone'),
          onPress: () => router.push('/config/security-account'),
        }
      : { label: t('pelvastra.tryAgain'), onPress: onRetry };
  // The text's key is built from the reason, so a new StockFailure that gets here needs a
  // pelvastra.failure message.
  return (
    <StockNotice
      title={t('pelvastra.failedTitle')}
      text={t(`pelvastra.failure.${reason}`)}
      action={action}
      onExit={onExit}
    >
      {sandbox ? <PelvastraBrowserDiagnostics sandbox={sandbox} stage="load-failed" /> : null}
    </StockNotice>
  );
}

/**
 * Its keys are the reasons that MissingProof accepts.
 */
const PROOF_TEXTS = {
  walletRequired: {
    title: 'pelvastra.walletVerifyTitle',
    text: 'pelvastra.walletVerifyHelp',
    action: 'pelvastra.walletVerifyAction',
  },
  accountRequired: {
    title: 'pelvastra.accountTitle',
    text: 'pelvastra.accountRequired',
    action: 'pelvastra.prepareAccount',
  },
} as const;

/** What one signature of the wallet's owner can put right. */
function MissingProof({
  reason,
  baseUrl,
  userId,
  onRetry,
  onExit,
}: StockFailureViewProps & { reason: keyof typeof PROOF_TEXTS }) {
  const t = useT();
  const { errorAccent } = useBrandTokens();
  const texts = PROOF_TEXTS[reason];
  // The dialog below shows the authorization from this hook. After a failure the notice and its
  // button stay, so the user can press again.
  const { prove, isBusy, hasFailed, authorization } = useWalletProof({
    reason,
    baseUrl,
    userId,
    onProved: onRetry,
  });
  return (
    <StockNotice
      title={t(texts.title)}
      text={t(texts.text)}
      action={{ label: t(texts.action), isBusy, onPress: () => void prove() }}
      onExit={onExit}
    >
      {hasFailed ? (
        <Text role="alert" size="sm" className="text-center" style={{ color: errorAccent }}>
          {t('pelvastra.walletVerifyFailed')}
        </Text>
      ) : null}
      <AuthorizationDialog title={t(texts.title)} authorization={authorization} />
    </StockNotice>
  );
}
