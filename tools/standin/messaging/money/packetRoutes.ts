/*
 * Translates between phones and the packets: reads and checks the fields, asks for rights and
 * proofs, and answers with the packet as the asker may see it. Sending takes two requests. The
 * challenge returns a message to sign and a salt, and the second request repeats the terms with
 * both, from which the signed object is built again and compared. Claims need a right but no
 * signature. Overdue packets are returned to their senders before any description, so answers
 * don't show one as open after its time.
 */
import { createHash, randomBytes } from 'node:crypto';
import {
  RED_PACKET_KINDS,
  RED_PACKET_MODES,
  RED_PACKET_POLICIES,
} from '@/im/model/money/redPacketRecords';
import { SOCIAL_WALLET_ASSETS } from '@/im/model/money/socialWalletPolicy';
import { formatSocialWalletUnits } from '@/im/model/money/socialWalletUnits';
import { choiceIn, type Fields, fieldsOf, noteIn, queryOf, textIn, wholeIn } from '../fields';
import type { Person } from '../people/People';
import type { Routes } from '../routes/route';
import { ENVIRONMENT } from '../security/securityRecords';
import type { MoneyProofs } from './MoneyProofs';
import type { MoneyRights } from './MoneyRights';
import { moneyPage } from './moneyPage';
import type { PacketTerms, RedPacket } from './RedPacket';
import type { RedPackets } from './RedPackets';
import { refuseMoney } from './refuseMoney';
import { ASSETS } from './SocialWallet';
import { assetOf, unitsOf } from './SocialWallets';
import { assetTerms } from './walletRoutes';

/**
 * Names the purpose of a proof; challenge and check have to pass the same one.
 */
const SEND = 'red-packet-send';
const MOST = '100000';

/** Packets, as phones give and take them. */
export function createPacketRoutes(
  packets: RedPackets,
  proofs: MoneyProofs,
  rights: MoneyRights,
): Routes {
  // Throws for an unknown id, so the handlers go on with a packet in hand.
  const find = (id: string) => packets.list.find((packet) => packet.id === id) ?? refuseUnknown();
  const describe = (person: Person, packet: RedPacket) => {
    // Reading can therefore move money: an overdue packet is refunded by the first question about
    // it.
    packets.expire();
    return packets.describe(person, packet);
  };

  return {
    'GET /red-packets/config': () => ({
      chainId: 56,
      enabled: packets.isOpen,
      assets: ASSETS.map((asset) => ({ asset, ...assetTerms(asset), maxAmount: MOST })),
      maxCount: packets.maxCount,
      environment: ENVIRONMENT,
      expiresInSeconds: 24 * 60 * 60,
      randomMinMultiplier: '0.5',
      randomMaxMultiplier: '2',
    }),
    'GET /red-packets/requests/*': (person, _request, requestId = '') =>
      describe(person, packets.findRequest(person, requestId) ?? refuseUnknown()),
    'GET /red-packets/*': (person, _request, id = '') => describe(person, find(id)),
    'GET /red-packets': (person, request) => {
      const view = choiceIn(queryOf(request), 'view', ['sent', 'received']);
      // The filter keeps the order of the list, newest first, so the pages follow it as well.
      const own = packets.list.filter((packet) =>
        view === 'sent' ? packet.sender === person : packet.claimOf(person),
      );
      const described = own.map((packet) => describe(person, packet));
      return moneyPage('packets', described, request);
    },
    'POST /red-packets/challenge': (person, request) => {
      rights.require(person, request, 'send');
      const fields = fieldsOf(request);
      const signer = proofs.signerOf(person, request, fields);
      // Fresh for each challenge, so the same password gives another digest every time. The 32
      // bytes make 64 hex digits.
      const passwordSalt = randomBytes(32).toString('hex');
      const signed = signedFor(termsIn(fields), passwordSalt);
      return { ...proofs.challenge(person, signer, SEND, signed), passwordSalt };
    },
    'POST /red-packets': async (person, request) => {
      rights.require(person, request, 'send');
      const fields = fieldsOf(request);
      const terms = termsIn(fields);
      const signer = proofs.signerOf(person, request, fields);
      // Uses the salt that the phone sends back, since the service doesn't keep it in these
      // routes. With any other salt the digest, and so the signed object, would differ.
      const signed = signedFor(terms, textIn(fields, 'passwordSalt'));
      await proofs.check(person, signer, fields, SEND, signed);
      // Has to stay after the await. From here to the end of create nothing waits, so two equal
      // requests at once can't both find nothing and make two packets.
      const known = packets.findRequest(person, terms.requestId);
      // The same request id with other terms is refused, as returning the old packet would hide
      // that the new one wasn't made.
      if (known && !isSame(known.terms, terms)) refuseMoney('RED_PACKET_CONFLICT');
      return describe(person, known ?? packets.create(person, terms));
    },
    'POST /red-packets/*/claim': (person, request, id = '') => {
      rights.require(person, request, 'claim');
      packets.claim(person, find(id), noteIn(fieldsOf(request), 'password', 72));
      return describe(person, find(id));
    },
    'POST /red-packets/*/cancel': (person, _request, id = '') => {
      packets.cancel(person, find(id));
      return describe(person, find(id));
    },
  };
}

function termsIn(fields: Fields): PacketTerms {
  // Read first because the asset decides how many units an amount makes.
  const asset = assetOf(fields.asset);
  const policy = choiceIn(fields, 'claimPolicy', RED_PACKET_POLICIES);
  return {
    requestId: textIn(fields, 'requestId', 80),
    asset,
    conversationType: choiceIn(fields, 'conversationType', RED_PACKET_KINDS),
    targetId: textIn(fields, 'targetId'),
    mode: choiceIn(fields, 'mode', RED_PACKET_MODES),
    units: unitsOf(textIn(fields, 'amount'), asset),
    count: wholeIn(fields, 'count', 1, Number.MAX_SAFE_INTEGER),
    blessing: noteIn(fields, 'blessing', 240),
    password: policy === 'password' ? textIn(fields, 'password', 72) : '',
  };
}

/** A password is signed for without being told. */
function signedFor({ units, password, ...terms }: PacketTerms, passwordSalt: string): object {
  const { tokenAddress, packetDecimals } = SOCIAL_WALLET_ASSETS[terms.asset];
  const digest = createHash('sha256').update(`${passwordSalt}\0${password}`).digest('hex');
  // Takes the password and the bigint units out of the terms and puts text in their place: the
  // digest of salt, zero byte and password, and the amount as a decimal. Challenge and check both
  // build the object here, so a change of fields or their form affects both sides alike and also
  // what phones have to sign.
  return {
    ...terms,
    claimPolicy: password ? 'password' : 'open',
    amount: formatSocialWalletUnits(units, terms.asset),
    assetToken: tokenAddress,
    assetScale: packetDecimals,
    password: '',
    passwordSalt,
    passwordDigest: digest,
  };
}

function isSame(one: PacketTerms, other: PacketTerms): boolean {
  // Compares flat values with ===, and bigints by value, so the amounts '9' and '9.00' count as
  // the same terms.
  return Object.keys(one).every(
    (name) => one[name as keyof PacketTerms] === other[name as keyof PacketTerms],
  );
}

/**
 * The return type lets callers write it after ?? without widening the type of the packet.
 */
function refuseUnknown(): never {
  return refuseMoney('RED_PACKET_NOT_FOUND', 404);
}
