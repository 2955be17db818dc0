import type { DiscoverRecommendation } from '../discoverFeed';
import { DappPicture } from './DappPicture';
import { DAPP_DRAWINGS } from './dappPictures';
import { RemoteDappIcon } from './RemoteDappIcon';

interface DappIconProps {
  dapp: DiscoverRecommendation;
  size: number;
}

/** The app's own drawing of a well-known dapp, else the picture that the catalogue names. */
export function DappIcon({ dapp, size }: DappIconProps) {
  const drawing = DAPP_DRAWINGS.get(dapp.code);
  if (drawing) return <DappPicture drawing={drawing} size={size} />;
  const [initial] = dapp.name;
  return (
    <RemoteDappIcon
      uri={dapp.iconUrl}
      siteUrl={dapp.launchUrl}
      size={size}
      fallbackLabel={initial}
    />
  );
}
