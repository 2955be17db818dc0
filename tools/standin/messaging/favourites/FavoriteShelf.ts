/*
 * Keeps a shelf of items and folders for each person in memory and changes it on request. Fields
 * are checked through the readers in fields.ts, and ids from outside are resolved by `find`, which
 * refuses unknown ones with a 404. Items point to folders by number, so `move` and `removeFolder`
 * have to keep that number valid.
 */
import type { Conditions } from '../../conditions';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import { choiceIn, type Fields, noteIn, textIn, textsIn } from '../fields';
import type { Person } from '../people/People';

type Folder = { id: number; name: string };
type FavoriteItem = {
  id: number;
  itemType: 'media' | 'url' | 'text';
  content: string;
  mediaUrls: string[];
  folderId: number;
  createdAt: string;
};
type Shelf = { items: FavoriteItem[]; folders: Folder[] };

/**
 * Stands for "in no folder". It can't clash with a real folder, as `nextId` counts from 1.
 */
const NO_FOLDER = 0;
const MAX_FILES = 9;
const MAX_TEXT = 65_536;

/** What people have kept with the service, the latest first. */
export class FavoriteShelf {
  private readonly shelves = new Map<Person, Shelf>();
  private lastId = 0;

  constructor(private readonly conditions: Conditions) {}

  /**
   * Stores a new shelf at once, so that what callers push to it or replace on it is kept.
   */
  of(person: Person): Shelf {
    const shelf = this.shelves.get(person) ?? { items: [], folders: [] };
    this.shelves.set(person, shelf);
    return shelf;
  }

  add(person: Person, fields: Fields): FavoriteItem {
    const item: FavoriteItem = {
      id: this.nextId(),
      itemType: choiceIn(fields, 'itemType', ['media', 'url', 'text']),
      content: noteIn(fields, 'content', MAX_TEXT),
      mediaUrls: fields.mediaUrls ? textsIn(fields, 'mediaUrls', MAX_FILES) : [],
      folderId: NO_FOLDER,
      createdAt: new Date(this.conditions.now()).toISOString(),
    };
    this.of(person).items.unshift(item);
    return item;
  }

  get(person: Person, id: string): FavoriteItem {
    return find(this.of(person).items, id);
  }

  /**
   * Looks the item up first, so that removing it twice ends in a 404 instead of passing silently.
   */
  remove(person: Person, id: string): void {
    const shelf = this.of(person);
    const removed = find(shelf.items, id);
    shelf.items = shelf.items.filter((item) => item !== removed);
  }

  move(person: Person, id: string, folderId: number): FavoriteItem {
    // The folder is checked before the item is touched: an unknown folder leaves the item where it
    // was. Folder 0 is on no list, so it skips the check.
    if (folderId !== NO_FOLDER) find(this.of(person).folders, String(folderId));
    return Object.assign(this.get(person, id), { folderId });
  }

  addFolder(person: Person, fields: Fields): Folder {
    const folder = { id: this.nextId(), name: textIn(fields, 'name', 64) };
    this.of(person).folders.push(folder);
    return folder;
  }

  /** What was in it stays. */
  removeFolder(person: Person, id: string): void {
    const shelf = this.of(person);
    const removed = find(shelf.folders, id);
    shelf.folders = shelf.folders.filter((folder) => folder !== removed);
    // Without this, items would keep pointing to a folder that `move` no longer accepts.
    for (const item of shelf.items) if (item.folderId === removed.id) item.folderId = NO_FOLDER;
  }

  /**
   * Items and folders of all people share one count, so an item and a folder never have the same
   * id.
   */
  private nextId(): number {
    this.lastId += 1;
    return this.lastId;
  }
}

/**
 * Compares as text, since ids arrive as strings: "7" finds 7, but "07" doesn't.
 */
function find<T extends { id: number }>(list: readonly T[], id: string): T {
  const found = list.find((each) => String(each.id) === id);
  if (!found) throw new ApiRefusal(404, ApiCode.missing, 'It has been deleted');
  return found;
}
