/*
 * Presents a newer version with its release notes and a safety reminder, and starts the update.
 * `UpdateModal` and its helpers only draw; `useUpdateFlow` holds the phase, the progress and the
 * failure text. A press on the main button runs `flow.update`, which calls the caller's
 * `onPackageUpdate`; the phase then changes the button and shows or hides the progress bar, and a
 * failure opens a separate alert. Whether the dialog is visible stays with the caller, who is
 * asked to close it through `onClose`.
 */
import '@/ui/i18n/messages/updateModal';
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import Shield from 'lucide-react-native/icons/shield';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { ScrollView, useWindowDimensions } from 'react-native';
import { AppButton } from '../buttons/AppButton';
import { WarningCard } from '../cards/WarningCard';
import { LogoMark } from '../glyphs/LogoMark';
import { useT } from '../i18n/t';
import { getDialogContentWidth } from '../modal/dialogSize';
import { Modal, ModalBackdrop, ModalContent } from '../modal/Modal';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { Heading } from '../toolkit/Heading';
import { Icon } from '../toolkit/Icon';
import { Progress } from '../toolkit/Progress';
import { AlertModal } from './AlertModal';
import { isMajorVersionUpdate, normalizeUpdateContent } from './updateText';
import { type UpdateFlowOptions, type UpdateOffer, useUpdateFlow } from './useUpdateFlow';

/**
 * All props but `visible` are the hook's options, so they go to `useUpdateFlow` as they are.
 */
interface UpdateModalProps extends UpdateFlowOptions {
  /**
   * Shows or hides the dialog only. The hook isn't told, so hiding neither stops a running update
   * nor resets its phase.
   */
  visible: boolean;
}

/** Offers a new version of the app; the caller brings the operation that installs it. */
export function UpdateModal({ visible, ...options }: UpdateModalProps) {
  const { versionInfo } = options;
  const t = useT();
  // The panel takes at most 90% of the window height, rounded down: 765 for a height of 851.
  // Longer content moves inside the outer `ScrollView`.
  const window = useWindowDimensions();
  // `flow.close` stands in for the caller's `onClose` in both the modal and the "later" button, so
  // every way out passes the same `canClose` check.
  const flow = useUpdateFlow(options);
  const titles = getTitles(versionInfo);
  const width = getDialogContentWidth(window.width);
  // The main button works only in the idle phase, which keeps a second press from starting a
  // second update. While downloading its label carries the percentage; while busy it shows the
  // loading text. The failure alert sits beside the dialog, not inside it, and depends on the
  // failure text alone; dismissing it clears that text and leaves the offer open for another try.
  return (
    <>
      <Modal isOpen={visible} onClose={flow.close}>
        <ModalBackdrop />
        <ModalContent
          role="alert"
          accessibilityLabel={t(titles.title)}
          className="rounded-[28px] bg-brand-cancel-surface p-0"
          style={{ width, maxWidth: width, maxHeight: Math.floor(window.height * 0.9) }}
        >
          <ScrollView bounces={false} contentContainerClassName="gap-[14px] p-[20px]">
            <Box className="items-center gap-[8px]">
              <LogoMark />
              <Box className="rounded-full bg-brand-accent/10 px-[12px] py-[3px]">
                <Text size="xs" className="font-semibold text-brand-accent">
                  {t(titles.badge)}
                </Text>
              </Box>
              <Heading size="xl" className="text-center">
                {t(titles.title)}
              </Heading>
              <Text size="sm" className="text-center text-fg-secondary">
                {t(titles.description)}
              </Text>
            </Box>
            <Versions versionInfo={versionInfo} />
            <ReleaseNotes versionInfo={versionInfo} />
            <SafetyReminder />
            {flow.phase === 'downloading' ? <DownloadProgress percent={flow.percent} /> : null}
            <Box className="gap-[8px]">
              <AppButton
                size="lg"
                className="w-full"
                disabled={flow.phase !== 'idle'}
                loading={flow.phase === 'busy'}
                loadingText={t('updateModal.updating')}
                text={
                  flow.phase === 'downloading'
                    ? t('updateModal.downloading', { progress: flow.percent })
                    : t('updateModal.updateNow')
                }
                onPress={() => void flow.update()}
              />
              {flow.canClose ? (
                <AppButton
                  size="lg"
                  variant="outline"
                  intent="neutral"
                  className="w-full"
                  text={t('updateModal.later')}
                  onPress={flow.close}
                />
              ) : null}
            </Box>
          </ScrollView>
        </ModalContent>
      </Modal>
      <AlertModal
        isOpen={flow.failure !== ''}
        onClose={flow.dismissFailure}
        title={t('updateModal.updateFailed')}
        message={flow.failure}
      />
    </>
  );
}

/**
 * Picks message keys, not finished texts; the caller translates them.
 */
function getTitles({ updateType, currentVersion, latestVersion }: UpdateOffer) {
  // Comes first, so a major step outranks the update type: a forced update from 1.9.3 to 2.0.0
  // gets the major titles. The type still decides in `useUpdateFlow` whether the dialog can be
  // closed.
  if (isMajorVersionUpdate(currentVersion, latestVersion)) {
    return {
      badge: 'updateModal.majorVersionBadge',
      title: 'updateModal.majorVersionTitle',
      description: 'updateModal.majorVersionDescription',
    } as const;
  }
  const title =
    updateType === 'force' ? 'updateModal.importantUpdate' : 'updateModal.newVersionFound';
  // Outside a major step, the badge repeats the title.
  return { badge: title, title, description: 'updateModal.updateDescription' } as const;
}

function Versions({ versionInfo }: { versionInfo: UpdateOffer }) {
  const t = useT();
  return (
    <Box className="flex-row items-center justify-between gap-[8px]">
      <Box className="flex-1">
        <Text size="xs" className="text-fg-muted">
          {t('updateModal.currentVersion')}
        </Text>
        <Text className="font-medium text-fg-secondary">v{versionInfo.currentVersion}</Text>
      </Box>
      <Icon as={ArrowRight} size="sm" className="text-fg-muted" />
      <Box className="flex-1 items-end">
        <Text size="xs" className="text-fg-muted">
          {t('updateModal.latestVersion')}
        </Text>
        <Text className="font-semibold text-fg-primary">v{versionInfo.latestVersion}</Text>
      </Box>
    </Box>
  );
}

/**
 * Has its own scroll area, so long notes don't push the buttons far down.
 */
function ReleaseNotes({ versionInfo }: { versionInfo: UpdateOffer }) {
  const t = useT();
  const window = useWindowDimensions();
  // An empty description counts as missing, so the force message takes its place. Notes that hold
  // nothing but markup come out as an empty string, which brings up the "unavailable" text below.
  const notes = normalizeUpdateContent(
    versionInfo.updateDescription || versionInfo.forceUpdateMessage,
  );
  // `nestedScrollEnabled` lets Android scroll this area inside the outer `ScrollView`. The height
  // limit is a fifth of the window but at least 104: 160 for a window of 800, and 104 for one of
  // 400, where a fifth would be 80. The indicator appears from 181 characters on, counted after
  // the markup is gone.
  return (
    <ScrollView
      nestedScrollEnabled
      showsVerticalScrollIndicator={notes.length > 180}
      className="grow-0 rounded-[14px] border border-brand-safety-card-border bg-brand-safety-card-surface"
      contentContainerClassName="gap-[6px] p-[12px]"
      style={{ maxHeight: Math.max(104, Math.floor(window.height * 0.2)) }}
    >
      <Box className="flex-row items-center gap-[6px]">
        <Icon as={Sparkles} size="sm" className="text-brand-accent" />
        <Text size="sm" className="font-semibold text-fg-primary">
          {t('updateModal.updateContent')}
        </Text>
      </Box>
      <Text selectable size="sm" className="text-fg-secondary">
        {notes || t('updateModal.updateContentUnavailable')}
      </Text>
    </ScrollView>
  );
}

/**
 * Takes no props: it reads the same for every update type and phase.
 */
function SafetyReminder() {
  const t = useT();
  return (
    <WarningCard className="gap-[4px]">
      <Box className="flex-row items-center gap-[6px]">
        <Icon as={Shield} size="sm" className="text-brand-warning-accent" />
        <Text size="sm" className="font-semibold text-fg-primary">
          {t('updateModal.safetyReminder')}
        </Text>
      </Box>
      <Text size="xs" className="text-fg-secondary">
        • {t('updateModal.safetyBackupReminder')}
      </Text>
      <Text size="xs" className="text-fg-secondary">
        • {t('updateModal.safetyOfficialReminder')}
      </Text>
    </WarningCard>
  );
}

/**
 * Expects the whole percentage that `useUpdateFlow` has already held between 0 and 100. `Progress`
 * is given a fraction, so 45 becomes 0.45.
 */
function DownloadProgress({ percent }: { percent: number }) {
  const t = useT();
  return (
    <Box className="gap-[6px]">
      <Box className="flex-row justify-between">
        <Text size="xs" className="text-fg-secondary">
          {t('updateModal.downloadProgress')}
        </Text>
        <Text size="xs" className="font-semibold text-fg-primary">
          {percent}%
        </Text>
      </Box>
      <Progress
        size="sm"
        value={percent / 100}
        accessibilityLabel={t('updateModal.downloadProgress')}
      />
    </Box>
  );
}
