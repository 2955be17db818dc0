export { NativeImSocialFeedScreen as default } from '@/features/social/NativeImSocialFeedScreen';
