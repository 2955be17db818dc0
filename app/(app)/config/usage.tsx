export { UsageSettingsScreen as default } from '@/features/settings/UsageSettingsScreen';
