export { SecuritySettingsScreen as default } from '@/features/settings/SecuritySettingsScreen';
