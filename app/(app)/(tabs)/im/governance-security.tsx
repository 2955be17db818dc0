export { GovernanceSecurityScreen as default } from '@/features/groups/GovernanceSecurityScreen';
