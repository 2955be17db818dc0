/*
 * Composes the swap page around a single controller object, which supplies the state and the
 * actions for the sections, the review sheet and the dialogs. The page itself keeps only what is
 * open and whether a confirmation is running. The main button calls openTrade, the review sheet
 * leads to confirmTrade, and the picker reports its choice through selectToken. The message
 * imports at the top are there for their side effects alone.
 */
import '@/ui/i18n/messages/walletSession';
import '@/ui/i18n/messages/ticketFunds';
import '@/ui/i18n/messages/meme';
import '@/ui/i18n/messages/nativeSwap';
import { useIsFocused } from 'expo-router';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { AppButton } from '@/ui/buttons/AppButton';
import { formatAddress } from '@/ui/format/formatAddress';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import type { NativeSwapController, SwapSide } from '../state/nativeSwapController';
import { useNativeSwapController } from '../state/useNativeSwapController';
import { isAwaitingReceipt } from './pendingSwap';
import { NativeSwapTokenPicker } from './picker/NativeSwapTokenPicker';
import { RecordsButton } from './RecordsButton';
import { RebroadcastDialog } from './review/RebroadcastDialog';
import { SlippageDialog } from './review/SlippageDialog';
import { SwapDialogs } from './review/SwapDialogs';
import { SwapReviewSheet } from './review/SwapReviewSheet';
import { SwapFrame } from './SwapFrame';
import { SwapIdentity } from './SwapIdentity';
import { SwapNotices } from './SwapNotices';
import { slippagePercent } from './slippage';
import { QuoteBox } from './trade/QuoteBox';
import { TradeSurface } from './trade/TradeSurface';
import { useRebroadcast } from './useRebroadcast';
import { useSwapAnnouncements } from './useSwapAnnouncements';

interface NativeSwapScreenProps {
  /** "token" starts with the token that the route names. */
  kind: 'home' | 'token';
  /**
   * Selects the frame without a header, so the records button moves into the account row.
   */
  embedded?: boolean;
}

/** Swaps one token for another on the selected network. */
export function NativeSwapScreen({ kind, embedded = false }: NativeSwapScreenProps) {
  // The side whose token is being picked, or null while the picker is closed. It is part of the
  // picker's key together with pickerScopeKey, so a change of either mounts a new picker with none
  // of the old one's state.
  const [pickerSide, setPickerSide] = useState<SwapSide | null>(null);
  // Null means closed. isOverlayOpen compares with null, so a field cleared to an empty string
  // still counts as an open dialog.
  const [slippageText, setSlippageText] = useState<string | null>(null);
  const [isConfirming, setIsConfirming] = useState(false);
  const isOverlayOpen = pickerSide !== null || slippageText !== null;
  // The controller is told whether the page has focus and whether the picker or the slippage
  // dialog covers it.
  const swap = useNativeSwapController(kind, useIsFocused(), isOverlayOpen);
  const rebroadcast = useRebroadcast(swap);
  useSwapAnnouncements(swap.execution);

  // The flag spans the whole of confirmTrade, and SwapDialogs gets it along with the execution.
  const confirm = async () => {
    setIsConfirming(true);
    await swap.confirmTrade();
    setIsConfirming(false);
  };
  return (
    <>
      <SwapFrame embedded={embedded} footer={<SwapButton swap={swap} />}>
        <Box className="gap-[14px]">
          <Account swap={swap} embedded={embedded} />
          <TradeSurface swap={swap} onSelectToken={setPickerSide} />
          <QuoteBox
            swap={swap}
            onCustomSlippage={() => setSlippageText(slippagePercent(swap.slippageBps))}
          />
          <SwapNotices swap={swap} onRebroadcast={() => void rebroadcast.ask()} />
        </Box>
      </SwapFrame>
      {pickerSide ? (
        <TokenPicker
          key={`${swap.pickerScopeKey}:${pickerSide}`}
          swap={swap}
          side={pickerSide}
          onClose={() => setPickerSide(null)}
        />
      ) : null}
      <SwapReviewSheet swap={swap} onConfirm={() => void confirm()} />
      <SlippageDialog
        text={slippageText}
        onChange={setSlippageText}
        onConfirm={swap.setSlippageBps}
      />
      <RebroadcastDialog rebroadcast={rebroadcast} busy={swap.busy} />
      <SwapDialogs execution={swap.execution} isConfirming={isConfirming} />
    </>
  );
}

/**
 * Fills in placeholder texts for SwapIdentity. The || also replaces an empty name or address, and
 * an empty address gives no label at all, so a screen reader falls back to the visible text.
 */
function Account({ swap, embedded }: { swap: NativeSwapController; embedded: boolean }) {
  const t = useT();
  const { walletName, accountAddress, network, config } = swap;
  return (
    <SwapIdentity
      walletName={walletName || t('nativeSwap.wallet')}
      address={formatAddress(accountAddress) || t('nativeSwap.noWallet')}
      addressLabel={accountAddress || undefined}
      network={network}
      networkName={config?.name ?? t('nativeSwap.network')}
    >
      {embedded ? <RecordsButton isPill /> : null}
    </SwapIdentity>
  );
}

function SwapButton({ swap }: { swap: NativeSwapController }) {
  const t = useT();
  const { confirmPhase, state } = swap.execution;
  const idleText = isAwaitingReceipt(state) ? 'awaitingReceipt' : 'swapNow';
  // A confirm phase takes precedence and doubles as the message key. Without one, and with no
  // receipt awaited, the key is nativeSwap.swapNow.
  const text = t(`nativeSwap.${confirmPhase ?? idleText}`);
  return (
    <AppButton
      testID="swap-open"
      size="lg"
      text={text}
      loadingText={text}
      loading={swap.loading || swap.quoting || confirmPhase !== null}
      disabled={!swap.canStartTrade}
      onPress={() => {
        // Closes the keyboard first, so that it is not left standing over what openTrade brings
        // up.
        Keyboard.dismiss();
        void swap.openTrade();
      }}
    />
  );
}

interface TokenPickerProps {
  swap: NativeSwapController;
  side: SwapSide;
  onClose: () => void;
}

/**
 * Maps the side onto the picker: for "src" the source address is the selected one and the
 * destination address the excluded one, for the other side the reverse. Terms with the same token
 * on both sides would fail validTerms.
 */
function TokenPicker({ swap, side, onClose }: TokenPickerProps) {
  const t = useT();
  const isPaid = side === 'src';
  return (
    <NativeSwapTokenPicker
      tokens={swap.tokens}
      network={swap.network ?? undefined}
      title={t(isPaid ? 'nativeSwap.selectPayToken' : 'nativeSwap.selectReceiveToken')}
      selectedAddress={isPaid ? swap.srcAddress : swap.dstAddress}
      excludedAddress={isPaid ? swap.dstAddress : swap.srcAddress}
      lookupToken={swap.lookupToken}
      onSelect={(token) => {
        // Stores the choice before onClose sets pickerSide to null and unmounts this picker.
        swap.selectToken(side, token);
        onClose();
      }}
      onClose={onClose}
    />
  );
}
