/*
 * Turns the controller's state into the messages of the swap page: service trouble, input error,
 * request error and the state of the last transaction. Each part returns null when it has nothing
 * to say, so they can all be rendered unconditionally and several may show at once. The parts hold
 * no state; their buttons call the controller, except for rebroadcasting, which goes through the
 * caller.
 */
import Info from 'lucide-react-native/icons/info';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { NativeSwapController } from '../state/nativeSwapController';
import type { SwapMessageKey } from '../state/swapMessageKeys';
import { isAwaitingReceipt } from './pendingSwap';
import { describeAllowance, findRequestError } from './swapTexts';

interface SwapNoticesProps {
  swap: NativeSwapController;
  /**
   * Asks for a rebroadcast rather than sending: the screen opens its confirmation dialog from
   * here.
   */
  onRebroadcast: () => void;
}

/** What stands in the way of a swap, and what became of the last one. */
export function SwapNotices({ swap, onRebroadcast }: SwapNoticesProps) {
  return (
    <>
      <ServiceNotice swap={swap} />
      <ErrorLine text={swap.inputError} />
      <ErrorLine text={findRequestError(swap)} allowance={describeAllowance(swap)} />
      <StatusNotice swap={swap} onRebroadcast={onRebroadcast} />
    </>
  );
}

function ServiceNotice({ swap }: { swap: NativeSwapController }) {
  const t = useT();
  // Only one reason is shown, and unavailable comes before catalogError.
  const reason = swap.unavailable ?? swap.catalogError;
  if (!reason) return null;
  return (
    <Box className="flex-row items-center gap-[10px] rounded-[16px] bg-brand-action-surface px-[14px] py-[8px]">
      <Icon as={Info} className="text-fg-secondary" />
      <Text accessibilityLiveRegion="polite" className="flex-1 text-[13px] leading-[19px]">
        {t(`nativeSwap.${reason}`)}
      </Text>
      <Pressable
        accessibilityLabel={t('nativeSwap.retry')}
        disabled={swap.busy}
        onPress={swap.refresh}
        className="h-[44px] w-[44px] items-center justify-center active:opacity-70 disabled:opacity-50"
      >
        <Icon as={RotateCw} className="text-brand-accent" />
      </Pressable>
    </Box>
  );
}

/**
 * Takes a message key, not a finished text. The allowance fills the placeholder of the partial
 * allowance message, and the empty string stands in where there is none.
 */
function ErrorLine({ text, allowance }: { text: SwapMessageKey | null; allowance?: string }) {
  const t = useT();
  if (!text) return null;
  return (
    <Text
      accessibilityLiveRegion="polite"
      className="px-[2px] text-[13px] leading-[19px] text-error-500"
    >
      {t(`nativeSwap.${text}`, { allowance: allowance ?? '' })}
    </Text>
  );
}

/**
 * Shows the transaction's status and its hash, if there is one, as selectable text. The three
 * actions appear only while a receipt is awaited and are disabled while the controller is busy.
 * Rebroadcasting also needs a hash, since that is what names the transaction.
 */
function StatusNotice({ swap, onRebroadcast }: SwapNoticesProps) {
  const t = useT();
  const { busy, execution } = swap;
  const { state } = execution;
  const text = findStatusText(state);
  if (!text) return null;
  return (
    <Box className="gap-[10px] rounded-[16px] bg-brand-action-surface p-[14px]">
      <Text
        accessibilityLiveRegion="polite"
        className={cn(
          'text-[13px] leading-[19px]',
          state.status === 'failed' ? 'text-error-500' : 'text-fg-primary',
        )}
      >
        {t(`nativeSwap.${text}`)}
      </Text>
      {state.txHash ? (
        <Text selectable className="text-[12px] leading-[17px] text-fg-secondary">
          {state.txHash}
        </Text>
      ) : null}
      {isAwaitingReceipt(state) ? (
        <>
          <AppButton
            variant="outline"
            size="sm"
            text={t('nativeSwap.checkTransaction')}
            disabled={busy}
            onPress={() => void swap.resume()}
          />
          <AppButton
            variant="ghost"
            size="sm"
            text={t('nativeSwap.recoverTransaction')}
            disabled={busy}
            onPress={() => void swap.recover()}
          />
          <AppButton
            variant="ghost"
            size="sm"
            text={t('nativeSwap.rebroadcastTransaction')}
            disabled={busy || !state.txHash}
            onPress={onRebroadcast}
          />
        </>
      ) : null}
    </Box>
  );
}

/**
 * Gives the message key for a state, or null for no notice. A status other than idle or confirmed
 * is its own key, so "failed" reads nativeSwap.failed and a new status needs a message of the same
 * name. A confirmed swap gives null here, as useSwapAnnouncements reports it in a toast.
 */
function findStatusText(state: NativeSwapController['execution']['state']) {
  if (state.status === 'idle') return null;
  if (state.status !== 'confirmed') return state.status;
  // The swap itself is still to come when its approval took longer than the page could wait.
  return state.action === 'approve' ? 'approvalConfirmed' : null;
}
