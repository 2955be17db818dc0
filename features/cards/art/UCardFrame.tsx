import type { ReactNode } from 'react';
import type { ViewProps } from 'react-native';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { UCARD_BACKGROUND_ASPECT_RATIO } from '../records/backgroundImage';

interface UCardFrameProps {
  compact: boolean;
  caption: string;
  children: ReactNode;
}

/** The card's place on the screen, with its caption below. */
export function UCardFrame({ compact, caption, children }: UCardFrameProps) {
  return (
    <Box className="w-full gap-[10px]">
      {children}
      {compact ? null : (
        <Text size="xs" className="text-center text-fg-muted">
          {caption}
        </Text>
      )}
    </Box>
  );
}

/** The outline that a face is cut to. */
export function cardShape(compact: boolean): ViewProps['style'] {
  return {
    width: '100%',
    aspectRatio: UCARD_BACKGROUND_ASPECT_RATIO,
    borderRadius: compact ? 4 : 14,
    overflow: 'hidden',
  };
}
