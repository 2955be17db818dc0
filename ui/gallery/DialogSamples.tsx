/*
 * Opens one sample dialog or sheet at a time from a column of buttons. A press stores the name of
 * the sample, each dialog compares that name with its own to learn whether it is open, and closing
 * stores null. The last name mounts a part that throws, to show how the error boundary presents a
 * failure.
 */
import Trash2 from 'lucide-react-native/icons/trash-2';
import { useState } from 'react';
import { FeatureErrorBoundary } from '@/ui/errors/FeatureErrorBoundary';
import { AppButton } from '../buttons/AppButton';
import { AlertModal } from '../dialogs/AlertModal';
import { MessageModal } from '../dialogs/MessageModal';
import { MnemonicEducationGate } from '../dialogs/MnemonicEducationGate';
import { PasswordModal } from '../dialogs/PasswordModal';
import { PiWalletActivationModal } from '../dialogs/PiWalletActivationModal';
import { UpdateModal } from '../dialogs/UpdateModal';
import { BottomSheet } from '../sheet/BottomSheet';
import { SheetHeader } from '../sheet/SheetHeader';
import { SheetShell } from '../sheet/SheetShell';
import { Text } from '../text/Text';
import { Input, InputField } from '../toolkit/Input';
import { VStack } from '../toolkit/VStack';

/**
 * "as const" makes the names a union type, so a misspelt name in a comparison below fails the type
 * check. A new name also needs a dialog that compares itself with it, or its button opens nothing.
 */
const NAMES = [
  'sheet',
  'bottom sheet',
  'alert',
  'message',
  'education',
  'password',
  'pi',
  'update',
  'failure',
] as const;

/**
 * The dialogs stay mounted and are told whether they are open, but the failing part is mounted on
 * demand: it throws as soon as it renders. Dismissing it unmounts the boundary together with the
 * error it caught, so the next press starts afresh. The update sample gets a handler that rejects,
 * which gives its dialog a failed update to deal with.
 */
export function DialogSamples() {
  // One name instead of a flag for each dialog means that two can't be open together.
  const [open, setOpen] = useState<(typeof NAMES)[number] | null>(null);
  // It also serves as the confirm callback of some dialogs. It takes no arguments, so a passcode
  // passed to it is dropped.
  const close = () => setOpen(null);
  return (
    <VStack className="gap-2">
      {NAMES.map((name) => (
        <AppButton
          key={name}
          size="sm"
          variant="outline"
          text={`Open ${name}`}
          onPress={() => setOpen(name)}
        />
      ))}
      <SheetShell isOpen={open === 'sheet'} onClose={close}>
        <SheetHeader title="Choose a network" onClose={close} />
        <SheetRows />
      </SheetShell>
      <BottomSheet isOpen={open === 'bottom sheet'} onClose={close} heightRatio={0.6} avoidKeyboard>
        <SheetHeader title="Add a note" onClose={close} />
        <Input className="m-4">
          <InputField accessibilityLabel="Note" placeholder="Note" />
        </Input>
        <SheetRows />
      </BottomSheet>
      <AlertModal
        isOpen={open === 'alert'}
        onClose={close}
        icon={Trash2}
        iconColor="text-error-500"
        title="Delete this wallet?"
        message="You can restore it with its recovery phrase only."
        confirmText="Delete"
        confirmVariant="destructive"
        cancelText="Keep"
      />
      <MessageModal
        isOpen={open === 'message'}
        onClose={close}
        title="Notice"
        message="Wrong passcode"
      />
      <MnemonicEducationGate
        isOpen={open === 'education'}
        onClose={close}
        onConfirm={close}
        countdownSec={3}
      />
      <PasswordModal
        isOpen={open === 'password'}
        onClose={close}
        onConfirm={close}
        title="Enter your passcode"
        showCloseButton
        errorHint="Wrong passcode, 3 tries left"
      />
      <PiWalletActivationModal
        isOpen={open === 'pi'}
        onClose={close}
        onOpenOfficialWallet={close}
        address="GCEZWKCA5VLDNRLN3RPRJMRZOX3Z6G5CHCGSNFHEYVXM3XOJMDS674JZ"
      />
      <UpdateModal
        visible={open === 'update'}
        onClose={close}
        onPackageUpdate={() => Promise.reject(new Error('No connection'))}
        versionInfo={{
          updateType: 'optional',
          currentVersion: '1.9.3',
          latestVersion: '2.0.0',
          downloadUrl: 'https://example.com/app.apk',
          updateDescription: '<p>Fixes</p><ul><li>Faster start</li><li>Clearer fees</li></ul>',
        }}
      />
      {open === 'failure' ? (
        <FeatureErrorBoundary code="APP-MEDIA-001" inline onDismiss={close}>
          <Failing />
        </FeatureErrorBoundary>
      ) : null}
    </VStack>
  );
}

/**
 * Gives both sheets long content. The indexes 0 to 29 become the rows 1 to 30, and the row number
 * is also the key.
 */
function SheetRows() {
  return Array.from({ length: 30 }, (_, index) => index + 1).map((row) => (
    <Text key={row} className="px-4 py-2">
      Row {row}
    </Text>
  ));
}

/**
 * It throws while rendering because a React error boundary catches that, but not an error from an
 * event handler. The return type "never" lets a function without a result stand as a component.
 */
function Failing(): never {
  throw new Error('A sample of a failing part');
}
