import type { Person } from './people/People';

/** A change that is sent again under its own id gets the first answer and changes nothing. */
export class RepeatedRequests {
  private readonly answers = new Map<string, unknown>();

  once<Answer>({ userId }: Person, requestId: string, act: () => Answer): Answer {
    const key = `${userId}:${requestId}`;
    if (!this.answers.has(key)) this.answers.set(key, act());
    return this.answers.get(key) as Answer;
  }
}
