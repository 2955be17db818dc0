/*
 * Stores an uploaded image and answers with its address as portraitUri, for a topic still to be
 * created under the group's 'channels' right, or for an existing one under its editProfile right.
 */
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Groups } from '../groups/Groups';
import type { MediaStore } from '../media/MediaStore';
import type { Topics } from '../topics/Topics';
import { topicRights } from '../topics/topicRights';
import { keepFormFile } from './mediaRoutes';
import type { Routes } from './route';

/** Pictures of topics, of those that don't stand yet, too. A topic shows one once it is saved with it. */
export function createTopicPictureRoutes(
  groups: Groups,
  topics: Topics,
  store: MediaStore,
): Routes {
  return {
    'POST /groups/*/topics/icon': (person, request, groupId = '') => {
      // The right is checked before keepFormFile runs, here and in the route below, so a refused
      // request leaves no file in the store.
      groups.get(groupId).requireManager(person.userId, 'channels');
      const file = keepFormFile(store, person, request, 'image');
      return { portraitUri: store.pictureAddressOf(file) };
    },
    'POST /groups/*/topics/*/icon': (person, request, groupId = '', topicId = '') => {
      const topic = topics.get(groups.get(groupId), topicId);
      if (!topicRights(topic, person).permissions.editProfile) {
        throw new ApiRefusal(403, ApiCode.permission, 'Not allowed in this topic');
      }
      const file = keepFormFile(store, person, request, 'image');
      return { portraitUri: store.pictureAddressOf(file) };
    },
  };
}
