import { Box } from '@/ui/toolkit/Box';
import { Skeleton } from '@/ui/toolkit/Skeleton';
import { RECOMMENDATION_CARD_CLASS, RECOMMENDATION_ROW_CLASS } from './recommendationLayout';

const ROWS = ['0', '1', '2'];

/** Takes the place of the recommended dapps while they load. */
export function DiscoverRecommendationSkeleton() {
  return (
    <Box className={RECOMMENDATION_CARD_CLASS} aria-hidden>
      {ROWS.map((row) => (
        <Box
          key={row}
          testID={`discover-recommendation-skeleton-${row}`}
          className={RECOMMENDATION_ROW_CLASS}
        >
          <Skeleton className="h-[31px] w-[31px]" />
          <Box className="flex-1 gap-[5px]">
            <Skeleton className="h-[12px] w-[38%]" />
            <Skeleton className="h-[9px] w-[68%]" />
          </Box>
        </Box>
      ))}
    </Box>
  );
}
