export { ThemeModeScreen as default } from '@/features/settings/ThemeModeScreen';
