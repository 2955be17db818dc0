/*
 * Draws the dialog for an over-the-air update in one of two forms: the offer with its buttons, or
 * the progress of a download. `isDownloading` alone chooses the form, together with its icon and
 * texts. The component keeps no update state of its own: progress and applying come in as props,
 * and the presses go out through callbacks. Whether it is seen depends on `visible` and on its
 * turn among the prompts.
 */
import '@/ui/i18n/messages/updateModal';
import Download from 'lucide-react-native/icons/download';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import { useWindowDimensions } from 'react-native';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Modal, ModalBackdrop, ModalContent } from '@/ui/modal/Modal';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Center } from '@/ui/toolkit/Center';
import { Heading } from '@/ui/toolkit/Heading';
import { Icon } from '@/ui/toolkit/Icon';
import { Progress } from '@/ui/toolkit/Progress';
import { usePromptTurn } from './updates/usePromptTurn';

export interface OtaUpdateModalProps {
  /**
   * A wish and not yet the result: `usePromptTurn` decides when the dialog is really shown.
   */
  visible: boolean;
  isDownloading: boolean;
  /** A fraction. */
  downloadProgress: number;
  /**
   * Locks both buttons and turns the first into its loading state. It shows nothing during a
   * download, when the buttons aren't drawn.
   */
  isApplying: boolean;
  onApply: () => void;
  /**
   * Left out, there is no second button, and applying the update is the only action the dialog
   * offers.
   */
  onLater?: () => void;
}

/**
 * Kept free on each side of the dialog, so it is taken off the window's width twice.
 */
const MARGIN = 24;
const MAX_WIDTH = 360;

/** Offers new code for the installed app. It closes only by its own buttons. */
export function OtaUpdateModal({ visible, ...props }: OtaUpdateModalProps) {
  const t = useT();
  const window = useWindowDimensions();
  const isShown = usePromptTurn(visible);
  // A window 320 wide gives 320 - 48 = 272; one 412 wide would give 364 and is held at 360. The
  // width follows the window when that changes, for example on rotation.
  const width = Math.min(window.width - 2 * MARGIN, MAX_WIDTH);
  // Icon, title and description are chosen together so that they can't drift apart. `as const`
  // keeps the keys as literal types, which `t` can check; plain strings would lose that.
  const [glyph, title, description] = props.isDownloading
    ? ([
        Download,
        'updateModal.downloadingContentUpdate',
        'updateModal.downloadingContentUpdateDesc',
      ] as const)
    : ([RefreshCw, 'updateModal.contentUpdate', 'updateModal.contentUpdateDesc'] as const);
  return (
    <Modal isOpen={isShown}>
      <ModalBackdrop disabled />
      <ModalContent
        role="alert"
        accessibilityLabel={t(title)}
        className="gap-[16px] rounded-[28px] bg-brand-cancel-surface p-[20px]"
        style={{ width, maxWidth: width }}
      >
        <Box className="items-center gap-[8px]">
          <Center className="h-[52px] w-[52px] rounded-full bg-brand-accent/10">
            <Icon as={glyph} size={24} className="text-brand-accent" />
          </Center>
          <Heading size="lg" className="text-center">
            {t(title)}
          </Heading>
          <Text size="sm" className="text-center text-fg-secondary">
            {t(description)}
          </Text>
        </Box>
        {props.isDownloading ? (
          <DownloadPanel progress={props.downloadProgress} />
        ) : (
          <Buttons {...props} />
        )}
      </ModalContent>
    </Modal>
  );
}

function DownloadPanel({ progress }: { progress: number }) {
  const t = useT();
  // Clamped before it is rounded, so the label stays within 0 and 100: 0.456 reads 46%, and 1.2
  // reads 100%.
  const percent = Math.round(Math.min(1, Math.max(0, progress)) * 100);
  return (
    <Box className="gap-[8px] rounded-[14px] border border-brand-safety-card-border bg-brand-safety-card-surface p-[12px]">
      <Box className="flex-row justify-between">
        <Text size="sm" className="text-fg-secondary">
          {t('updateModal.downloadProgress')}
        </Text>
        <Text size="sm" className="font-semibold text-fg-primary">
          {percent}%
        </Text>
      </Box>
      <Progress size="sm" value={progress} accessibilityLabel={t('updateModal.downloadProgress')} />
      <Text size="xs" className="text-fg-muted">
        {t('updateModal.downloadTip')}
      </Text>
    </Box>
  );
}

/**
 * The dialog spreads all its remaining props into `Buttons`; this type names the few that are used
 * there.
 */
type ButtonsProps = Pick<OtaUpdateModalProps, 'isApplying' | 'onApply' | 'onLater'>;

/**
 * While the update is being applied neither button can be pressed, so it can't be started twice or
 * put off halfway from here.
 */
function Buttons({ isApplying, onApply, onLater }: ButtonsProps) {
  const t = useT();
  return (
    <Box className="gap-[8px]">
      <AppButton
        size="lg"
        className="w-full"
        text={t('updateModal.updateNow')}
        disabled={isApplying}
        loading={isApplying}
        loadingText={t('updateModal.updating')}
        onPress={onApply}
      />
      {onLater ? (
        <AppButton
          size="lg"
          variant="outline"
          intent="neutral"
          className="w-full"
          text={t('updateModal.later')}
          disabled={isApplying}
          onPress={onLater}
        />
      ) : null}
    </Box>
  );
}
