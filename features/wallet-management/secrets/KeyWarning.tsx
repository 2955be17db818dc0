/*
 * Shows the translated tip about showing a key in a warning card beside a shield icon, without
 * props or state of its own.
 */
import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import { WarningCard } from '@/ui/cards/WarningCard';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';

export function KeyWarning() {
  const t = useT();
  return (
    <WarningCard className="flex-row items-start gap-[10px]">
      <Icon as={ShieldAlert} className="text-brand-warning-accent" />
      <Text className="flex-1 text-[13px] leading-[19px] text-fg-primary">
        {t('wallet.showKeyTip')}
      </Text>
    </WarningCard>
  );
}
