/*
 * Works out what the activation dialog says and which action it offers, from the flow's step, the
 * service's status and the state of the wallet. Success is settled first, without reading the
 * status. Otherwise an open bypass and the need for a wallet decide the texts and the action. The
 * result holds message keys and values only, so translating them and running the action are left
 * to the caller.
 */
import { nameNativeImChain } from '@/im/session/activation';
import type { NativeImActivationView } from '@/im/session/activation/activationFlow';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { MessageValues } from '@/ui/i18n/t';

interface ActivationInput {
  readonly view: NativeImActivationView;
  /** The wallet has yet to be proved. */
  readonly needsWallet: boolean;
  readonly isVerifyingWallet: boolean;
}

interface Text {
  readonly key: MessageKey;
  readonly values?: MessageValues;
}

interface ActivationDescription {
  readonly isBusy: boolean;
  readonly isSuccess: boolean;
  readonly title: MessageKey;
  readonly badge?: MessageKey;
  readonly description: Text;
  readonly holdings: readonly { readonly chain: string; readonly amount: string }[];
  /** What is in the way. */
  readonly problem?: Text;
  /**
   * Names what the main button does; the caller maps it to a function.
   */
  readonly action: 'finish' | 'verify' | 'begin';
  readonly actionLabel: MessageKey;
}

/** In US dollars. */
const USUAL_THRESHOLD = '10';

/** What the dialog says and offers; `formatTime` writes a time as people read it. */
export function describeActivation(
  { view, needsWallet, isVerifyingWallet }: ActivationInput,
  formatTime: (time: string) => string,
): ActivationDescription {
  const { step, status, uid } = view;
  // A wallet check makes the dialog busy even when the flow itself stands at another step.
  const isBusy = step === 'checking' || isVerifyingWallet;
  if (step === 'success') {
    return {
      isBusy,
      isSuccess: true,
      title: 'social.activationUpgradeSuccess',
      description: uid
        ? { key: 'social.activationUpgradeUid', values: { uid } }
        : { key: 'social.activationUpgradeUidPending' },
      holdings: [],
      action: 'finish',
      actionLabel: 'social.activationUpgradeStart',
    };
  }
  // Without a status this is false, so a silent service never opens the bypass.
  const isLimited = status?.bypass.active === true;
  // A bypass outweighs the missing wallet: with both true this is false, and the action becomes
  // 'begin'.
  const isWalletRequired = needsWallet && !isLimited;
  // An empty threshold counts as missing too, so '25' stays '25' while '' or no status gives '10'.
  const threshold = status?.thresholdUsd || USUAL_THRESHOLD;
  const deadline = status?.bypass.endsAt ? formatTime(status.bypass.endsAt) : '—';
  const idleTitle = isLimited ? 'social.activationLimitedTitle' : 'social.activationUpgradeTitle';
  const reasonKey = isWalletRequired
    ? 'social.activationWalletRequired'
    : 'social.activationUpgradeDescription';
  // Before the first check there is nothing to report, and during one the amounts could be out of
  // date.
  const areHoldingsShown = step !== 'intro' && !isBusy;
  // The order matters: the wallet comes first, then the bypass, then the step. At 'insufficient'
  // with a proved wallet and no bypass the label is the retry, and it runs the same 'begin' as the
  // first check.
  const idleLabel = isWalletRequired
    ? 'social.activationVerifyWallet'
    : isLimited
      ? 'social.activationActivateAction'
      : step === 'intro'
        ? 'social.activationUpgradeCheck'
        : 'social.retry';
  // While busy, title and label both tell of the scan but the action stays set, so the caller has
  // to disable the button.
  return {
    isBusy,
    isSuccess: false,
    title: isBusy ? 'social.activationUpgradeScanning' : idleTitle,
    badge: isLimited ? 'social.activationLimitedBadge' : undefined,
    description: isLimited
      ? { key: 'social.activationLimitedDescription', values: { deadline } }
      : { key: reasonKey, values: { threshold } },
    holdings: areHoldingsShown
      ? (status?.chains ?? []).map((chain) => ({
          chain: nameNativeImChain(chain),
          amount: `${chain.totalUsd} USDT`,
        }))
      : [],
    problem: problemOf(view),
    action: isWalletRequired ? 'verify' : 'begin',
    actionLabel: isBusy ? 'social.activationUpgradeScanning' : idleLabel,
  };
}

/**
 * Looks at the step alone, not at whether a wallet is being verified. At 'insufficient' the
 * problem therefore stays on show during that check, although the holdings are hidden.
 */
function problemOf({ step, status }: NativeImActivationView): Text | undefined {
  if (step === 'unavailable') return { key: 'social.activationUnavailable' };
  if (step !== 'insufficient') return undefined;
  const values = { remaining: status?.remainingUsd ?? '' };
  return { key: 'social.activationUpgradeInsufficient', values };
}
