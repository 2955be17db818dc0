export { BackgroundMessageSettingsScreen as default } from '@/features/client-platform/BackgroundMessageSettingsScreen';
