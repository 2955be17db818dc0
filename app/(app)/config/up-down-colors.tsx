export { UpDownColorsScreen as default } from '@/features/settings/UpDownColorsScreen';
