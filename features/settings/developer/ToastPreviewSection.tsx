/*
 * Lets a developer see the toast styles on the device. One button per sample shows a toast with
 * just a message, and a last button shows one with a title as well.
 */
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import { Box } from '@/ui/toolkit/Box';
import { DeveloperSection } from './DeveloperSection';

/**
 * Each entry holds the toast action, the button label and the message. The const assertion keeps
 * them as literal types, so they are passed on as exact actions and message keys and not as plain
 * strings. The action also serves as the React key and must stay unique.
 */
const SAMPLES = [
  ['success', 'config.toastPreviewSuccess', 'config.toastPreviewSuccessMessage'],
  ['error', 'config.toastPreviewError', 'config.toastPreviewErrorMessage'],
  ['warning', 'config.toastPreviewWarning', 'config.toastPreviewWarningMessage'],
  ['info', 'config.toastPreviewInfo', 'config.toastPreviewInfoMessage'],
  ['muted', 'config.toastPreviewMuted', 'config.toastPreviewMutedMessage'],
] as const;

export function ToastPreviewSection() {
  const t = useT();
  // Kept apart from the samples, since their entries have no place for a title.
  const showWithTitle = () =>
    showToast({
      action: 'info',
      title: t('config.toastPreviewTitle'),
      message: t('config.toastPreviewDescription'),
    });
  return (
    <DeveloperSection title={t('config.toastPreview')} description={t('config.toastPreviewDesc')}>
      <Box className="gap-[8px] px-[14px] pb-[14px]">
        {SAMPLES.map(([action, label, message]) => (
          <PreviewButton
            key={action}
            text={t(label)}
            onPress={() => showToast({ action, message: t(message) })}
          />
        ))}
        <PreviewButton text={t('config.toastPreviewWithTitle')} onPress={showWithTitle} />
      </Box>
    </DeveloperSection>
  );
}

function PreviewButton(props: { text: string; onPress: () => void }) {
  return <AppButton {...props} size="sm" variant="outline" />;
}
