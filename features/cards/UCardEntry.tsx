import '@/ui/i18n/messages/assetHome';
import { router } from 'expo-router';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import CreditCard from 'lucide-react-native/icons/credit-card';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

/** Leads to the payment cards. */
export function UCardEntry() {
  const t = useT();
  return (
    <Pressable
      accessibilityLabel={t('ucard.title')}
      onPress={() => router.push('/ucard')}
      className="min-h-[80px] flex-row items-center gap-[12px] rounded-[16px] border-hairline border-brand-safety-card-border bg-brand-action-surface px-[14px] py-[12px] active:opacity-80"
    >
      <Box className="h-[44px] w-[44px] items-center justify-center rounded-[12px] bg-brand-accent/10">
        <Icon as={CreditCard} size={24} className="text-brand-accent" />
      </Box>
      <Box className="min-w-0 flex-1 gap-[2px]">
        <Text className="font-semibold text-fg-primary">{t('ucard.title')}</Text>
        <Text size="sm" className="text-fg-secondary">
          {t('ucard.entryPreview')}
        </Text>
      </Box>
      <Icon as={ChevronRight} size="sm" className="text-fg-muted" />
    </Pressable>
  );
}
