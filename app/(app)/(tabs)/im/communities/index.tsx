export { CommunityHomeScreen as default } from '@/features/communities/CommunityHomeScreen';
