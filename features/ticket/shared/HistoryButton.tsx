/*
 * Draws a round icon button that pushes the given route, so going back returns to the page it
 * stands on. The icon has no text, hence the required label for screen readers; hitSlop widens the
 * 36 point circle to a 52 point target.
 */
import { type Href, router } from 'expo-router';
import History from 'lucide-react-native/icons/history';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useTicketTheme } from './useTicketTheme';

/** Stands in a page's header and leads to what was done there. */
export function HistoryButton({ label, href }: { label: string; href: Href }) {
  const { surface, border, primary } = useTicketTheme();
  return (
    <Pressable
      accessibilityLabel={label}
      hitSlop={8}
      onPress={() => router.push(href)}
      className="h-[36px] w-[36px] items-center justify-center rounded-full border-hairline active:opacity-70"
      style={{ backgroundColor: surface, borderColor: border }}
    >
      <Icon as={History} color={primary} />
    </Pressable>
  );
}
