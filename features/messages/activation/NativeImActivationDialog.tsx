/*
 * Draws the current view of an activation flow as a dialog. The flow holds the state,
 * describeActivation turns it into message keys and the name of an action, and the component
 * translates the keys and binds that name to a function. Pressing the main button thus calls the
 * flow or the wallet check, and the dialog redraws when the flow's view changes.
 */
import '@/ui/i18n/messages/messagingActivation';
import '@/ui/i18n/messages/messagingEntry';
import Check from 'lucide-react-native/icons/check';
import ScanLine from 'lucide-react-native/icons/scan-line';
import { useStore } from 'zustand';
import type { NativeImActivationFlow } from '@/im/session/activation/activationFlow';
import { AppButton } from '@/ui/buttons/AppButton';
import { useLanguage, useT } from '@/ui/i18n/t';
import { DialogHeader } from '@/ui/modal/DialogHeader';
import { DialogShell } from '@/ui/modal/DialogShell';
import { ModalBody, ModalFooter } from '@/ui/modal/Modal';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { HStack } from '@/ui/toolkit/HStack';
import { Icon } from '@/ui/toolkit/Icon';
import { Spinner } from '@/ui/toolkit/Spinner';
import { describeActivation } from './describeActivation';

interface NativeImActivationDialogProps {
  flow: NativeImActivationFlow;
  /**
   * Not enough by itself: without a current view in the flow nothing is drawn, even when this is
   * true.
   */
  visible: boolean;
  /** Of the proved wallet. */
  address?: string;
  /**
   * Makes the main button start the wallet check instead of the activation, unless access is open
   * to everybody for a time.
   */
  needsWallet: boolean;
  /**
   * Counts as busy just like the flow's own check: a spinner shows and the main button is
   * disabled.
   */
  verifyingWallet: boolean;
  onVerifyWallet: () => void;
}

/** Asks the user to activate messaging, and tells how that went. */
export function NativeImActivationDialog(props: NativeImActivationDialogProps) {
  const { flow, visible, address, needsWallet, verifyingWallet: isVerifyingWallet } = props;
  const view = useStore(flow.view, ({ current }) => current);
  const t = useT();
  const language = useLanguage();
  // Has to stay below the hooks, so that their order is the same with and without a view.
  if (!view) return null;

  // Writes the time in the app's language and in the device's time zone. It expects a string that
  // Date can parse.
  const formatTime = (time: string) =>
    new Date(time).toLocaleString(language, { dateStyle: 'medium', timeStyle: 'short' });
  const activation = describeActivation({ view, needsWallet, isVerifyingWallet }, formatTime);
  const { isBusy, isSuccess, badge, description, holdings, problem } = activation;
  // After success, closing the dialog completes the flow just as the main button does; before that
  // it cancels. The flow's functions are passed on detached from their object, so they must not
  // depend on `this`.
  const close = isSuccess ? flow.finish : flow.cancel;
  // The keys are the action names that describeActivation may return, so a new action there needs
  // an entry here.
  const actions = { finish: flow.finish, begin: flow.begin, verify: props.onVerifyWallet };
  // Cancel stays usable while a check runs, since only the main button is disabled then. The
  // holdings use the chain's name as their key, so a name may occur only once among them.
  return (
    <DialogShell isOpen={visible} preventBackdropClose onClose={close}>
      <DialogHeader title={t(activation.title)} />
      <ModalBody className="mb-4 mt-4 w-full" contentContainerClassName="items-center gap-[12px]">
        {isBusy ? (
          <Spinner size="small" />
        ) : (
          <Icon as={isSuccess ? Check : ScanLine} size={28} className="text-fg-muted" />
        )}
        {badge ? (
          <Box className="rounded-full bg-brand-action-surface px-[12px] py-[4px]">
            <Text size="xs">{t(badge)}</Text>
          </Box>
        ) : null}
        <Text className="text-center">{t(description.key, description.values)}</Text>
        {address && !isSuccess ? (
          <Text selectable size="sm" className="text-center text-fg-secondary web:break-all">
            {address}
          </Text>
        ) : null}
        {holdings.map(({ chain, amount }) => (
          <HStack key={chain} className="w-full flex-wrap justify-between gap-[8px]">
            <Text className="text-fg-secondary">{chain}</Text>
            <Text>{amount}</Text>
          </HStack>
        ))}
        {problem ? (
          <Text accessibilityLiveRegion="polite" className="text-center font-medium">
            {t(problem.key, problem.values)}
          </Text>
        ) : null}
      </ModalBody>
      <ModalFooter className="w-full flex-col gap-[8px]">
        <AppButton
          className="w-full"
          text={t(activation.actionLabel)}
          disabled={isBusy}
          onPress={actions[activation.action]}
        />
        {isSuccess ? null : (
          <AppButton
            className="w-full"
            variant="outline"
            text={t('common.cancel')}
            onPress={flow.cancel}
          />
        )}
      </ModalFooter>
    </DialogShell>
  );
}
