/*
 * Shows a transfer in either the analyzed or the plain view and passes the user's decision to the
 * caller. The confirm button goes through a local check, which may ignore the press, open a
 * warning or call onConfirm at once; the warning's own confirm button calls onConfirm directly.
 * The component keeps only display state, while the caller decides whether the sheet is open.
 */
import '@/ui/i18n/messages/networkSheets';
import '@/ui/i18n/messages/transferSheet';
import { useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AlertModal } from '../dialogs/AlertModal';
import { useT } from '../i18n/t';
import { getSheetFooterPaddingBottom } from '../sheet/bottomInsets';
import { SheetHeader } from '../sheet/SheetHeader';
import { SheetShell } from '../sheet/SheetShell';
import { AnalyzedTransfer } from './AnalyzedTransfer';
import { PlainTransfer } from './PlainTransfer';
import { TransferButtons } from './TransferButtons';
import type { TransferConfirmation } from './transferSummary';

interface TransferInfoActionSheetProps extends TransferConfirmation {
  isOpen: boolean;
  onCancel: () => void;
  /** The sheet stays open: the caller closes it. */
  onConfirm: () => void;
}

/** The user's last look at a transfer before it is signed. */
export function TransferInfoActionSheet(props: TransferInfoActionSheetProps) {
  const { isOpen, onCancel, onConfirm, securityAnalysis, securityAnalysisLoading } = props;
  const t = useT();
  const insets = useSafeAreaInsets();
  // A first value until the header's layout event brings the measured height. AnalyzedTransfer
  // gets it, added to the footer padding, as height that is already taken.
  const [headerHeight, setHeaderHeight] = useState(50);
  const [isDetailed, setIsDetailed] = useState(false);
  // Cleared below during rendering: React then renders again before it shows anything, and the
  // test for an open warning keeps that from repeating endlessly.
  const [isWarningOpen, setIsWarningOpen] = useState(false);
  const paddingBottom = getSheetFooterPaddingBottom(insets.bottom);
  // It warned of the transfer that was shown, not of the next one.
  if (!isOpen && isWarningOpen) setIsWarningOpen(false);

  // Looks at the verdict without asking whether the analysis is enabled, so a blocked transfer
  // gets its warning in the plain view too. With 'caution', or with no analysis at all, it
  // confirms straight away.
  const confirm = () => {
    if (securityAnalysisLoading) return;
    if (securityAnalysis?.action === 'block') setIsWarningOpen(true);
    else onConfirm();
  };
  return (
    <>
      <SheetShell
        isOpen={isOpen}
        onClose={onCancel}
        respectBottomSafeArea={false}
        scrollable={false}
        contentStyle={{ paddingBottom }}
      >
        <SheetHeader
          title={t('token.send.confirmTransfer')}
          noBorder
          onClose={onCancel}
          onLayout={(event) => setHeaderHeight(event.nativeEvent.layout.height)}
        />
        {props.securityAnalysisEnabled ? (
          <AnalyzedTransfer
            {...props}
            takenHeight={headerHeight + paddingBottom}
            isDetailed={isDetailed}
            onToggleDetails={() => setIsDetailed(!isDetailed)}
          />
        ) : (
          <PlainTransfer {...props} />
        )}
        <TransferButtons confirmation={props} onCancel={onCancel} onConfirm={confirm} />
      </SheetShell>
      <AlertModal
        isOpen={isWarningOpen}
        onClose={() => setIsWarningOpen(false)}
        title={t('browser.securityHighRiskConfirmTitle')}
        message={t('browser.securityHighRiskConfirmMessage')}
        cancelText={t('common.cancel')}
        confirmText={t('browser.securityProceedAnyway')}
        confirmVariant="destructive"
        onConfirm={onConfirm}
      />
    </>
  );
}
