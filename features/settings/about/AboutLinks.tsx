/*
 * Lists the contact rows of the About page, built from the deployment constants. The web rows open
 * a page, while the email row copies the address, which is why it alone replaces the trailing
 * element with a copy icon.
 */
import Copy from 'lucide-react-native/icons/copy';
import Globe from 'lucide-react-native/icons/globe';
import Mail from 'lucide-react-native/icons/mail';
import Send from 'lucide-react-native/icons/send';
import X from 'lucide-react-native/icons/x';
import {
  PRODUCT_DOMAIN,
  PRODUCT_TELEGRAM_HANDLE,
  PRODUCT_WEB_ORIGIN,
  PRODUCT_X_HANDLE,
  SUPPORT_EMAIL,
  TELEGRAM_ORIGIN,
  X_HOSTS,
} from '@/config/deployment';
import { useT } from '@/ui/i18n/t';
import { SettingsSection } from '@/ui/page/SettingsSection';
import { copyText } from '@/ui/toast/copyText';
import { Icon } from '@/ui/toolkit/Icon';
import { openWebPage } from '../kit/openWebPage';

/** Where to find and to reach the people behind the app. */
export function AboutLinks() {
  const t = useT();
  return (
    <SettingsSection
      rows={[
        {
          key: 'website',
          icon: Globe,
          title: t('config.website'),
          subtitle: PRODUCT_DOMAIN,
          // The row shows the bare domain but opens the full origin. The void drops the promise,
          // as the press handler has nothing to wait for.
          onPress: () => void openWebPage(PRODUCT_WEB_ORIGIN),
        },
        {
          key: 'twitter',
          icon: X,
          title: 'Twitter',
          subtitle: `@${PRODUCT_X_HANDLE}`,
          onPress: () => void openWebPage(`https://${X_HOSTS[0]}/${PRODUCT_X_HANDLE}`),
        },
        {
          key: 'telegram',
          icon: Send,
          title: 'Telegram',
          subtitle: `@${PRODUCT_TELEGRAM_HANDLE}`,
          onPress: () => void openWebPage(`${TELEGRAM_ORIGIN}/${PRODUCT_TELEGRAM_HANDLE}`),
        },
        {
          key: 'email',
          icon: Mail,
          title: t('config.contactEmail'),
          subtitle: SUPPORT_EMAIL,
          trailing: <Icon as={Copy} size={20} className="text-fg-muted" />,
          onPress: () => void copyText(SUPPORT_EMAIL),
        },
      ]}
    />
  );
}
