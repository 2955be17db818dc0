export { NativeImSocialHomeScreen as default } from '@/features/social/NativeImSocialHomeScreen';
