export { LanguageSettingsScreen as default } from '@/features/settings/LanguageSettingsScreen';
