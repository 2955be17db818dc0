export { MeHomeScreen as default } from '@/features/settings/MeHomeScreen';
