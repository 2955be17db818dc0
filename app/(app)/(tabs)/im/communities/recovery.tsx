export { CommunityRecoveryScreen as default } from '@/features/communities/CommunityRecoveryScreen';
