/*
 * Maps the context, settings, preferences and pinned message of a group to GroupContexts and
 * GroupPins, which receive the person and decide what that person may see or change. The routes
 * that change something describe it again afterwards, so the reply shows the state after the
 * change.
 */
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import { fieldsOf, textIn, wholeIn } from '../fields';
import type { GroupContexts } from '../groups/GroupContexts';
import type { GroupDesk } from '../groups/GroupDesk';
import type { GroupPins } from '../groups/GroupPins';
import type { Groups } from '../groups/Groups';
import type { Routes } from './route';

/** What an open group asks for: how it is run, and the message that is pinned in it. */
export function createGroupContextRoutes(
  groups: Groups,
  desk: GroupDesk,
  contexts: GroupContexts,
  pins: GroupPins,
): Routes {
  return {
    'POST /groups/*/context': (person, request, groupId = '') => {
      // Only this path depends on the switch; settings, preferences and pins answer without it.
      if (!contexts.isOffered) throw new ApiRefusal(404, ApiCode.missing, 'No such path');
      // The known version is handed on as it came, so contexts.describe has to cope with a missing
      // one.
      return contexts.describe(groups.get(groupId), person, fieldsOf(request).knownVersion);
    },
    'GET /groups/*/settings': (person, _request, groupId = '') =>
      contexts.describeSettings(groups.get(groupId), person),
    'PUT /groups/*/settings': (person, request, groupId = '') => {
      const group = groups.get(groupId);
      contexts.changeSettings(group, person, fieldsOf(request));
      // Settings concern the whole group, so the change is announced once it has been made.
      // Preferences belong to one person and are not announced.
      desk.announce(group, ['info']);
      return contexts.describeSettings(group, person);
    },
    'GET /groups/*/preferences': (person, _request, groupId = '') =>
      contexts.describePreferences(groups.get(groupId), person),
    'PUT /groups/*/preferences': (person, request, groupId = '') => {
      const group = groups.get(groupId);
      contexts.changePreferences(group, person, fieldsOf(request));
      return contexts.describePreferences(group, person);
    },
    'GET /groups/*/pinned-message': (person, _request, groupId = '') =>
      pins.describe(groups.get(groupId), person),
    'PUT /groups/*/pinned-message': (person, request, groupId = '') => {
      const group = groups.get(groupId);
      const fields = fieldsOf(request);
      const sentTime = wholeIn(fields, 'sentTime', 2, Number.MAX_SAFE_INTEGER);
      pins.pin(group, person, textIn(fields, 'messageUId'), sentTime);
      return pins.describe(group, person);
    },
    'DELETE /groups/*/pinned-message': (person, request, groupId = '') => {
      const group = groups.get(groupId);
      // The caller names the message to unpin, so the request says which pin is meant and not
      // merely that the group should have none.
      pins.unpin(group, person, textIn(fieldsOf(request), 'messageUId'));
      return pins.describe(group, person);
    },
  };
}
