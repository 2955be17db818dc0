/*
 * Takes in files for chats, either whole in one form or in parts through Uploads, and tells a
 * permitted reader which variants a file has. Upload routes find the upload by person and id
 * together before they touch it. An upload in parts is created, given a target for each part, and
 * then completed with the list of parts.
 */
import type { StandinRequest } from '../../http';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Chats } from '../chats/Chats';
import { fieldsOf, wholeIn } from '../fields';
import type { MediaFile, MediaKind, MediaStore } from '../media/MediaStore';
import { readFormFile } from '../media/readFormFile';
import type { Uploads } from '../media/Uploads';
import type { Person } from '../people/People';
import type { Routes } from './route';

/** Files in chats. */
export function createMediaRoutes(store: MediaStore, uploads: Uploads, chats: Chats): Routes {
  /** Whoever sent a file may open it, and whoever got a message with it. */
  function requireReader(person: Person, file: MediaFile): void {
    // Looks through the person's chats for a message that carries the file. A recalled message no
    // longer counts, so recalling it takes the file from its readers unless another message still
    // shows it; the owner keeps access either way.
    const isShown = chats
      .listOf(person)
      .some(({ messages }) =>
        messages.some(({ content, recalled }) => !recalled && content.file === file.id),
      );
    if (file.owner !== person && !isShown) {
      throw new ApiRefusal(403, ApiCode.permission, 'The file is not for you');
    }
  }

  return {
    'POST /transport/media': (person, request) => {
      const file = keepFormFile(store, person, request, 'file');
      return {
        url: store.talkAddressOf(file, request.headers.host ?? ''),
        name: file.name,
        size: file.bytes.length,
      };
    },
    'POST /transport/media/uploads': (person, request) =>
      uploads.describe(uploads.create(person, fieldsOf(request))),
    'GET /transport/media/uploads/*': (person, _request, uploadId = '') => {
      const upload = uploads.get(person, uploadId);
      uploads.look(upload);
      return uploads.describe(upload);
    },
    'POST /transport/media/uploads/*/parts': (person, request, uploadId = '') =>
      uploads.targetFor(
        uploads.get(person, uploadId),
        wholeIn(fieldsOf(request), 'partNumber', 1, 2 ** 31),
      ),
    'POST /transport/media/uploads/*/complete': (person, request, uploadId = '') => {
      const upload = uploads.get(person, uploadId);
      // The list of parts is handed over unread, so uploads.complete has to judge its shape.
      uploads.complete(upload, fieldsOf(request).parts);
      return uploads.describe(upload);
    },
    'GET /transport/media/*/variants': (person, _request, id = '') => {
      const file = store.get(id);
      requireReader(person, file);
      return { media: store.describe(file) };
    },
  };
}

/**
 * Stores the file of a form under its sender and kind. Group icons and live covers use it too. It
 * checks no rights, so callers do that first.
 */
export function keepFormFile(
  store: MediaStore,
  owner: Person,
  request: StandinRequest,
  kind: MediaKind,
): MediaFile {
  return store.add({ owner, kind, ...readFormFile(request) });
}
