export { DisplaySettingsScreen as default } from '@/features/settings/DisplaySettingsScreen';
