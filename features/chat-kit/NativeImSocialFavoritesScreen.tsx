/*
 * Puts a header above the favourites and, inside the messaging gate, chooses where they come from.
 * A self-hosted production deployment gets the local screen, which is bound to a library scope;
 * other deployments get the content of the service.
 */
import '@/ui/i18n/messages/messagingActions';
import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { useNativeImLibraryScope } from './favourites/library/useNativeImLibraryScope';
import { NativeImLocalFavoritesScreen } from './favourites/screen/NativeImLocalFavoritesScreen';
import { NativeImSocialFavoritesContent } from './favourites/screen/NativeImSocialFavoritesContent';

/** The user's favourites, outside any chat: on this phone, or at the service. */
export function NativeImSocialFavoritesScreen() {
  const t = useT();
  // Read in both cases, though only the local screen uses it, because a hook can't depend on the
  // branch.
  const scope = useNativeImLibraryScope();
  // The scope is also the key: when it changes, React mounts the local screen anew, and no state
  // of the former scope stays behind.
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader title={t('social.favorites')} titleAlignment="left" />
      <MessagingGate>
        {isProductionSelfHostedDeployment() ? (
          <NativeImLocalFavoritesScreen key={scope} scope={scope} />
        ) : (
          <NativeImSocialFavoritesContent />
        )}
      </MessagingGate>
    </Box>
  );
}
