/*
 * Shows two cards below the video task: one unfolds the rules in place, the other leads to the
 * yield history. Whether the rules are open is the only state, and it is local, so a new mount
 * starts with them folded.
 */
import { router } from 'expo-router';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import History from 'lucide-react-native/icons/history';
import { useState } from 'react';
import { Card } from '@/ui/cards/Card';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

/**
 * Shared by both rows so that they keep the same height and press effect. The height is a minimum,
 * so a long translation or large type can make a row grow.
 */
const ROW = 'min-h-[48px] flex-row items-center gap-[10px] px-[16px] py-[10px] active:opacity-80';

/** How a watch counts, and the way to what it has earned. */
export function VideoRules() {
  const t = useT();
  // While this is false the text is not rendered at all; `aria-expanded` is what tells a screen
  // reader that there is more to open.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Card className="bg-brand-action-surface">
        <Pressable aria-expanded={isOpen} onPress={() => setIsOpen(!isOpen)} className={ROW}>
          <Text size="sm" className="flex-1 font-semibold text-fg-primary">
            {t('ticketVideo.rulesTitle')}
          </Text>
          <Icon as={isOpen ? ChevronUp : ChevronDown} size={18} className="text-fg-secondary" />
        </Pressable>
        {isOpen ? (
          <Text size="sm" className="px-[16px] pb-[16px] text-fg-secondary">
            {t('ticketVideo.rules')}
          </Text>
        ) : null}
      </Card>
      <Card className="bg-brand-action-surface">
        <Pressable
          accessibilityLabel={t('ticketYield.viewYield')}
          onPress={() => router.navigate('/ticket/yield-history')}
          className={ROW}
        >
          <Icon as={History} size={18} className="text-fg-secondary" />
          <Text size="sm" className="flex-1 text-fg-primary">
            {t('ticketYield.viewYield')}
          </Text>
          <Icon as={ChevronRight} size={18} className="text-fg-secondary" />
        </Pressable>
      </Card>
    </>
  );
}
