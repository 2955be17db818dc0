/*
 * Maps three requests to the campaign: the user's standing merged with their activation, the
 * leaderboard, and the choice of an avatar frame.
 */
import { fieldsOf, textIn } from '../fields';
import type { Activation } from '../people/Activation';
import type { Routes } from '../routes/route';
import type { Campaign } from './Campaign';

/** The user's standing, which older apps read for the activation alone. */
export function createCampaignRoutes(campaign: Campaign, activation: Activation): Routes {
  return {
    'GET /social/status': (person) => ({
      activation: activation.describe(person),
      ...campaign.describe(person),
    }),
    'GET /social/leaderboard': () => ({ items: campaign.describeLeaderboard() }),
    'PUT /social/avatar-frame': (person, request) => {
      // A locked or unknown frame throws here, so the answer below is given only after the choice
      // is stored.
      campaign.wear(person, textIn(fieldsOf(request), 'frameKey'));
      return { selectedAvatarFrame: campaign.wornBy(person) };
    },
  };
}
