import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';
import { Box } from '@/ui/toolkit/Box';
import { NativeImGroupProfileHeader } from '../groups/NativeImGroupProfileHeader';

interface NativeImUserProfileScreenProps {
  userId: string;
}

export function NativeImUserProfileScreen({ userId }: NativeImUserProfileScreenProps) {
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <NativeImGroupProfileHeader userId={userId} />
      <ScreenNotThereYet />
    </Box>
  );
}
