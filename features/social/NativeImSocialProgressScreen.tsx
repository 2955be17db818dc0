/*
 * Shows the campaign page below a header, where one flag chooses both the title and what the page
 * is told to show, so the two can't disagree.
 */
import '@/ui/i18n/messages/socialGathering';
import '@/ui/i18n/messages/socialHub';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { SocialProgressPage } from './hub/progress/SocialProgressPage';

interface NativeImSocialProgressScreenProps {
  /** Shows the avatar frames alone. */
  framesOnly?: boolean;
}

/** The invitation campaign, and the frames that it earns. */
export function NativeImSocialProgressScreen(props: NativeImSocialProgressScreenProps) {
  // Left out, the flag is false: the whole campaign appears under the gathering title, and the
  // avatar frame title is used only when it is set.
  const { framesOnly = false } = props;
  const t = useT();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader
        title={t(framesOnly ? 'social.avatarFrame' : 'social.gatheringTitle')}
        titleAlignment="left"
      />
      <MessagingGate>
        <SocialProgressPage framesOnly={framesOnly} />
      </MessagingGate>
    </Box>
  );
}
