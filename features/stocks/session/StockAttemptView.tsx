/*
 * Runs one wallet's attempt and draws the screen that its state calls for, with at most one sheet
 * on top. useStockAttempt supplies state, sheet and look; Phase picks the screen, whose buttons
 * call back into the attempt, and the attempt then sets the next state. Sheet picks the component
 * for the request that is open. Beside them runs the search for reports on earlier deposits.
 */
import { Box } from '@/ui/toolkit/Box';
import { PelvastraOperationAuthorization } from '../authorization/PelvastraOperationAuthorization';
import { PelvastraDeposit } from '../deposit/PelvastraDeposit';
import { useEarlierDepositReports } from '../deposit/useEarlierDepositReports';
import { PelvastraEmailVerification } from '../email/PelvastraEmailVerification';
import { PelvastraStaticWarmup } from '../launch/PelvastraStaticWarmup';
import { PelvastraWithdrawal } from '../withdrawal/PelvastraWithdrawal';
import type { StockAttemptInput } from './attemptInput';
import type { StockAttemptState } from './attemptState';
import type { StockAttempt } from './createStockAttempt';
import { PelvastraUnsupportedBrowser } from './PelvastraUnsupportedBrowser';
import { StockFailureView } from './StockFailureView';
import { StockPageView } from './StockPageView';
import { StockWaiting } from './StockWaiting';
import type { OpenSheet } from './sheetPlace';
import { selectionChanged } from './stockScope';
import type { StockSandbox } from './types';
import { useStockAttempt } from './useStockAttempt';
import type { StockSelection } from './useStockSelection';

interface StockAttemptViewProps {
  /** The app is in front and unlocked. */
  isActive: boolean;
  isFocused: boolean;
  isProduction: boolean;
  canAccess: () => boolean;
  onExit: () => void;
  sandbox: StockSandbox;
  selection: StockSelection;
  baseUrl: string;
  userId: string;
  onConfirmed: (externalUid: string) => void;
  onDiscarded: () => void;
}

/** The stock page of one wallet, or what stands in its way, with the sheets that the page opens. */
export function StockAttemptView(props: StockAttemptViewProps) {
  // isActive and userId are taken out of what the attempt gets: it asks for app state and lock by
  // itself, and knows focus as `focused`.
  const { isActive, isFocused, userId, ...input } = props;
  const { attempt, state, sheet, look } = useStockAttempt({ ...input, focused: isFocused });
  const { selection, baseUrl } = props;
  // 'process' counts as well: that page is open, though not drawn by this view.
  const isPageUp = state.phase === 'ready' || state.phase === 'process';
  // The deposit's sheet looks by itself: it tells of its own deposit.
  const isOpen = isActive && isFocused && isPageUp && !sheet;
  useEarlierDepositReports({ isOpen, selection, baseUrl, userId });
  return (
    <Box className="flex-1">
      <Phase
        state={state}
        attempt={attempt}
        look={look}
        isShown={isActive && isFocused}
        userId={userId}
        {...input}
      />
      {sheet ? (
        <Sheet sheet={sheet} userId={userId} baseUrl={baseUrl} selection={selection} />
      ) : null}
    </Box>
  );
}

interface PhaseProps
  extends Pick<StockAttemptViewProps, 'sandbox' | 'baseUrl' | 'userId' | 'onExit'> {
  state: StockAttemptState;
  attempt: StockAttempt;
  look: StockAttemptInput['look'];
  /**
   * Active and focused together. The page view asks for updates and listens to the back key only
   * while this holds.
   */
  isShown: boolean;
}

function Phase({ state, attempt, look, isShown, ...props }: PhaseProps) {
  const { sandbox, baseUrl, userId, onExit } = props;
  switch (state.phase) {
    // The view is mounted while its first paint is still awaited; the flag only adds a cover.
    case 'ready':
      return (
        <StockPageView
          page={state.page}
          isAwaitingPaint={state.isAwaitingPaint}
          look={look}
          isShown={isShown}
          baseUrl={baseUrl}
        />
      );
    case 'email': {
      const { value } = state;
      // Compared with true, so a scope without the field can't skip, and the verification gets no
      // onSkip.
      const canSkip = value.scope.zanthorelEmailOnly === true;
      return (
        <PelvastraEmailVerification
          scope={value.scope}
          requireCurrent={() => {
            // isAsked compares the question by identity, so an answer to an earlier question
            // throws, as does one given after the wallet has changed.
            if (!attempt.isAsked(value)) throw selectionChanged();
          }}
          onReload={attempt.retry}
          onSkip={canSkip ? () => attempt.skipEmail(value) : undefined}
        />
      );
    }
    case 'browserUnavailable':
      return <PelvastraUnsupportedBrowser sandbox={sandbox} onExit={onExit} />;
    // Keyed by reason, so a failure of another kind starts with fresh state. The sandbox goes
    // along for browser failures alone, which is what brings up the diagnostics.
    case 'failed':
      return (
        <StockFailureView
          key={state.reason}
          reason={state.reason}
          sandbox={state.isBrowserFailure ? sandbox : undefined}
          baseUrl={baseUrl}
          userId={userId}
          onRetry={attempt.retry}
          onExit={onExit}
        />
      );
    // staticRevision is set for test pages that go to the standard web view; their files then load
    // behind the spinner.
    case 'loading':
      return (
        <>
          <StockWaiting />
          {state.staticRevision ? <PelvastraStaticWarmup revision={state.staticRevision} /> : null}
        </>
      );
    // 'paused' and 'process' end here. For the latter this is just what lies behind the page's own
    // screen.
    default:
      return <StockWaiting />;
  }
}

interface SheetProps extends Pick<StockAttemptViewProps, 'userId' | 'baseUrl' | 'selection'> {
  sheet: OpenSheet;
}

/**
 * userId and baseUrl travel in the rest props to each sheet; selection is taken out because the
 * deposit alone receives it.
 */
function Sheet({ sheet, selection, ...props }: SheetProps) {
  switch (sheet.kind) {
    // The key gives each authorization request a component of its own, so no state of one request
    // carries over to the next.
    case 'authorization':
      return (
        <PelvastraOperationAuthorization
          key={sheet.request.key}
          request={sheet.request}
          {...props}
        />
      );
    case 'deposit':
      return <PelvastraDeposit request={sheet.request} selection={selection} {...props} />;
    case 'withdrawal':
      return <PelvastraWithdrawal request={sheet.request} {...props} />;
  }
}
