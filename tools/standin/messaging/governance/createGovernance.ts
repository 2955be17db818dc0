/*
 * Builds the objects that govern groups and the routes that answer for them. The order follows
 * what each one needs: notices go into `GroupGovernance`, its clock into proofs and devices, and
 * the finished objects into the route makers. `GroupGovernance` and `GovernanceReviews` get the
 * same notices object, so what both send ends up in one place.
 */
import type { Conditions } from '../../conditions';
import type { Sessions } from '../../wallet-core/sessions';
import type { Chats } from '../chats/Chats';
import type { Messenger } from '../chats/Messenger';
import type { GroupDesk } from '../groups/GroupDesk';
import type { Groups } from '../groups/Groups';
import type { Identities } from '../identity/Identities';
import type { MediaStore } from '../media/MediaStore';
import type { People } from '../people/People';
import type { RepeatedRequests } from '../RepeatedRequests';
import { createChannelGovernanceRoutes } from '../routes/channelGovernanceRoutes';
import { createGovernanceReviewRoutes } from '../routes/governanceReviewRoutes';
import { createGovernanceRoutes } from '../routes/governanceRoutes';
import type { Routes } from '../routes/route';
import { createTopicMemberRoutes } from '../routes/topicMemberRoutes';
import { createTopicPictureRoutes } from '../routes/topicPictureRoutes';
import { createTopicRoutes } from '../routes/topicRoutes';
import { createTopicSubscriptionRoutes } from '../routes/topicSubscriptionRoutes';
import { Topics } from '../topics/Topics';
import { GovernanceDevices } from './GovernanceDevices';
import { GovernanceNotices } from './GovernanceNotices';
import { GovernanceProofs } from './GovernanceProofs';
import { GovernanceReviews } from './GovernanceReviews';
import { GroupGovernance } from './GroupGovernance';

/**
 * Made by the caller and spread into `parts`, so a field added here also reaches the route makers
 * that take `parts`.
 */
type GovernanceWorld = {
  conditions: Conditions;
  sessions: Sessions;
  identities: Identities;
  people: People;
  groups: Groups;
  chats: Chats;
  messenger: Messenger;
  desk: GroupDesk;
  repeated: RepeatedRequests;
  store: MediaStore;
};

/** The lives of groups and of their topics, and whatever the app asks about them. */
export function createGovernance(world: GovernanceWorld) {
  const { conditions, identities, people, groups, chats, messenger, desk, store } = world;
  const notices = new GovernanceNotices();
  const governance = new GroupGovernance(conditions, chats, messenger, desk, notices);
  // Asks `governance` anew at each call, so proofs and devices follow along when `pass` moves the
  // time on.
  const now = () => governance.now();
  const proofs = new GovernanceProofs(now, identities);
  const devices = new GovernanceDevices(now, proofs);
  const reviews = new GovernanceReviews(governance, notices);
  const topics = new Topics(desk);
  const parts = { ...world, notices, governance, proofs, devices, reviews, topics };
  // If two makers use the same key, the later one wins. The routes for topic members get the clock
  // of `conditions` instead, which `pass` leaves as it is.
  const routes: Routes = {
    ...createGovernanceRoutes(parts),
    ...createGovernanceReviewRoutes(parts),
    ...createTopicRoutes(parts),
    ...createTopicMemberRoutes(groups, people, topics, () => conditions.now()),
    ...createTopicSubscriptionRoutes(groups, topics),
    ...createTopicPictureRoutes(groups, topics, store),
    ...createChannelGovernanceRoutes(parts),
  };
  return { governance, devices, reviews, topics, routes };
}
