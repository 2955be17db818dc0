export { NativeImSocialProgressScreen as default } from '@/features/social/NativeImSocialProgressScreen';
