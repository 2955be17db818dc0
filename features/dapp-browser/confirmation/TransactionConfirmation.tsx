/*
 * Lays out the sheet on which the user accepts or refuses a request: account, request card,
 * security analysis and a footer with two buttons. Whether a transaction is given decides the
 * title, the card and the mode of the analysis, so the three always agree. The sheet decides
 * nothing itself and reports each tap to its owner.
 */
import { ScrollView } from 'react-native';
import { NetworkConfigs } from '@/config/networkConfigs';
import { AppButton } from '@/ui/buttons/AppButton';
import type { WalletAccountIdentity } from '@/ui/cards/describeWalletAccount';
import { SecurityAnalysisCard } from '@/ui/cards/SecurityAnalysisCard';
import { WalletAccountIdentityCard } from '@/ui/cards/WalletAccountIdentityCard';
import { useT } from '@/ui/i18n/t';
import { ScreenFooterButton } from '@/ui/sheet/ScreenFooterButton';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import type { SecurityAnalysis } from '@/ui/transfer/securityAnalysis';
import type { ConfirmationRequest } from './confirmationRequest';
import { describeSite } from './describeSite';
import type { TransactionDescription } from './describeTransactionRequest';
import { SignatureCard } from './SignatureCard';
import { TransactionCard } from './TransactionCard';
import type { ShownFee } from './TransactionFeeRow';

interface TransactionConfirmationProps {
  /**
   * False while the owner still scans the request, which is why the analysis card below is told
   * that nothing is loading.
   */
  isOpen: boolean;
  request: ConfirmationRequest;
  /** Null for a request that sends nothing. */
  transaction: TransactionDescription | null;
  /**
   * Needed for signatures too: its isLoading is one of the things that hold back the confirm
   * button.
   */
  fee: ShownFee;
  /**
   * Null merely leaves the identity card out; it doesn't block confirming.
   */
  signingAccount: WalletAccountIdentity | null;
  /** The selected wallet holds no keys. */
  isWatchOnly: boolean;
  /**
   * Both spins and disables the confirm button, so a second tap can't start another unlock while
   * one is running.
   */
  isUnlocking: boolean;
  securityAnalysis?: SecurityAnalysis;
  securityAnalysisEnabled: boolean;
  onConfirm: () => void;
  /**
   * Also called when the sheet is dismissed or closed from its header. There is no way to leave
   * without an answer, which would keep the page waiting.
   */
  onReject: () => void;
  onEditFee: () => void;
}

/** The user's look at what a page wants signed. */
export function TransactionConfirmation(props: TransactionConfirmationProps) {
  // A watch-only wallet still sees the full request along with the reason why it can't sign; only
  // the confirm button is disabled, and rejecting works as usual.
  const { request, transaction, fee, signingAccount, isWatchOnly, onReject } = props;
  const t = useT();
  // The shell's own scrolling is off because the ScrollView inside takes its place. The footer
  // stands outside that view, so both buttons stay in sight however long the request is.
  return (
    <SheetShell
      isOpen={props.isOpen}
      onClose={onReject}
      scrollable={false}
      respectBottomSafeArea={false}
    >
      <SheetHeader
        noBorder
        title={t(transaction ? 'browser.confirmTransaction' : 'browser.request.signature')}
        onClose={onReject}
      />
      <ScrollView
        bounces={false}
        // A page can push the end of what it wants signed below the edge.
        persistentScrollbar
        contentContainerClassName="gap-[12px] px-[16px] pb-[8px]"
      >
        {signingAccount ? <WalletAccountIdentityCard identity={signingAccount} compact /> : null}
        {transaction ? (
          <TransactionCard
            transaction={transaction}
            chainName={NetworkConfigs[request.network].name}
            site={describeSite(request)}
            fee={fee}
            onEditFee={props.onEditFee}
          />
        ) : (
          <SignatureCard request={request} />
        )}
        <SecurityAnalysisCard
          securityAnalysis={props.securityAnalysis}
          securityAnalysisEnabled={props.securityAnalysisEnabled}
          securityAnalysisLoading={false}
          signatureMode={!transaction}
        />
        {isWatchOnly ? (
          <Text size="sm" className="text-center text-error-500">
            {t('browser.request.watchOnly')}
          </Text>
        ) : null}
      </ScrollView>
      <ScreenFooterButton surfaceClassName="" contentClassName="flex-row gap-[12px]">
        <AppButton
          intent="neutral"
          size="lg"
          className="flex-1"
          text={t('common.reject')}
          onPress={onReject}
        />
        <AppButton
          testID="dapp-confirm"
          variant="gradient"
          size="lg"
          className="w-auto flex-1"
          text={t('common.confirm')}
          loading={props.isUnlocking}
          disabled={isWatchOnly || props.isUnlocking || fee.isLoading}
          onPress={props.onConfirm}
        />
      </ScreenFooterButton>
    </SheetShell>
  );
}
