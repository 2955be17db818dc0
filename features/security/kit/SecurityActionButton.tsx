/*
 * Shows a button that opens a dialog, and calls onConfirm only from there. The open question
 * remembers the scope, action and target that it was asked for; as soon as one of them differs,
 * the question is dropped with the typed reason. Missing permission and running work block both
 * the button and the confirmation.
 */
import '@/ui/i18n/messages/accountSecurity';
import '@/ui/i18n/messages/securityCodes';
import { useState } from 'react';
import { AppButton } from '@/ui/buttons/AppButton';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import type { SecurityAction } from '../records/securityAction';
import { SecurityField } from './SecurityField';
import { SecurityNote } from './SecurityNote';

type OfferedAction = SecurityAction | 'open' | 'reverify_device';

interface SecurityActionButtonProps {
  action: OfferedAction;
  /** The state that the action is offered in. */
  scopeKey: string;
  /** Undefined as long as nobody knows. */
  allowed: boolean | undefined;
  /** What the action applies to. */
  target: string;
  busy: boolean;
  onConfirm: (reason: string) => void;
}

/**
 * Actions without an entry get the general warning.
 */
const WARNINGS: Partial<Record<OfferedAction, MessageKey>> = {
  reverify_device: 'accountSecurity.sessionReverifyNotice',
  open: 'accountSecurity.openWarning',
  freeze: 'accountSecurity.freezeWarning',
  recovery_request: 'accountSecurity.recoveryWarning',
};

/** Starts an action once the user has confirmed it, for the very state that they were asked in. */
export function SecurityActionButton(props: SecurityActionButtonProps) {
  const { action, scopeKey, allowed = false, target, busy, onConfirm } = props;
  const t = useT();
  // As JSON the three parts stay apart, whatever separators they contain.
  const key = JSON.stringify([scopeKey, action, target]);
  // Null means that the dialog is closed.
  const [question, setQuestion] = useState<{ key: string; reason: string } | null>(null);
  // Set while rendering, so React renders again before the outdated dialog can be seen. The
  // question is null by then, which ends the repetition.
  if (question && question.key !== key) setQuestion(null);

  // An unknown permission became false above and so blocks like a refusal.
  const isBlocked = !allowed || busy;
  const label = t(`accountSecurity.action_${action}`);
  // For these two no field is shown, and onConfirm gets the empty reason that the question started
  // with.
  const takesReason = action !== 'open' && action !== 'reverify_device';
  const close = () => {
    // While something runs the dialog can't be dismissed and keeps the typed reason.
    if (!busy) setQuestion(null);
  };
  const confirm = () => {
    // Checks again what the disabled state already shows, so confirming doesn't depend on the
    // dialog honouring it.
    if (isBlocked || question?.key !== key) return;
    setQuestion(null);
    onConfirm(question.reason);
  };
  return (
    <>
      <AppButton
        variant="outline"
        text={label}
        disabled={isBlocked}
        onPress={() => setQuestion({ key, reason: '' })}
      />
      <ConfirmModal
        title={t('accountSecurity.confirmAction', { action: label })}
        confirmText={label}
        isOpen={question !== null}
        isDisabled={isBlocked}
        onClose={close}
        onConfirm={confirm}
      >
        <Box className="gap-[12px]">
          <SecurityNote>{t(WARNINGS[action] ?? 'accountSecurity.actionWarning')}</SecurityNote>
          {target ? (
            <Text selectable className="text-fg-primary web:break-words">
              {target}
            </Text>
          ) : null}
          {takesReason ? (
            <SecurityField
              label={t('accountSecurity.reasonInput')}
              value={question?.reason ?? ''}
              onChange={(reason) => setQuestion({ key, reason })}
            />
          ) : null}
        </Box>
      </ConfirmModal>
    </>
  );
}
