import type { ReactNode } from 'react';
import { CARD_RADIUS } from '@/ui/theme/layout';
import { Box } from '@/ui/toolkit/Box';
import { assetHomeLayoutStyles } from '../look/assetHomeStyles';
import { useAssetHomeTheme } from '../look/assetHomeTheme';

/** The frame around the rows of a short list. */
export function AssetListCard({ children }: { children: ReactNode }) {
  const theme = useAssetHomeTheme();
  return (
    <Box
      style={[
        assetHomeLayoutStyles.assetListCard,
        {
          backgroundColor: theme.listSurface,
          borderColor: theme.listBorder,
          borderWidth: theme.listBorderWidth,
        },
      ]}
    >
      {children}
    </Box>
  );
}

interface AssetListSliceProps {
  isFirst: boolean;
  isLast: boolean;
  children: ReactNode;
}

/**
 * One row's part of the same frame, for lists that draw only the rows in sight. All are of one
 * height: the list leaves seams between rows that it took for higher than they are.
 */
export function AssetListSlice({ isFirst, isLast, children }: AssetListSliceProps) {
  const theme = useAssetHomeTheme();
  const [top, bottom] = [isFirst ? CARD_RADIUS : 0, isLast ? CARD_RADIUS : 0];
  return (
    <Box
      className="overflow-hidden"
      style={{
        backgroundColor: theme.listSurface,
        borderColor: theme.listBorder,
        borderBottomColor: isLast ? theme.listBorder : theme.listSeparator,
        borderWidth: theme.listBorderWidth,
        borderTopWidth: isFirst ? theme.listBorderWidth : 0,
        paddingTop: isFirst ? 0 : theme.listBorderWidth,
        borderTopLeftRadius: top,
        borderTopRightRadius: top,
        borderBottomLeftRadius: bottom,
        borderBottomRightRadius: bottom,
      }}
    >
      {children}
    </Box>
  );
}
