import { MARUDO_COMMUNITY_GROUP_IDS } from '@/config/messaging';
import type { EvmChains } from '../chain/EvmChains';
import type { Conditions } from '../conditions';
import type { StandinReply, StandinRequest } from '../http';
import type { MediaServer } from '../media/MediaServer';
import { ApiCode, ApiRefusal, successReply } from '../wallet-core/envelope';
import { findRoute } from '../wallet-core/findRoute';
import type { Sessions } from '../wallet-core/sessions';
import type { WalletRegistry } from '../wallet-core/wallets';
import { AppVersions } from './AppVersions';
import { Calls } from './calls/Calls';
import { createCallRoutes } from './calls/createCallRoutes';
import { FriendPhone } from './calls/FriendPhone';
import { Chats } from './chats/Chats';
import { Messenger } from './chats/Messenger';
import { Postman } from './chats/Postman';
import { Communities } from './communities/Communities';
import { Friend } from './Friend';
import { FavoriteShelf } from './favourites/FavoriteShelf';
import { createGovernance } from './governance/createGovernance';
import { Admissions } from './groups/Admissions';
import { Announcements } from './groups/Announcements';
import { GroupContexts } from './groups/GroupContexts';
import { GroupDesk } from './groups/GroupDesk';
import { GroupPins } from './groups/GroupPins';
import { Groups } from './groups/Groups';
import { MiningRestrictions } from './groups/MiningRestrictions';
import { EmailRecovery } from './identity/EmailRecovery';
import { Identities } from './identity/Identities';
import { IdentityProofs } from './identity/IdentityProofs';
import { createRoomRoutes } from './live/createRoomRoutes';
import { createStageRoutes } from './live/createStageRoutes';
import { LiveAir } from './live/LiveAir';
import { LiveCompany } from './live/LiveCompany';
import { LiveInbox } from './live/LiveInbox';
import { LiveRooms } from './live/LiveRooms';
import { MediaStore } from './media/MediaStore';
import { Uploads } from './media/Uploads';
import { createMoney } from './money/createMoney';
import { Activation } from './people/Activation';
import { ContactNotes } from './people/ContactNotes';
import { FriendApplications } from './people/FriendApplications';
import { Neighbourhood } from './people/Neighbourhood';
import { Notices } from './people/Notices';
import { People, type Person } from './people/People';
import { Presence } from './people/Presence';
import { PrivacySwitches } from './people/PrivacySwitches';
import { PrivatePermissions } from './people/PrivatePermissions';
import { Relationships } from './people/Relationships';
import { SearchQuota } from './people/SearchQuota';
import { RepeatedRequests } from './RepeatedRequests';
import { RealtimeServer } from './realtime/RealtimeServer';
import { createAccountRoutes } from './routes/accountRoutes';
import { createAnnouncementRoutes } from './routes/announcementRoutes';
import { createCommunityRoutes } from './routes/communityRoutes';
import { createContactRoutes } from './routes/contactRoutes';
import { createDirectoryRoutes } from './routes/directoryRoutes';
import { createFavoriteRoutes } from './routes/favoriteRoutes';
import { createGroupContextRoutes } from './routes/groupContextRoutes';
import { createGroupRoutes } from './routes/groupRoutes';
import { createIdentityRoutes } from './routes/identityRoutes';
import { createJoiningRoutes } from './routes/joiningRoutes';
import { createLiveRoutes } from './routes/liveRoutes';
import { createMediaRoutes } from './routes/mediaRoutes';
import { createMiningRoutes } from './routes/miningRoutes';
import { createPrivateRoutes } from './routes/privateRoutes';
import { createReportRoutes } from './routes/reportRoutes';
import type { Routes } from './routes/route';
import { createSecurityRoutes } from './routes/securityRoutes';
import { createSocialRoutes } from './routes/socialRoutes';
import { createTalkRoutes } from './routes/talkRoutes';
import { createTitleRoutes } from './routes/titleRoutes';
import { createTransportRoutes } from './routes/transportRoutes';
import { SecurityCenter } from './security/SecurityCenter';
import { SecurityProofs } from './security/SecurityProofs';
import { Campaign } from './social/Campaign';
import { createCampaignRoutes } from './social/createCampaignRoutes';
import { createFeedRoutes } from './social/createFeedRoutes';
import { SocialFeed } from './social/SocialFeed';

export type MessagingService = ReturnType<typeof createMessagingService>;

/** Both versions of the service answer alike. */
const ROOT = /^\/wallet-app\/v[12]\/im(?=\/)/;
/** Forms come without a device's proof. */
const FORMS =
  /^\/(transport\/media|social\/media|live-rooms\/media|profile\/avatar|groups\/[^/]+\/(topics\/([^/]+\/)?)?icon)$/;

/**
 * All of messaging, with a second user on the same state. What tests call, as `standin.messaging`:
 *
 * - `friend` (Friend.ts), the second user: `write`, `reply`, `sendFile`, `send`, `recall`, `react`,
 *   `read`, `messages`, `unread`, `join`, `leave`, and `answers` for one who answers by itself.
 * - `friendPhone` (calls/FriendPhone.ts): `call`, `answer`, `decline`, `hangUp`, `askForVideo`,
 *   `decideVideo`; sends a recorded voice and picture.
 * - `calls` (calls/Calls.ts), between any two people: `latest`, `answer` as on another phone, `end`;
 *   `isOffered`, `ringTime`, `leaseTime`. The media server is `standin.media`.
 * - `people` (people/People.ts): `latest`, who asked last; `add`, `get`, `list`.
 * - `identities` (identity/Identities.ts), who each device is: `walletsOf`, `devicesOf`, `isOffered`,
 *   `allowsRecovery`. `proofs` (identity/IdentityProofs.ts): `asksAlways`, `challengeLife`.
 *   `recovery` (identity/EmailRecovery.ts): `bind(email, person)`.
 * - `activation` (people/Activation.ts), free at first: `threshold`, `holding`, `isAvailable`,
 *   `bypassEndsAt`.
 * - `presence` (people/Presence.ts): `latestOf`, `isOnline`.
 * - `notices` (people/Notices.ts): `send`, what happened beside the chats.
 * - `applications` (people/FriendApplications.ts): `apply(from, to, reason)`.
 * - `neighbours` (people/Neighbourhood.ts): `moveIn`, a dozen people to find; `follow`, which the followed
 *   one hears of.
 * - `versions` (AppVersions.ts): `newestRefused`, the newest app that must be replaced.
 * - `relationships` (people/Relationships.ts): `befriend`, `unfollow`, `block`, `unblock`.
 * - `contactNotes` (people/ContactNotes.ts), what people call others: `note`, `listOf`.
 * - `searchQuota` (people/SearchQuota.ts): `limit`, how often people may search the directory.
 * - `postman` (chats/Postman.ts): `announcePrivateChange(person)`, after a change that no request made.
 * - `chats` (chats/Chats.ts): `side(person, type, targetId)`, one person's view of a conversation with
 *   `messages`, `unread`, `mentions`, `readSequence`, `pinned`; `refuseCursors`.
 * - `groups` (groups/Groups.ts): `create`, `get`, `listOf`. A right that is taken from a member of
 *   `group.members` without the desk is gone before anybody hears of it.
 * - `desk` (groups/GroupDesk.ts), each told to the members: `join`, `invite`, `accept`, `decide`, `kick`,
 *   `leave`, `mute`, `setRole`, `announceTitles`; with `holdsJoins` people who join stay "syncing" until
 *   `finishJoins`. `admissions` (groups/Admissions.ts): `unreachable`, whom nobody can invite.
 * - `announcements` (groups/Announcements.ts): `add(group, fields)`; members hear of it by `desk.announce`.
 * - `contexts` (groups/GroupContexts.ts), how groups are run: `isOffered`, `maxAge`. `pins`
 *   (groups/GroupPins.ts): `isOffered`.
 * - `governance` (governance/GroupGovernance.ts), how groups are handed over, closed and brought back:
 *   `pass(ms)` lets time go by for them; `isOffered`, `takesPlans`; `offer`, `planClosure`, `accept`,
 *   `reject`, `cancel`, `restore`; with `holdsRestores` a restore waits for `finishRestore`, or, after
 *   `askForSignature`, for its owner's signature. `devices` (governance/GovernanceDevices.ts), which
 *   phones may sign: `waitingTime`, `troubles`. `reviews` (governance/GovernanceReviews.ts): `reviewers`,
 *   `open`, `move`.
 * - `topics` (topics/Topics.ts): `create(group, creator, terms)`, `change`, `reorder` as another manager
 *   does; `presence`, what phones said about who looks at which topic. `talk` of a topic (topics/Talk.ts):
 *   `write(person, text)`, `recall`, `messages`.
 * - `communities` (communities/Communities.ts): `found(group)`, `addChannel`, `addThread`, `addArticle`, and
 *   the lists of them.
 * - `live` (live/LiveRooms.ts): `start(host, name, groupIds)`, `create`, `goOnAir`,
 *   `end`, `hostedBy`; `categories`, `capabilities`, `followersNeeded`. A room's `stage` (live/LiveStage.ts),
 *   as its managers change it: `ask`, `invite`, `decide`, `remove`, `mute`, `present`, `admins`; `seatLimit`.
 *   `live.air` (live/LiveAir.ts): `statusOf`, `endLease`, `shutOut`, `pauseTime`, `leaseTime`.
 * - `company` (live/LiveCompany.ts), people in live rooms without a phone, the friend if nobody is named:
 *   `host(name, mode)`, `enter`, `speak`, `pause`, `comment`, `leave`; `fill(room, count)`.
 * - `liveInbox` (live/LiveInbox.ts): `isOffered`, `unreadOf`, `clear`.
 * - `feed` (social/SocialFeed.ts), posts for everybody: `publish`, `comment`, `remove`, `posts`, `reports`;
 *   `fill(count)`.
 * - `campaign` (social/Campaign.ts), invitations and the frames they earn: `credit`, `wornBy`, `phase`.
 * - `store` (media/MediaStore.ts), what was sent: `expireAddresses`.
 * - `uploads` (media/Uploads.ts): `chunkBytes`, `pollsBeforeReady`, `expire`, `list`.
 * - `security` (security/SecurityCenter.ts), who may use an account: `addPhone`, `addLogins`, `change`,
 *   `refusals`, `reviewers`, `askForReview`; `accountOf(person)` tells what was done.
 * - `money` (money/createMoney.ts), in the open build only: `offers`, what phones are told is open;
 *   `wallets.give(person, asset, amount)`; `packets.give(sender, to, terms)`, `claim`, `cancel`, `list`;
 *   `deposits.refusesBinds`, `asksFor`, `list`; `shop.reprice`, `changeRatios`, `wear(person, productId)`,
 *   `accountOf(person).give(points)`; `codes.lockLife`. A right is taken away by `security.refusals`.
 * - `realtime` (realtime/RealtimeServer.ts), the socket: `isConnected`, `unconfirmed`,
 *   `leases.life`, `endLeases`, `fallSilent`, `speak`, `close`, `refuse`, `kick`, `repeat`, `garble`.
 *
 * A new part of messaging adds its state, its routes and what the friend can do with it.
 */
export function createMessagingService(
  conditions: Conditions,
  sessions: Sessions,
  wallets: WalletRegistry,
  chains: EvmChains,
  media: MediaServer,
) {
  const versions = new AppVersions();
  const people = new People();
  const identities = new Identities(conditions, people);
  const proofs = new IdentityProofs(conditions, wallets, identities);
  const recovery = new EmailRecovery(conditions, identities);
  const activation = new Activation(conditions);
  const relationships = new Relationships(conditions);
  const contactNotes = new ContactNotes();
  const searchQuota = new SearchQuota();
  const privacy = new PrivacySwitches();
  const permissions = new PrivatePermissions(conditions, people, relationships, privacy);
  const presence = new Presence(conditions);
  const groups = new Groups(conditions);
  const admissions = new Admissions(() => conditions.now());
  const realtime = new RealtimeServer(conditions);
  const postman = new Postman(conditions, realtime);
  const notices = new Notices(postman);
  const applications = new FriendApplications(relationships, notices);
  const chats = new Chats(people, groups);
  const messenger = new Messenger(conditions, people, permissions, groups, chats, postman);
  const desk = new GroupDesk(conditions, groups, admissions, chats, messenger, postman, notices);
  const announcements = new Announcements();
  const contexts = new GroupContexts(conditions, announcements);
  const pins = new GroupPins(conditions, chats);
  const mining = new MiningRestrictions(conditions);
  const liveInbox = new LiveInbox(conditions);
  const air = new LiveAir(conditions, media);
  const live = new LiveRooms(conditions, people, relationships, groups, liveInbox, notices, air);
  const neighbours = new Neighbourhood(people, relationships, applications, notices, live);
  const feed = new SocialFeed(conditions, people, notices);
  const campaign = new Campaign(conditions);
  const store = new MediaStore();
  const uploads = new Uploads(conditions, store);
  const repeated = new RepeatedRequests();
  const { routes: governanceRoutes, ...lives } = createGovernance({
    conditions,
    sessions,
    identities,
    people,
    groups,
    chats,
    messenger,
    desk,
    repeated,
    store,
  });
  const communities = new Communities(lives.topics);
  const security = new SecurityCenter(conditions, sessions);
  const securityProofs = new SecurityProofs(conditions, wallets);
  const talkOf = (id: string) => lives.topics.find(id)?.talk ?? communities.findTalk(id);
  const { routes: moneyRoutes, ...money } = createMoney({
    conditions,
    sessions,
    registry: wallets,
    chains,
    people,
    chats,
    messenger,
    security,
    talkOf,
  });
  const friend = new Friend(people, relationships, chats, messenger, groups, desk, store);
  const calls = new Calls(conditions, relationships, chats, messenger, postman);
  const friendPhone = new FriendPhone(friend, people, calls, media, messenger);
  const company = new LiveCompany(friend, people, live, chats, messenger, media);
  const { zh, en } = MARUDO_COMMUNITY_GROUP_IDS;
  groups.found(zh, { name: '官方社区', official: true });
  groups.found(en, { name: 'Official community', official: true });

  const routes: Routes = {
    ...createAccountRoutes({
      conditions,
      people,
      relationships,
      applications,
      activation,
      presence,
      groups,
      admissions,
      contexts,
      governance: lives.governance,
      liveInbox,
      store,
      calls,
      offers: money.offers,
    }),
    ...createTalkRoutes(
      conditions,
      createTransportRoutes(chats, messenger, realtime, groups, lives.topics),
      talkOf,
    ),
    ...createLiveRoutes(live, liveInbox, store),
    ...createRoomRoutes(live, chats, messenger),
    ...createStageRoutes(live, people, () => conditions.now()),
    ...createMediaRoutes(store, uploads, chats),
    ...createAnnouncementRoutes(groups, desk, announcements),
    ...createGroupContextRoutes(groups, desk, contexts, pins),
    ...createGroupRoutes({ conditions, people, groups, desk, store, repeated }),
    ...createJoiningRoutes(people, groups, admissions, desk),
    ...createTitleRoutes(groups, people, desk),
    ...createMiningRoutes(groups, people, mining),
    ...governanceRoutes,
    ...createCommunityRoutes({ groups, topics: lives.topics, communities, repeated }),
    ...createPrivateRoutes({
      conditions,
      people,
      presence,
      privacy,
      permissions,
      relationships,
      chats,
      postman,
      repeated,
    }),
    ...createSocialRoutes({
      people,
      relationships,
      applications,
      permissions,
      presence,
      privacy,
      postman,
      repeated,
    }),
    ...createContactRoutes(people, contactNotes),
    ...createReportRoutes(),
    ...createDirectoryRoutes(people, groups, admissions, searchQuota),
    ...createSecurityRoutes(security, securityProofs, identities, sessions),
    ...createFavoriteRoutes(new FavoriteShelf(conditions), store, feed),
    ...createFeedRoutes(feed),
    ...createCampaignRoutes(campaign, activation),
    ...createCallRoutes({ people, repeated, calls, live, media }),
    ...moneyRoutes,
  };

  const identityRoutes = createIdentityRoutes(identities, proofs, recovery);

  function identify(request: StandinRequest, path: string): Person {
    const isForm = request.method === 'POST' && FORMS.test(path);
    const { accountId } = isForm ? sessions.identify(request) : sessions.require(request);
    const person = identities.personOf(accountId);
    const claimed = request.headers['x-zant-social-uid'];
    if (claimed && claimed !== person.socialUid) {
      throw new ApiRefusal(403, ApiCode.permission, 'Another messaging account');
    }
    people.latest = person;
    friend.meet(person);
    neighbours.meet(person);
    return person;
  }

  async function serve(request: StandinRequest): Promise<StandinReply | null> {
    const file = uploads.serve(request) ?? store.serve(request);
    if (file) return file;
    if (!ROOT.test(request.path)) return null;
    versions.requireNew(request);
    const path = request.path.replace(ROOT, '');
    const identity = identities.isOffered && findRoute(identityRoutes, request.method, path);
    if (identity) {
      return successReply(await identity.route(sessions.require(request).accountId, request));
    }
    const person = identify(request, path);
    const found = findRoute(routes, request.method, path);
    if (!found) throw new ApiRefusal(404, ApiCode.missing, `No such path: ${request.path}`);
    return successReply(await found.route(person, request, ...found.parts));
  }

  return {
    friend,
    friendPhone,
    calls,
    people,
    identities,
    proofs,
    recovery,
    activation,
    presence,
    notices,
    applications,
    neighbours,
    versions,
    relationships,
    contactNotes,
    searchQuota,
    postman,
    chats,
    groups,
    admissions,
    desk,
    announcements,
    contexts,
    ...lives,
    communities,
    pins,
    live,
    liveInbox,
    company,
    feed,
    campaign,
    store,
    uploads,
    security,
    money,
    realtime,
    serve,
  };
}
