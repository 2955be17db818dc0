import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import { type Fields, flagIn, wholeIn } from '../fields';
import type { Person } from './People';

type Privacy = {
  readReceipts: boolean;
  onlineVisible: boolean;
  typingIndicators: boolean;
  /** Rises with every change; a change names the one it is based on. */
  version: number;
};

const OPEN: Privacy = {
  readReceipts: true,
  onlineVisible: true,
  typingIndicators: true,
  version: 0,
};

/** What people let others see of them. */
export class PrivacySwitches {
  private readonly switches = new Map<Person, Privacy>();

  of(person: Person): Privacy {
    return this.switches.get(person) ?? OPEN;
  }

  change(person: Person, fields: Fields): Privacy {
    const { version } = this.of(person);
    if (wholeIn(fields, 'expectedVersion', 0, Number.MAX_SAFE_INTEGER) !== version) {
      throw new ApiRefusal(409, ApiCode.refused, 'The switches have changed meanwhile');
    }
    const changed = {
      readReceipts: flagIn(fields, 'readReceipts'),
      onlineVisible: flagIn(fields, 'onlineVisible'),
      typingIndicators: flagIn(fields, 'typingIndicators'),
      version: version + 1,
    };
    this.switches.set(person, changed);
    return changed;
  }
}
