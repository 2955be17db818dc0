export { DeveloperSettingsScreen as default } from '@/features/settings/DeveloperSettingsScreen';
