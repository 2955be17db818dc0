/*
 * Fills an `AlertModal` with a guide for the given address: a description, the address, numbered
 * steps and a warning. It activates nothing itself; the confirm button only calls
 * `onOpenOfficialWallet`.
 */
import '@/ui/i18n/messages/walletDialogs';
import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import { WarningCard } from '../cards/WarningCard';
import { useT } from '../i18n/t';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { AlertModal } from './AlertModal';

/**
 * The order here gives the numbers on screen: index 0 is drawn as 1. Each entry is also the React
 * key of its row, so entries must differ.
 */
const STEPS = [
  'wallet.piActivationStepBackup',
  'wallet.piActivationStepCompare',
  'wallet.piActivationStepOfficial',
] as const;

interface PiWalletActivationModalProps {
  /**
   * Drawn in full and selectable, so that it can be compared or copied; its format is not checked
   * here.
   */
  address: string;
  isOpen: boolean;
  onClose: () => void;
  /**
   * Called before `onClose`, since `AlertModal` runs the action first and then closes.
   */
  onOpenOfficialWallet: () => void;
}

/** Explains how a Pi address gets activated. */
export function PiWalletActivationModal(props: PiWalletActivationModalProps) {
  const { address, isOpen, onClose, onOpenOfficialWallet } = props;
  const t = useT();
  // The guide goes in as children, not as `message`, because it needs its own layout. `cancelText`
  // is enough to get a cancel button, and without `onCancel` that button only closes.
  return (
    <AlertModal
      isOpen={isOpen}
      onClose={onClose}
      title={t('wallet.piActivationGuideTitle')}
      icon={ShieldAlert}
      iconColor="text-brand-warning-accent"
      confirmText={t('wallet.piOpenOfficialWallet')}
      onConfirm={onOpenOfficialWallet}
      cancelText={t('common.cancel')}
    >
      <Box className="gap-[12px]">
        <Text className="text-center text-sm text-fg-secondary">
          {t('wallet.piActivationGuideDescription')}
        </Text>
        <Box className="gap-[4px] rounded-[12px] border border-brand-safety-card-border bg-brand-safety-card-surface px-[12px] py-[10px]">
          <Text className="text-xs text-fg-muted">{t('wallet.piCurrentAddress')}</Text>
          <Text selectable className="font-mono text-sm text-fg-primary">
            {address}
          </Text>
        </Box>
        <Box className="gap-[10px]">
          {STEPS.map((step, index) => (
            <Box key={step} className="flex-row gap-[10px]">
              <Box className="h-[22px] w-[22px] items-center justify-center rounded-full bg-brand-primary-border">
                <Text className="text-[12px] font-bold leading-[16px] text-fg-inverse">
                  {index + 1}
                </Text>
              </Box>
              <Text className="flex-1 text-sm text-fg-secondary">{t(step)}</Text>
            </Box>
          ))}
        </Box>
        <WarningCard>
          <Text className="text-sm text-fg-primary">{t('wallet.piActivationSecurityWarning')}</Text>
        </WarningCard>
      </Box>
    </AlertModal>
  );
}
